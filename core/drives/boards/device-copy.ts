const UNSENT = 'unsent';

/** Whether a board of a drive has something drawn on it that only the device has. */
export const hasUnsentChanges = (board: { version?: string }): boolean =>
  DeviceCopy.read(board.version).hasUnsentChanges;

/** What a device knows of its copy of a board. Its record has one text for that, named `version`. */
export class DeviceCopy {
  /**
   * That of the file whose content the device holds; two while a new one goes up, as either may be on
   * the drive afterwards.
   */
  readonly versions: readonly string[];
  /** Something was drawn that the drive doesn't have. */
  readonly hasUnsentChanges: boolean;

  constructor(versions: readonly string[], hasUnsentChanges: boolean) {
    this.versions = [...new Set(versions)];
    this.hasUnsentChanges = hasUnsentChanges;
  }

  static read(text = ''): DeviceCopy {
    const words = text.split(' ');
    return new DeviceCopy(
      words.filter((word) => word !== UNSENT),
      words.includes(UNSENT),
    );
  }

  /** Never empty, which the device would take for a field that is not given. */
  toString(): string {
    return [...this.versions, ...(this.hasUnsentChanges ? [UNSENT] : [])].join(' ') || ' ';
  }
}
