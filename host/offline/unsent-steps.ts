import { answer } from '../storage/table';

/** A step that its user has done on a board of the service, which has not confirmed it yet. */
export interface UnsentStep {
  readonly boardId: string;
  readonly pageId: string;
  /** By which the service's log shows whether it has the step. */
  readonly messageId: number;
  /** Steps are sent in the order of this number. */
  readonly order: number;
  /** The window that sends it, as long as that is open. */
  readonly window?: string;
  /** The bytes of a `PageEvent`. */
  readonly step: Uint8Array;
}

/** The steps of one user that wait for the service. They go only when it has them, or refuses them. */
export class UnsentSteps {
  readonly #store: IDBObjectStore;
  readonly #userId: string;

  constructor(store: IDBObjectStore, userId: string) {
    this.#store = store;
    this.#userId = userId;
  }

  async ofBoard(boardId: string): Promise<UnsentStep[]> {
    const steps = await answer<UnsentStep[]>(this.#store.getAll(this.#keysIn(boardId)));
    return steps.sort((a, b) => a.order - b.order);
  }

  /** Whether there are any on the board, or on any one if none is named. */
  async exist(boardId: string): Promise<boolean> {
    const keys = boardId ? this.#keysIn(boardId) : this.#keysIn();
    return (await answer<number>(this.#store.count(keys))) > 0;
  }

  /** The boards on which there are any. */
  async boardIds(): Promise<string[]> {
    const keys = await answer<IDBValidKey[]>(this.#store.getAllKeys(this.#keysIn()));
    return [...new Set(keys.map((key) => String(Array.isArray(key) && key[1])))];
  }

  put(steps: readonly UnsentStep[]): void {
    for (const step of steps) this.#store.put(step, this.#keyOf(step));
  }

  delete(steps: readonly Pick<UnsentStep, 'boardId' | 'messageId'>[]): void {
    for (const step of steps) this.#store.delete(this.#keyOf(step));
  }

  /** From now on they are this user's to send. */
  async takeOver(formerUserId: string): Promise<void> {
    const former = new UnsentSteps(this.#store, formerUserId);
    const steps = await answer<UnsentStep[]>(this.#store.getAll(former.#keysIn()));
    this.put(steps);
    former.delete(steps);
  }

  /** Keys that go on after this beginning. */
  #keysIn(...boardId: [string?]): IDBKeyRange {
    const beginning = [this.#userId, ...boardId];
    return IDBKeyRange.bound(beginning, [...beginning, []]);
  }

  #keyOf({ boardId, messageId }: Pick<UnsentStep, 'boardId' | 'messageId'>): IDBValidKey {
    return [this.#userId, boardId, messageId];
  }
}
