/** Whose list it is, and where it comes from. */
export interface Owner {
  readonly userId: string;
  readonly source: string;
}

/** How the records of one kind go from a list to the device, and from there into an answer. */
export interface Fetcher<Info, Rec> {
  readonly name: string;
  /** Whoever asked finds the device's records up to date. */
  answersAfterSaving?(owner: Owner): boolean;
  /** The source tells what the device has itself, which may have changed by the time it would be kept. */
  isOfDevice?(owner: Owner): boolean;
  /** Every board has some of these: a device without any can't answer in the source's place. */
  readonly isNeverEmpty?: boolean;
  /** `place` is the position in the list. */
  toData(info: Info, owner: Owner, place: number): Rec;
  idOf(record: Rec): string;
  toResponse(records: readonly Rec[], userId: string): Info[];
  /** Stores what the source lists, and takes from the device what it has left out. */
  save(listed: readonly Rec[], missing: readonly Rec[]): Promise<unknown>;
}
