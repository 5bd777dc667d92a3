import { FileBlob } from '#native/device/file-blob';
import { getApiMode } from '../../api/current-api';
import type { AnyBlob } from '../../base/files/any-blob';
import { Log } from '../../base/logging/log';
import { uuidv4 } from '../../base/random';
import type { BoardInfo } from '../../model/boards/board-info';
import { RFile } from '../../model/drives/entries';
import type { NetDriveInterface } from '../contract/net-drive-interface';
import { UNKNOWN_TYPE } from '../file-types/mime-types';
import { DeviceCopy } from './device-copy';
import type { DriveBoardStore } from './device-store';
import type { DriveDictionary } from './drive-dictionary';
import { announceSyncState } from './events';
import type { BoardEntry } from './index-data';
import { driveSyncQueue, type SyncTarget } from './sync-queue';

/** So long are changes gathered before they go up. */
const UPLOAD_DELAY = 10_000;
const KEPT_VERSIONS = 10;

export interface BoardPlace {
  offlineModule: DriveBoardStore;
  netDrive: NetDriveInterface;
  /** The index that lists the board. */
  mountedDic: DriveDictionary;
}

export const newVersion = () => uuidv4().replaceAll('-', '');

/** A board of a drive: its entry in the index, and the way of its file between drive and device. */
export class DriveBoard implements SyncTarget {
  readonly entry: BoardEntry;
  /** The device holds the file of the entry's version, with whatever was drawn since. */
  isPulled = false;
  private copy: DeviceCopy;
  private readonly place: BoardPlace;

  private _plimFile?: AnyBlob;
  private _isDirty = false;
  /** Runs from the first change until the upload that it leads to has ended. */
  private _updateTimeout?: ReturnType<typeof setTimeout>;
  /** The file that goes up is made: later changes are not in it. */
  private isFileMade = false;
  private isChangedSince = false;

  constructor(place: BoardPlace, entry: BoardEntry, copy = new DeviceCopy([], false)) {
    this.place = place;
    this.entry = { ...entry, history: entry.history.slice(-KEPT_VERSIONS) };
    this.copy = copy;
    this.isPulled = copy.versions.includes(entry.version);
  }

  static fromBoard(place: BoardPlace, board: BoardInfo, folderId: string, parentId: string) {
    const { netDrive } = place;
    return new DriveBoard(place, {
      version: '',
      history: [],
      boardId: board.boardId,
      boardName: board.boardName ?? '',
      createdAt: board.createdAt ?? 0,
      lastEditAt: board.lastEditAt ?? 0,
      expireAt: board.expireAt ?? 0,
      pageCount: board.pageCount ?? 0,
      channelId: folderId,
      backgroundColor: board.backgroundColor ?? '',
      backgroundGrid: board.backgroundGrid ?? '',
      isStarred: board.isStarred ?? false,
      isDeleted: board.isDeleted ?? false,
      boardType: board.boardType ?? 'board',
      previewUrlV2: board.previewUrlV2 ?? '',
      thumbnailUrlV2: board.thumbnailUrlV2 ?? '',
      openAt: board.openAt?.toISOString() ?? '',
      source: netDrive.provider as BoardEntry['source'],
      driveId: '',
      parentId,
    });
  }

  get provider() {
    return this.place.netDrive.provider;
  }

  get boardId(): string {
    return this.entry.boardId;
  }

  get version(): string {
    return this.entry.version;
  }

  toData(): BoardEntry {
    return this.entry;
  }

  toBoard(): BoardInfo {
    const { history, channelId, driveId, parentId, openAt, ...board } = this.entry;
    return {
      ...board,
      isCreator: true,
      isOwner: true,
      folderId: channelId,
      channelId: '',
      shareType: 'private',
      openAt: openAt ? new Date(openAt) : undefined,
      description: '',
    };
  }

  updateAttributes(fields: Partial<BoardEntry>): void {
    Object.assign(this.entry, fields);
  }

  /** The canvas has changed the board. */
  set isDirty(isDirty: boolean) {
    announceSyncState('dirty');
    this.noteCopy(this.copy.versions, true).catch((error) => Log.error(error));
    if (getApiMode() === 'offline') return;
    if (this.isFileMade) this.isChangedSince = true;
    if (!this._updateTimeout) this.uploadLater(isDirty);
  }

  /** Goes on with what an earlier run of the application, or a failure, has left to be done. */
  resume(): void {
    const isWaiting = this.copy.hasUnsentChanges && this.isPulled && !this._updateTimeout;
    if (isWaiting && getApiMode() !== 'offline') this.uploadLater(true);
  }

  /** Takes over what the drive's index says, when the device has that very version already. */
  takeOver(entry: BoardEntry, copy?: DeviceCopy): boolean {
    const isHeld = copy?.versions.includes(entry.version) === true;
    if (entry.version !== this.version && !isHeld) return false;
    if (copy && isHeld && !this.isPulled) this.copy = copy;
    this.isPulled ||= isHeld;
    this.updateAttributes(entry);
    return true;
  }

  async syncToDrive(): Promise<void> {
    const { entry, place, _plimFile: blob, _isDirty } = this;
    const { netDrive, mountedDic } = place;
    if (!_isDirty || !blob || !entry.driveId) {
      throw `syncToDrive failed isDirty: ${_isDirty} driveId: ${entry.driveId}`;
    }
    announceSyncState('pending');
    try {
      const stored = await mountedDic.requestPushBoardUpdate(this);
      const { version, history } = entry;
      entry.version = newVersion();
      entry.history = [...history, entry.version];
      entry.lastEditAt = Date.now();
      await this.noteCopy([version, entry.version], true);
      const file = { id: '', name: entry.boardId, contentType: UNKNOWN_TYPE, blob };
      await mountedDic.replaceIndex(stored, {
        proceed: () => netDrive.updatefile(entry.driveId, file),
        putBack: () => this.updateAttributes({ version, history }),
      });
      await this.noteCopy([entry.version], this.isChangedSince);
      announceSyncState('done');
    } catch (error) {
      Log.error('DriveBoard: ', error);
      announceSyncState('failed');
      throw `syncToDrive failed: ${error}`;
    }
  }

  /** Says whether the pages of the board must be listed again. */
  async open(): Promise<boolean> {
    return (await this.hasPages()) && (await this.holdsFile()) ? false : this.pull();
  }

  /** Whether the device has what the drive has, so that its file may take the place of the drive's. */
  async checkCopy(): Promise<boolean> {
    if (!this.isPulled) await this.holdsFile();
    return this.isPulled;
  }

  private async holdsFile(): Promise<boolean> {
    if (this.isPulled) return true;
    const { version, isSettled } = await this.place.mountedDic.fileStateOf(this);
    if (!this.copy.versions.includes(version)) return false;
    if (isSettled) {
      // Its own version never arrived; the one before stands for it from now on.
      await this.noteCopy([version, this.version], this.copy.hasUnsentChanges);
      this.isPulled = true;
      this.resume();
    }
    return true;
  }

  /** Replaces what the device has of the board by the drive's file. */
  async pull(): Promise<true> {
    const { netDrive, offlineModule, mountedDic } = this.place;
    const { boardId, driveId, channelId } = this.entry;
    const { version, isSettled } = await mountedDic.fileStateOf(this);
    const fields = { id: driveId, name: 'ignore', contentType: UNKNOWN_TYPE, size: 0 };
    const blob = await netDrive.openfile(
      new RFile({ ...fields, api: netDrive, lastModifiedAt: 0 }),
    );
    try {
      // Two devices have changed the board: what was drawn on this one goes on as a board of its own.
      if (this.copy.hasUnsentChanges && (await this.hasPages())) {
        await mountedDic.cloneBoards(channelId, [boardId]);
      }
      await offlineModule.createBoardFromPlimFile({ blob, folderId: channelId, boardId });
    } finally {
      if (blob instanceof FileBlob) await blob.release();
    }
    // The file may still have an older name.
    const { boardName } = this.entry;
    this.copy = new DeviceCopy(isSettled ? [version, this.version] : [version], false);
    await offlineModule.updateBoard(boardId, { version: String(this.copy), boardName });
    this.isPulled = isSettled;
    return true;
  }

  /** A file on the drive for a board that so far only the device has. */
  async pushNewBoardFromLocal(): Promise<void> {
    const { boardId, parentId } = this.entry;
    const blob = await this._saveBoardAsPlimFile();
    const file = { id: '', name: boardId, contentType: UNKNOWN_TYPE, blob };
    const { id } = await this.place.netDrive.savefile(parentId, file);
    this.updateAttributes({ driveId: id });
    this.isPulled = true;
    this.copy = new DeviceCopy([this.version], false);
  }

  async deleteFile(): Promise<void> {
    await this.place.netDrive.deletefile(this.entry.driveId);
  }

  private async hasPages(): Promise<boolean> {
    const { boardId } = this.entry;
    return (await this.place.offlineModule.listPages({ boardId })).length > 0;
  }

  private async _saveBoardAsPlimFile(): Promise<AnyBlob> {
    const { boardId } = this.entry;
    if (!boardId) throw new Error('Cannot saveAsPlimFile, boardId should not be empty!');
    try {
      return await this.place.offlineModule.saveBoardAsPlimFile({ boardId });
    } catch (cause) {
      throw new Error('faild to save as plim file', { cause });
    }
  }

  private uploadLater(isDirty: boolean): void {
    this._isDirty = isDirty;
    this._updateTimeout = setTimeout(async () => {
      await this._pushUpdateBoard().catch((error) =>
        Log.info('A board waits for its upload: ', error),
      );
      const isChanged = this.isChangedSince;
      this._isDirty = false;
      this._updateTimeout = undefined;
      this.isFileMade = false;
      this.isChangedSince = false;
      if (isChanged && !this.place.mountedDic.isClosed) this.uploadLater(true);
    }, UPLOAD_DELAY);
  }

  private async _pushUpdateBoard(): Promise<void> {
    this.isFileMade = true;
    this._plimFile = await this._saveBoardAsPlimFile();
    await driveSyncQueue.requestSync(this);
  }

  private async noteCopy(versions: readonly string[], hasUnsentChanges: boolean): Promise<void> {
    const copy = new DeviceCopy(versions, hasUnsentChanges);
    if (String(copy) === String(this.copy)) return;
    this.copy = copy;
    await this.place.offlineModule.updateBoard(this.entry.boardId, { version: String(copy) });
  }
}
