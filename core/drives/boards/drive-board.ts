import { FileBlob } from '#native/device/file-blob';
import { getApiMode } from '../../api/current-api';
import type { AnyBlob } from '../../base/files/any-blob';
import { Log } from '../../base/logging/log';
import type { RFile } from '../../model/drives/entries';
import { CONFLICT_FILE } from '../contract/net-drive-interface';
import { isDriveFull } from '../contract/refusals';
import { responseOf } from '../contract/response-of';
import { shaDigest } from '../contract/sha-digest';
import { UNKNOWN_TYPE } from '../file-types/mime-types';
import { DeviceCopy } from './device-copy';
import type { BoardPlace } from './device-store';
import type { DriveDictionary } from './drive-dictionary';
import { announceSyncState } from './events';
import { type BoardEntry, KEPT_FILES, newVersion } from './index-data';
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
  /** The file that goes up is made: later changes are not in it. */
  private isFileMade = false;
  private isChangedSince = false;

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
    if (this.isFileMade) this.isChangedSince = true;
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
    const blob = await this.place.netDrive.openfile(file);
    try {
      const content = await digestOf(blob);
      const hasPages = await this.hasPages();
      if (hasPages && this.copy.contents.includes(content)) {
        await this.noteCopy({ revision: file.revision, contents: [content] });
        return false;
      }
      if (hasPages && (this.hasUnsentChanges || this.isLostOnDrive)) await this.part(this.boardId);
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
    const saved = (await this.place.netDrive.savefile(id, file)) as RFile;
    await this.noteCopy({ revision: saved.revision, contents });
    return saved;
  }

  /** The list tells of the board's file. */
  async noteSaved(): Promise<void> {
    await this.noteCopy({ hasUnsentChanges: this.isChangedSince });
  }

  async syncToDrive(): Promise<void> {
    this.isFileMade = true;
    this.isChangedSince = false;
    announceSyncState(this.boardId, 'pending');
    try {
      await this.dictionary.ensurePulled();
      const blob = await this._saveBoardAsPlimFile();
      if (this.dictionary.findBoard(this.boardId) && (await this.replaceFile(blob))) {
        await this.noteInList();
      } else await this.giveUp();
      announceSyncState(this.boardId, 'done');
    } catch (error) {
      Log.error('DriveBoard: ', error);
      announceSyncState(this.boardId, isDriveFull(error) ? 'full' : 'failed');
      throw error;
    }
  }

  private get entry(): BoardEntry {
    const entry = this.dictionary.findBoard(this.boardId);
    if (entry) return entry;
    throw `Request open board forbidden! not find by boardId:  + ${this.boardId}`;
  }

  private get file(): RFile | undefined {
    return this.dictionary.fileOf(this.entry);
  }

  /** Older software has replaced what this device had saved. */
  private get isLostOnDrive(): boolean {
    return isOverwritten(this.entry.history, this.copy.versions, KEPT_FILES);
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
        const isGone = responseOf(error)?.status === 404;
        if ((error !== CONFLICT_FILE && !isGone) || tried === TRIES) throw error;
      }
      const found = await this.findContent();
      if (!found || !this.copy.contents.includes(found.content)) return false;
      await this.noteCopy({ revision: found.revision });
      if (found.content === content) return true;
    }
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

  private async noteInList(): Promise<void> {
    const version = newVersion();
    const pageCount = (await this.place.offlineModule.listPages(this)).length;
    let former = '';
    await this.dictionary.save(({ boards }) => {
      const entry = boards.find(({ boardId }) => boardId === this.boardId);
      if (!entry) throw CONFLICT_FILE;
      former = entry.version;
      entry.version = version;
      entry.history = [...entry.history.slice(-KEPT_FILES), version];
      entry.lastEditAt = Date.now();
      entry.pageCount = pageCount;
    });
    const versions = [former, version].filter(Boolean);
    await this.noteCopy({ versions, hasUnsentChanges: this.isChangedSince });
  }

  /** Two devices have changed the board: what was drawn on this one goes on as a board of its own. */
  private async giveUp(): Promise<void> {
    await this.part(this.boardId);
    this.isChangedSince = false;
    this.copy = new DeviceCopy({ revision: 'older' });
    const version = String(this.copy);
    await this.place.offlineModule.updateBoard(this.boardId, { version });
  }

  private async hasPages(): Promise<boolean> {
    return (await this.place.offlineModule.listPages(this)).length > 0;
  }

  private async _saveBoardAsPlimFile(): Promise<AnyBlob> {
    const { boardId } = this;
    if (!boardId) throw new Error('Cannot saveAsPlimFile, boardId should not be empty!');
    try {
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
      this.isFileMade = false;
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
