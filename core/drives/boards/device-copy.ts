const UNSENT = 'unsent';
const REVISION = 'revision:';
const CONTENT = 'content:';
const ACCOUNT = 'account:';
/** Each upload that fails adds one. */
const MOST_CONTENTS = 10;

/** Whether a board of a drive has something drawn on it that only the device has. */
export const hasUnsentChanges = (board: { version?: string }): boolean =>
  DeviceCopy.read(board.version).hasUnsentChanges;

/** Whose board the device has a copy of, among the accounts that its user has with one drive. */
export const accountOfCopy = (board: { version?: string }): string =>
  DeviceCopy.read(board.version).account;

interface CopyFields {
  /** The last version that this device has saved, after the one before it. */
  readonly versions: readonly string[];
  /** That of the drive's file when the device had its content. */
  readonly revision: string;
  /**
   * Digests of that content and, while a new one goes up, of that as well: either may be on the drive
   * afterwards.
   */
  readonly contents: readonly string[];
  /** Something was drawn that the drive doesn't have. */
  readonly hasUnsentChanges: boolean;
  /** The address of the drive's account that the board belongs to; empty when nobody has noted it. */
  readonly account: string;
}

/** What a device knows of its copy of a board. Its record has one text for that, named `version`. */
export class DeviceCopy implements CopyFields {
  readonly versions: readonly string[];
  readonly revision: string;
  readonly contents: readonly string[];
  readonly hasUnsentChanges: boolean;
  readonly account: string;

  constructor(fields: Partial<CopyFields> = {}) {
    this.versions = [...new Set(fields.versions)];
    this.revision = fields.revision ?? '';
    this.contents = [...new Set(fields.contents)].slice(-MOST_CONTENTS);
    this.hasUnsentChanges = fields.hasUnsentChanges ?? false;
    this.account = fields.account ?? '';
  }

  static read(text = ''): DeviceCopy {
    const words = text.split(' ');
    const after = (start: string) =>
      words.flatMap((word) => (word.startsWith(start) ? [word.slice(start.length)] : []));
    return new DeviceCopy({
      versions: words.filter((word) => word !== UNSENT && !word.includes(':')),
      revision: decodeURIComponent(after(REVISION)[0] ?? ''),
      contents: after(CONTENT),
      hasUnsentChanges: words.includes(UNSENT),
      account: decodeURIComponent(after(ACCOUNT)[0] ?? ''),
    });
  }

  with(fields: Partial<CopyFields>): DeviceCopy {
    return new DeviceCopy({ ...this, ...fields });
  }

  /** Never empty, which the device would take for a field that is not given. */
  toString(): string {
    const words = [
      ...this.versions,
      ...(this.revision ? [REVISION + encodeURIComponent(this.revision)] : []),
      ...this.contents.map((digest) => CONTENT + digest),
      ...(this.hasUnsentChanges ? [UNSENT] : []),
      ...(this.account ? [ACCOUNT + encodeURIComponent(this.account)] : []),
    ];
    return words.join(' ') || ' ';
  }
}
