import { FileBlob } from '#native/device/file-blob';
import type { AnyBlob } from '../../base/files/any-blob';
import type { BoardInfo } from '../../model/boards/board-info';
import { RFile } from '../../model/drives/entries';
import { CONFLICT_FILE } from '../contract/net-drive-interface';
import { isMissing } from '../contract/refusals';
import { shaDigest } from '../contract/sha-digest';
import { UNKNOWN_TYPE } from '../file-types/mime-types';
import { DeviceCopy } from './device-copy';
import type { BoardPlace } from './device-store';
import type { DriveDictionary } from './drive-dictionary';
import { type BoardEntry, newVersion } from './index-data';

const TRIES = 3;

/** A board file with its content, which must be released. */
interface Packed {
  blob: AnyBlob;
  content: string;
}

/** Such a file that was made of what the device has. */
interface OwnFile extends Packed {
  /** That of the board at the time. */
  pulled: number;
}

/** Such a file as the drive has it. */
export interface DriveFile extends Packed {
  revision: string | undefined;
}

/** The file of a board on the drive, and what the device knows of its own copy. */
export class BoardFile {
  readonly boardId: string;
  private readonly place: BoardPlace;
  private readonly dictionary: DriveDictionary;
  copy: DeviceCopy;
  /** How many files of the drive have taken the place of what the device had. */
  pulled = 0;

  constructor(boardId: string, copy: DeviceCopy, place: BoardPlace, dictionary: DriveDictionary) {
    this.boardId = boardId;
    this.copy = copy;
    this.place = place;
    this.dictionary = dictionary;
  }

  get entry(): BoardEntry {
    const entry = this.dictionary.findBoard(this.boardId);
    if (entry) return entry;
    throw `Request open board forbidden! not find by boardId:  + ${this.boardId}`;
  }

  /** As the drive last listed it. */
  get listed(): RFile | undefined {
    return this.dictionary.fileOf(this.entry);
  }

  /** The first account that had the board keeps it. */
  private get account(): string {
    const isHere = this.dictionary.findBoard(this.boardId) !== undefined;
    return this.copy.account || (isHere && this.place.netDrive.account) || '';
  }

  async note(fields: Parameters<DeviceCopy['with']>[0]): Promise<void> {
    const copy = this.copy.with({ account: this.account, ...fields });
    if (String(copy) === String(this.copy)) return;
    this.copy = copy;
    await this.place.offlineModule.updateBoard(this.boardId, { version: String(copy) });
  }

  /** The device has the content of a file in place of its own. */
  async take({ revision, content }: DriveFile, fields: Partial<BoardInfo>): Promise<void> {
    const { account, copy } = this;
    const { hasUnsentChanges } = copy;
    this.copy = new DeviceCopy({ revision, contents: [content], hasUnsentChanges, account });
    this.pulled += 1;
    await this.place.offlineModule.updateBoard(this.boardId, {
      ...fields,
      version: String(this.copy),
    });
  }

  /** Whether the device has what the drive has, with whatever was drawn since. */
  async isHeld(): Promise<boolean> {
    const { copy, entry, listed } = this;
    if (copy.revision) return copy.revision === listed?.revision;
    // Older software has noted the version only.
    const isHeld = copy.versions.includes(entry.version) && !this.dictionary.isBeingSaved;
    if (isHeld && listed) await this.note({ revision: listed.revision });
    return isHeld;
  }

  async download(file = this.listed): Promise<DriveFile> {
    if (!file) throw new Error(`The drive has no file of the board ${this.boardId}.`);
    const blob = await this.place.netDrive.openfile(file);
    return { blob, content: await digestOf(blob), revision: file.revision };
  }

  /** The board as the device has it. */
  async pack(): Promise<OwnFile> {
    const { boardId, pulled } = this;
    if (!boardId) throw new Error('Cannot saveAsPlimFile, boardId should not be empty!');
    try {
      const blob = await this.place.offlineModule.saveBoardAsPlimFile({ boardId });
      return { blob, content: await digestOf(blob), pulled };
    } catch (cause) {
      throw new Error('faild to save as plim file', { cause });
    }
  }

  async create({ blob }: Packed): Promise<RFile> {
    const { files } = this.dictionary;
    const { netDrive } = this.place;
    const file = { id: '', name: this.boardId, contentType: UNKNOWN_TYPE, blob };
    const save = async () => (await netDrive.savefile((await files.rootDir).id, file)) as RFile;
    try {
      return await save().catch((error) => {
        if (!isMissing(error)) throw error;
        files.forgetFolder();
        return save();
      });
    } catch (error) {
      const known = error === CONFLICT_FILE && (await files.named(this.boardId));
      if (!known) throw error;
      // Nobody else calls a file so: only the answer to an earlier try got lost, but more may have been
      // drawn since.
      const { revision } = known;
      const { id: folderId } = await files.rootDir;
      const written = await netDrive.updatefile(known.id, { ...file, revision }, folderId);
      return new RFile({ ...known, revision: written.revision });
    }
  }

  /**
   * Says whether the drive has the content now: it may have one that this device doesn't know, or has
   * taken meanwhile. What rests on an older one must not replace that.
   */
  async replace({ blob, content, pulled }: OwnFile): Promise<boolean> {
    if (!this.copy.revision) await this.isHeld();
    if (this.pulled !== pulled) return false;
    const contents = [...this.copy.contents, content];
    await this.note({ contents, hasUnsentChanges: true });
    for (let tried = 1; ; tried += 1) {
      if (this.pulled !== pulled) return false;
      const { driveId, parentId } = this.entry;
      const { revision } = this.copy;
      const change = { name: this.boardId, contentType: UNKNOWN_TYPE, blob, revision };
      try {
        if (!revision) throw CONFLICT_FILE;
        const written = await this.place.netDrive.updatefile(driveId, change, parentId);
        await this.note({ revision: written.revision, contents: [content] });
        return true;
      } catch (error) {
        const isOutdated = error === CONFLICT_FILE || isMissing(error);
        if (!isOutdated || tried === TRIES) throw error;
      }
      const known = await this.recognise();
      if (known === undefined) return false;
      if (known === content) return true;
    }
  }

  /** The drive may call a file another one, though its content is one that this device knows. */
  async recognise(): Promise<string | undefined> {
    await this.dictionary._pull();
    const entry = this.dictionary.findBoard(this.boardId);
    const file = entry && this.dictionary.fileOf(entry);
    if (!file) return undefined;
    const { blob, content } = await this.download(file);
    await release(blob);
    if (!this.copy.contents.includes(content)) return undefined;
    await this.note({ revision: file.revision });
    return content;
  }
}

/** Boards travel in files of the device; what lies elsewhere is like nothing else. */
const digestOf = async (blob: AnyBlob): Promise<string> =>
  blob instanceof FileBlob ? shaDigest(blob) : newVersion();

export async function release(blob: AnyBlob): Promise<void> {
  if (blob instanceof FileBlob) await blob.release();
}
