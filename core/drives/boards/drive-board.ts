import { FileBlob } from '#native/device/file-blob';
import { getApiMode } from '../../api/current-api';
import { delay } from '../../base/async/delay';
import type { AnyBlob } from '../../base/files/any-blob';
import { Log } from '../../base/logging/log';
import type { RFile } from '../../model/drives/entries';
import { CONFLICT_FILE } from '../contract/net-drive-interface';
import { isDriveFull, isMissing } from '../contract/refusals';
import { shaDigest } from '../contract/sha-digest';
import { UNKNOWN_TYPE } from '../file-types/mime-types';
import { DeviceCopy } from './device-copy';
import type { BoardPlace } from './device-store';
import type { DriveDictionary } from './drive-dictionary';
import { announceSyncState } from './events';
import { type BoardEntry, KEPT_FILES, newVersion } from './index-data';
import { BETWEEN_LOOKS, LOOKS } from './index-files';
import { isOverwritten } from './lost-entries';

/** So long are changes gathered before they go up. */
const UPLOAD_DELAY = 10_000;
const TRIES = 3;

/** A board of a drive: what the device has of it, and the way of its file between the two. */
export class DriveBoard {
  readonly boardId: string;
  private copy: DeviceCopy;
  private readonly place: BoardPlace;
  private readonly dictionary: DriveDictionary;
  /** Makes a board of its own of what only this device has. */
  private readonly part: (boardId: string) => Promise<void>;

  /** Runs from the first change until the upload that it leads to has ended. */
  private _updateTimeout?: ReturnType<typeof setTimeout>;
  /** How often the canvas has told of changes. */
  private changes = 0;
  /** So many of them are in the file that was made last. */
  private packedChanges = 0;

  constructor(
    boardId: string,
    copy: DeviceCopy,
    of: {
      place: BoardPlace;
      dictionary: DriveDictionary;
      part: (boardId: string) => Promise<void>;
    },
  ) {
    this.boardId = boardId;
    this.copy = copy;
    this.place = of.place;
    this.dictionary = of.dictionary;
    this.part = of.part;
  }

  get hasUnsentChanges(): boolean {
    return this.copy.hasUnsentChanges;
  }

  /** The canvas has changed the board. */
  markDirty(): void {
    announceSyncState(this.boardId, 'dirty');
    this.changes += 1;
    this.noteCopy({ hasUnsentChanges: true }).catch((error) => Log.error(error));
    this.uploadLater();
  }

  /** Goes on with what an earlier run of the application, or a failure, has left to be done. */
  resume(): void {
    if (this.hasUnsentChanges) this.uploadLater();
  }

  close(): void {
    clearTimeout(this._updateTimeout);
  }

  /** The board is deleted for good. */
  async forget(): Promise<void> {
    this.close();
    await this.noteCopy({ hasUnsentChanges: false });
  }

  /** Says whether the pages of the board must be listed again. */
  async open(): Promise<boolean> {
    const isHeld = (await this.hasPages()) && (await this.isNewest());
    return isHeld ? false : this.pull();
  }

  /** Replaces what the device has of the board by the drive's file, if that is another one. */
  async pull(): Promise<boolean> {
    const { offlineModule } = this.place;
    const { entry, file } = this;
    if (!file) throw new Error(`The drive has no file of the board ${this.boardId}.`);
    const { changes } = this;
    const blob = await this.place.netDrive.openfile(file);
    try {
      const content = await digestOf(blob);
      const hasPages = await this.hasPages();
      if (hasPages && this.copy.contents.includes(content)) {
        await this.noteCopy({ revision: file.revision, contents: [content] });
        return false;
      }
      if (hasPages && (this.hasUnsentChanges || (await this.isLostOnDrive()))) {
        await this.part(this.boardId);
      }
      // What is being drawn now parts from the drive's board when it goes up.
      if (hasPages && this.changes !== changes) return false;
      const { boardId } = this;
      const folderId = entry.channelId;
      const { boardName } = await offlineModule.createBoardFromPlimFile({
        blob,
        folderId,
        boardId,
      });
      this.copy = new DeviceCopy({ revision: file.revision, contents: [content] });
      // The file may still have an older name.
      const fields = { version: String(this.copy), boardName: entry.boardName || boardName };
      await offlineModule.updateBoard(boardId, fields);
    } finally {
      await release(blob);
    }
    return true;
  }

  /** The device's board gets a file on the drive. */
  async pushNewBoardFromLocal(): Promise<RFile> {
    const { id } = await this.dictionary.files.rootDir;
    const blob = await this._saveBoardAsPlimFile();
    const contents = [await digestOf(blob)];
    const file = { id: '', name: this.boardId, contentType: UNKNOWN_TYPE, blob };
    const saved = await this.place.netDrive.savefile(id, file).catch(async (error) => {
      // Nobody else calls a file so: only the answer to an earlier try got lost.
      const known = error === CONFLICT_FILE && (await this.dictionary.files.named(this.boardId));
      if (known) return known;
      throw error;
    });
    const { revision } = saved as RFile;
    await this.noteCopy({ revision, contents });
    return saved as RFile;
  }

  /** The list tells of the board's file by now. */
  async noteSaved(): Promise<void> {
    await this.noteCopy({ hasUnsentChanges: this.isChangedSince });
  }

  async syncToDrive(): Promise<void> {
    announceSyncState(this.boardId, 'pending');
    try {
      await this.dictionary.ensurePulled();
      const blob = await this._saveBoardAsPlimFile();
      const isListed = this.dictionary.findBoard(this.boardId) !== undefined;
      const isSaved = isListed && (await this.replaceFile(blob)) && (await this.noteInList());
      if (!isSaved || (await this.isWrittenOver())) await this.giveUp();
      announceSyncState(this.boardId, 'done');
    } catch (error) {
      Log.error('DriveBoard: ', error);
      announceSyncState(this.boardId, isDriveFull(error) ? 'full' : 'failed');
      throw error;
    }
  }

  private get isChangedSince(): boolean {
    return this.changes !== this.packedChanges;
  }

  private get entry(): BoardEntry {
    const entry = this.dictionary.findBoard(this.boardId);
    if (entry) return entry;
    throw `Request open board forbidden! not find by boardId:  + ${this.boardId}`;
  }

  private get file(): RFile | undefined {
    return this.dictionary.fileOf(this.entry);
  }

  /**
   * Older software has replaced what this device had saved, whatever the list says. Newer software
   * does so only with what rests on it, and tells the list a moment later.
   */
  private async isLostOnDrive(): Promise<boolean> {
    const { versions } = this.copy;
    const isUntold = () => versions.length > 0 && this.entry.version === versions.at(-1);
    for (let look = 1; look <= LOOKS && isUntold(); look += 1) {
      await delay(BETWEEN_LOOKS);
      await this.dictionary._pull();
    }
    return isUntold() || isOverwritten(this.entry.history, versions, KEPT_FILES);
  }

  private async isNewest(): Promise<boolean> {
    const { copy, entry, file } = this;
    if (copy.revision) return copy.revision === file?.revision;
    // Older software has noted the version only.
    const isHeld = copy.versions.includes(entry.version) && !this.dictionary.isBeingSaved;
    if (isHeld && file) await this.noteCopy({ revision: file.revision });
    return isHeld;
  }

  /** Says whether the drive has the content now: it may have one that this device doesn't know. */
  private async replaceFile(blob: AnyBlob): Promise<boolean> {
    const { contents } = this.copy;
    const content = await digestOf(blob);
    if (!this.copy.revision) await this.isNewest();
    await this.noteCopy({ contents: [...contents, content], hasUnsentChanges: true });
    for (let tried = 1; ; tried += 1) {
      const { driveId, parentId } = this.entry;
      const { revision } = this.copy;
      const change = { name: this.boardId, contentType: UNKNOWN_TYPE, blob, revision };
      try {
        if (!revision) throw CONFLICT_FILE;
        const written = await this.place.netDrive.updatefile(driveId, change, parentId);
        await this.noteCopy({ revision: written.revision, contents: [content] });
        return true;
      } catch (error) {
        const isOutdated = error === CONFLICT_FILE || isMissing(error);
        if (!isOutdated || tried === TRIES) throw error;
      }
      const known = await this.recogniseFile();
      if (known === undefined) return false;
      if (known === content) return true;
    }
  }

  /** The drive may call a file another one, though its content is one that this device knows. */
  private async recogniseFile(): Promise<string | undefined> {
    const found = await this.findContent();
    if (!found || !this.copy.contents.includes(found.content)) return undefined;
    await this.noteCopy({ revision: found.revision });
    return found.content;
  }

  private async findContent() {
    await this.dictionary._pull();
    const entry = this.dictionary.findBoard(this.boardId);
    const file = entry && this.dictionary.fileOf(entry);
    if (!file) return undefined;
    const blob = await this.place.netDrive.openfile(file);
    try {
      return { content: await digestOf(blob), revision: file.revision };
    } finally {
      await release(blob);
    }
  }

  /** Says whether the file is still what it was saved as. */
  private async noteInList(): Promise<boolean> {
    const version = newVersion();
    const pageCount = (await this.place.offlineModule.listPages(this)).length;
    let former = '';
    const isSaved = await this.dictionary
      .save(({ boards }) => {
        const entry = boards.find(({ boardId }) => boardId === this.boardId);
        const file = entry && this.dictionary.fileOf(entry);
        if (file?.revision !== this.copy.revision || !entry) throw CONFLICT_FILE;
        former = entry.version;
        entry.version = version;
        entry.history = [...entry.history.slice(-KEPT_FILES), version];
        entry.lastEditAt = Date.now();
        entry.pageCount = pageCount;
      })
      .then(
        () => true,
        (error) => {
          if (error === CONFLICT_FILE) return false;
          throw error;
        },
      );
    if (!isSaved) return (await this.recogniseFile()) !== undefined && this.noteInList();
    const versions = [former, version].filter(Boolean);
    await this.noteCopy({ versions, hasUnsentChanges: this.isChangedSince });
    return true;
  }

  /** Older software that saves at the same time replaces the files last, whatever they hold. */
  private async isWrittenOver(): Promise<boolean> {
    if (!this.dictionary.isBeingSaved) return false;
    await this.dictionary.whenOthersSaved();
    return this.file?.revision !== this.copy.revision && (await this.isLostOnDrive());
  }

  /** Two devices have changed the board: what was drawn on this one goes on as a board of its own. */
  private async giveUp(): Promise<void> {
    const { changes } = this;
    await this.part(this.boardId);
    const hasUnsentChanges = this.changes !== changes;
    const none = { versions: [], contents: [], revision: 'none' };
    await this.noteCopy({ ...none, hasUnsentChanges });
    if (hasUnsentChanges || !this.dictionary.findBoard(this.boardId)) return;
    await this.pull().catch((error) =>
      Log.info('The newest state comes when it is opened: ', error),
    );
  }

  private async hasPages(): Promise<boolean> {
    return (await this.place.offlineModule.listPages(this)).length > 0;
  }

  private async _saveBoardAsPlimFile(): Promise<AnyBlob> {
    const { boardId, changes } = this;
    if (!boardId) throw new Error('Cannot saveAsPlimFile, boardId should not be empty!');
    try {
      this.packedChanges = changes;
      return await this.place.offlineModule.saveBoardAsPlimFile({ boardId });
    } catch (cause) {
      throw new Error('faild to save as plim file', { cause });
    }
  }

  private uploadLater(): void {
    if (this._updateTimeout || getApiMode() === 'offline') return;
    this._updateTimeout = setTimeout(async () => {
      await this.syncToDrive().catch((error) => Log.info('A board waits for its upload: ', error));
      this._updateTimeout = undefined;
      if (this.isChangedSince) this.uploadLater();
    }, UPLOAD_DELAY);
  }

  private async noteCopy(fields: Parameters<DeviceCopy['with']>[0]): Promise<void> {
    const copy = this.copy.with(fields);
    if (String(copy) === String(this.copy)) return;
    this.copy = copy;
    await this.place.offlineModule.updateBoard(this.boardId, { version: String(copy) });
  }
}

/** Boards travel in files of the device. */
const digestOf = async (blob: AnyBlob) =>
  blob instanceof FileBlob ? shaDigest(blob) : newVersion();

async function release(blob: AnyBlob): Promise<void> {
  if (blob instanceof FileBlob) await blob.release();
}
