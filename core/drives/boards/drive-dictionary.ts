import { genDriveUUID } from '../../api/sources/identifiers';
import { Retry } from '../../base/async/retry';
import { Log } from '../../base/logging/log';
import type { BoardInfo } from '../../model/boards/board-info';
import type { NetDriveInterface } from '../contract/net-drive-interface';
import { DeviceCopy } from './device-copy';
import type { DriveBoardStore } from './device-store';
import { type BoardPlace, DriveBoard, newVersion } from './drive-board';
import { DriveFolder } from './drive-folder';
import type { FolderEntry, IndexData } from './index-data';
import { IndexFiles, type StoredIndex } from './index-files';
import { IndexReplacement } from './index-replacement';
import { driveSyncQueue, type SyncTarget } from './sync-queue';

const PRIVATE_FOLDER = 'plim_private_folder';
const KEPT_VERSIONS = 50;
/** What the file has always had there. */
const DEVICE = 'deviceId';
const NOT_PULLED = 'Not pulled!';
/** Milliseconds. Large boards take long on weak lines. */
const LONGEST_SAVE = 3_600_000;

/** What a drive has of a board. */
export interface FileState {
  /** Of the file that can be read. */
  readonly version: string;
  /** Nobody is about to replace it. */
  readonly isSettled: boolean;
}

/** The list of a user's folders and boards on one drive. The drive's file of it is the master copy. */
export class DriveDictionary implements SyncTarget {
  version = '';
  history: string[] = [];
  folders: DriveFolder[] = [];
  boards: DriveBoard[] = [];
  /** Something else answers for the drive now: what has begun is finished, nothing new begins. */
  isClosed = false;

  readonly netDrive: NetDriveInterface;
  private readonly userId: string;
  private readonly offlineModule: DriveBoardStore;
  private readonly files: IndexFiles;
  private _isPulled = false;
  private pulling?: Promise<StoredIndex>;
  private lastRead?: StoredIndex;
  /** How often the drive's list has taken the place of this one, with changes that were not saved. */
  private replacements = 0;

  constructor({
    netDrive,
    userId,
    offlineModule,
  }: {
    netDrive: NetDriveInterface;
    userId: string;
    offlineModule: DriveBoardStore;
  }) {
    this.netDrive = netDrive;
    this.userId = userId;
    this.offlineModule = offlineModule;
    this.files = new IndexFiles(netDrive);
  }

  get provider() {
    return this.netDrive.provider;
  }

  get rootDir() {
    return this.files.rootDir;
  }

  /** Boards that are in no folder that people see. */
  get privateFolderId(): string {
    const folder = this.folders.find(({ folderName }) => folderName === PRIVATE_FOLDER);
    if (folder) return folder.folderId;
    throw new Error(`Cannot find private folder from folder list: ${this.folders.length}`);
  }

  /** Reads the newest list; while this one is being written, it is the newest. */
  async _pull(): Promise<void> {
    if (driveSyncQueue.isSyncing(this.provider) && this._isPulled) return;
    await this.readDrive();
  }

  /** A change of a list that was never read would be one of an empty list. */
  async ensurePulled(): Promise<void> {
    if (!this._isPulled) await this._pull();
  }

  /** Lists are asked for while the first reading is only about to begin. */
  whenPulled(): Promise<void> {
    return new Retry(30, 1000).wait(
      async () => {
        if (this._isPulled) return;
        if (!this.pulling) throw NOT_PULLED;
        await this.pulling;
      },
      (error) => {
        if (error !== NOT_PULLED) throw error;
      },
    );
  }

  findBoard(boardId: string): DriveBoard | undefined {
    return this.boards.find((board) => board.boardId === boardId);
  }

  /** Makes the changes of this list known to the drive; must be called in the moment they are made. */
  async save(): Promise<void> {
    const { replacements } = this;
    await driveSyncQueue.requestSync(this);
    if (this.replacements !== replacements) throw this.refusal('');
  }

  async syncToDrive(): Promise<void> {
    try {
      const stored = await this.requestPushDicUpdate();
      // Whoever asked hears of the failure, and must not find the change in the list all the same.
      await this.replaceIndex(stored, { putBack: () => this.takeOver(stored.data, []) });
    } catch (error) {
      Log.error('syncToDrive failed: ', error);
      throw error;
    }
  }

  /** The list that the drive has, if nobody else has changed it. */
  async requestPushDicUpdate(): Promise<StoredIndex> {
    const { version } = this;
    const stored = await this.readDrive(true);
    if (this.version !== version) throw this.refusal(version);
    return stored;
  }

  /** The same for a board, whose file only those may replace who have the last one. */
  async requestPushBoardUpdate(board: DriveBoard): Promise<StoredIndex> {
    const { version } = board;
    const stored = await this.readDrive(true);
    if (this.boards.includes(board) && (await board.checkCopy())) return stored;
    const found = this.findBoard(board.boardId)?.version ?? `not find by boardId: ${board.boardId}`;
    throw `Request update board forbidden! prevBoardVersion: ${version} version: ${found}`;
  }

  /** Writes the list and does what goes with it; if either fails, the old list stands again. */
  async replaceIndex(
    stored: StoredIndex,
    { proceed, putBack }: { proceed?(): Promise<unknown>; putBack?(): void } = {},
  ): Promise<void> {
    const { version, history } = this;
    const replacement = new IndexReplacement(this.files, this.netDrive, stored);
    this.genNextVersion();
    try {
      await replacement.write(this._toJson());
      await proceed?.();
    } catch (error) {
      if (await replacement.undo()) {
        Object.assign(this, { version, history });
        putBack?.();
      }
      throw error;
    }
    await replacement.finish();
  }

  /** The board in its newest state, and whether its pages had to be fetched for that. */
  async openBoard(boardId: string): Promise<{ board: DriveBoard; isDownloaded: boolean }> {
    // What is being written may rest on an old list.
    while (driveSyncQueue.isSyncing(this.provider)) await driveSyncQueue.end;
    await this.readDrive();
    const board = this.findBoard(boardId);
    if (!board) throw `Request open board forbidden! not find by boardId:  + ${boardId}`;
    return { board, isDownloaded: await board.open() };
  }

  /**
   * While a device saves a board, the list is ahead of the board's file. The backup is there for as
   * long, and still knows the version of the file that can be read. It also stays when that device is
   * cut off: others go on from what is there once it has had its time.
   */
  async fileStateOf({ entry }: DriveBoard): Promise<FileState> {
    const { boardId, driveId, version } = entry;
    const settled = { version, isSettled: true };
    const { file, backups = [], writtenAt } = this.lastRead ?? {};
    const [backup] = backups;
    if (!file || !backup || backup === file) return settled;
    const listedAt = file.lastModifiedAt ?? 0;
    if ((writtenAt?.get(driveId) ?? 0) >= listedAt) return settled;
    // When it is gone by now, the other device has finished.
    const old = await this.files.readFile(backup).catch(() => undefined);
    const before = old?.boards.find((each) => each.boardId === boardId)?.version ?? version;
    return {
      version: before,
      isSettled: before === version || Date.now() - listedAt > LONGEST_SAVE,
    };
  }

  /** Copies of what the device holds. */
  async cloneBoards(folderId: string, boardIds: readonly string[]): Promise<BoardInfo[]> {
    const copies = await this.offlineModule.cloneBoards({ folderId, boardIds });
    await this.addFromDevice(copies, folderId);
    return copies;
  }

  /** Puts boards of the device onto the drive. */
  async addFromDevice(boards: readonly BoardInfo[], folderId: string): Promise<DriveBoard[]> {
    const { id } = await this.rootDir;
    const added = boards.map((board) => DriveBoard.fromBoard(this.place, board, folderId, id));
    await Promise.all(added.map((board) => board.pushNewBoardFromLocal()));
    this.boards.push(...added);
    await this.save();
    return added;
  }

  genNextVersion(): void {
    this.version = newVersion();
    this.history = [...this.history, this.version];
  }

  makeFolder(folderName: string, isDeleted = false): DriveFolder {
    return new DriveFolder({
      userId: this.userId,
      folderId: genDriveUUID(this.provider),
      folderName,
      isDeleted,
      source: this.provider as FolderEntry['source'],
      order: 0,
    });
  }

  _toJson(): string {
    const { version, history } = this;
    const folders = this.folders.map((folder) => folder.toData());
    const boards = this.boards.map((board) => board.toData());
    return JSON.stringify({ version, history, folders, boards, deviceId: DEVICE });
  }

  private get place(): BoardPlace {
    const { netDrive, offlineModule } = this;
    return { netDrive, offlineModule, mountedDic: this };
  }

  /** One reading at a time; within a sync, none that began before it counts. */
  private async readDrive(isInSync = false): Promise<StoredIndex> {
    if (isInSync) await this.pulling?.catch(() => {});
    else if (this.pulling) return this.pulling;
    this.pulling = this.fetchIndex().finally(() => {
      this.pulling = undefined;
    });
    return this.pulling;
  }

  private async fetchIndex(): Promise<StoredIndex> {
    try {
      const [copies, found] = await Promise.all([
        this.offlineModule.listAllBoards(true),
        this.files.read(),
      ]);
      const stored = found ?? (await this.makeFirst());
      if (stored.data.version !== this.version) this.takeOver(stored.data, copies);
      this.lastRead = stored;
      this._isPulled = true;
      for (const board of this.boards) board.resume();
      return stored;
    } catch (error) {
      throw new Error(`pull failed${error}`, { cause: error });
    }
  }

  private async makeFirst(): Promise<StoredIndex> {
    Log.debug(`DriveDictionary, there is no dic in the ${this.provider} so create one`);
    const version = newVersion();
    const folders = [this.makeFolder(PRIVATE_FOLDER, true), this.makeFolder('Default Folder')];
    const data: IndexData = {
      version,
      history: [version],
      folders: folders.map((folder) => folder.toData()),
      boards: [],
      deviceId: DEVICE,
    };
    const file = await this.files.write(JSON.stringify(data));
    return { file, data, indexes: [file], backups: [], writtenAt: new Map() };
  }

  private takeOver(data: IndexData, copies: readonly BoardInfo[]): void {
    const held = new Map(copies.map((copy) => [copy.boardId, DeviceCopy.read(copy.version)]));
    const known = new Map(this.boards.map((board) => [board.boardId, board]));
    this.version = data.version;
    this.history = data.history.slice(-KEPT_VERSIONS);
    this.folders = data.folders.map((folder) => new DriveFolder(folder));
    this.boards = data.boards.map((entry) => {
      const board = known.get(entry.boardId);
      const copy = held.get(entry.boardId);
      // It may have an upload before it, which must go with the new list.
      return board?.takeOver(entry, copy) ? board : new DriveBoard(this.place, entry, copy);
    });
    this.replacements += 1;
  }

  private refusal(before: string): string {
    return `Request update dic forbidden! prevVersion: ${before} version: ${this.version}`;
  }
}
