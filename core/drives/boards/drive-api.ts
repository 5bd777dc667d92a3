import type { LocalOrDriveApi } from '../../api/sources/board-source';
import { EventBus } from '../../base/events/event-bus';
import type { AnyBlob } from '../../base/files/any-blob';
import { asserts } from '../../base/logging/asserts';
import { Log } from '../../base/logging/log';
import type { BoardInfo } from '../../model/boards/board-info';
import type { BoardSource } from '../../model/boards/sources';
import { SmartChannelIds } from '../../model/channels/smart-channels';
import type { NetDriveInterface } from '../contract/net-drive-interface';
import { boardsOfChannel } from './channels';
import type { DriveBoardStore } from './device-store';
import type { DriveBoard } from './drive-board';
import { DriveDictionary } from './drive-dictionary';
import type { BoardEntry } from './index-data';

type Args<Name extends keyof LocalOrDriveApi> = Parameters<NonNullable<LocalOrDriveApi[Name]>>[0];

const done = { status: 200 };

/** Seconds that a board stays in the trash. */
const TRASH_LIFE = 30 * 24 * 3600;
const trashed = () => ({ isDeleted: true, expireAt: Date.now() / 1000 + TRASH_LIFE });

const refuse = (reason?: string) => (): Promise<never> => Promise.reject(reason);

function ensureNotEmpty(...values: unknown[]): void {
  values.forEach(asserts.ensureNotEmpty);
}

/** The boards that a user keeps on one cloud drive. What is drawn on them lies on the device as well. */
export class DriveApi implements LocalOrDriveApi {
  readonly userId: string;
  readonly offlineModule: DriveBoardStore;
  private readonly _dictionary: DriveDictionary;

  constructor(place: {
    userId: string;
    offlineModule: DriveBoardStore;
    netDrive: NetDriveInterface;
  }) {
    this.userId = place.userId;
    this.offlineModule = place.offlineModule;
    this._dictionary = new DriveDictionary(place);
    EventBus.default.addListener('request_load_drive_board', this._requestLoadDriveBoard);
    EventBus.default.addListener('notify_board_update', this._notifyBoardUpdate);
  }

  get source(): BoardSource {
    return this._dictionary.provider as BoardSource;
  }

  /** Another object answers for the drive from now on. Uploads that have begun go on to their end. */
  close(): void {
    this._dictionary.isClosed = true;
    EventBus.default.removeListener('request_load_drive_board', this._requestLoadDriveBoard);
    EventBus.default.removeListener('notify_board_update', this._notifyBoardUpdate);
  }

  async listFolders() {
    await this._dictionary._pull();
    return { folders: this._dictionary.folders.map((folder) => folder.toChannel()) };
  }

  async createFolder({ folderName }: Args<'createFolder'>) {
    await this._dictionary.ensurePulled();
    const folder = this._dictionary.makeFolder(folderName);
    this._dictionary.folders.push(folder);
    await this._dictionary.save();
    const channel = { ...folder.toChannel(), creator: this.userId };
    await this.offlineModule.insertChannels('', [channel]);
    return channel;
  }

  async hardDeleteFolders({ folderIds }: Args<'hardDeleteFolders'>) {
    ensureNotEmpty(folderIds);
    await this._dictionary.ensurePulled();
    const { folders, boards } = this._dictionary;
    for (const folder of folders) {
      if (folderIds.includes(folder.folderId)) folder.isDeleted = true;
    }
    for (const board of boards) {
      if (folderIds.includes(board.entry.channelId)) board.updateAttributes(trashed());
    }
    await this._dictionary.save();
    return done;
  }

  async renameFolder({ folderId, folderName }: Args<'renameFolder'>) {
    ensureNotEmpty(folderId, folderName);
    await this._dictionary.ensurePulled();
    const folder = this._dictionary.folders.find((each) => each.folderId === folderId);
    if (!folder) throw lacking(`can't find folder by folderId: ${folderId}`);
    folder.folderName = folderName;
    await this._dictionary.save();
    return done;
  }

  async listBoards({ channelId }: Args<'listBoards'>) {
    ensureNotEmpty(channelId);
    await this._dictionary.whenPulled();
    return { boards: toBoards(boardsOfChannel(channelId, this._dictionary.boards)) };
  }

  async listPublicTemplates() {
    return { boards: [] };
  }

  async listFolderBoards({ folderId }: Args<'listFolderBoards'>) {
    ensureNotEmpty(folderId);
    await this._dictionary.whenPulled();
    const isInFolder = ({ entry }: DriveBoard) => entry.channelId === folderId && !entry.isDeleted;
    return { boards: toBoards(this._dictionary.boards.filter(isInFolder)) };
  }

  async addBoardsToFolder({ folderId, boardIds }: Args<'addBoardsToFolder'>) {
    ensureNotEmpty(folderId, boardIds);
    try {
      await this.changeBoards(boardIds, { channelId: folderId });
      await this.offlineModule.addBoardsToFolder({ folderId, boardIds });
      return done;
    } catch (error) {
      const place = JSON.stringify({ folderId, boardIds });
      throw `Failed to addBoardsToFolder source: ${this.source} p: ${place} e: ${error}`;
    }
  }

  async createBoard({ folderId, boardName = '' }: Args<'createBoard'>): Promise<BoardInfo> {
    EventBus.default.emit('set_loading', true);
    try {
      await this._dictionary.ensurePulled();
      const folder = folderId || this._dictionary.privateFolderId;
      const made = await this.offlineModule.createBoard({ folderId: folder, boardName });
      return await this.add(made, folder);
    } catch (error) {
      Log.info('createBoard: ', error);
      throw `Failed to create board folderId: ${folderId ?? ''} boardName: ${boardName}`;
    } finally {
      EventBus.default.emit('set_loading', false);
    }
  }

  async cloneBoards({ folderId, boardIds }: Args<'cloneBoards'>) {
    ensureNotEmpty(boardIds);
    await this._dictionary.ensurePulled();
    const folder = folderId || this._dictionary.privateFolderId;
    await Promise.all(boardIds.map((boardId) => this._dictionary.openBoard(boardId)));
    return { boards: await this._dictionary.cloneBoards(folder, boardIds) };
  }

  async deleteBoards({ boardIds, channelId }: Args<'deleteBoards'>): Promise<void> {
    ensureNotEmpty(boardIds, channelId);
    if (channelId !== SmartChannelIds.DELETED_BOARDS) return this.changeBoards(boardIds, trashed());
    await this._dictionary.ensurePulled();
    const { boards } = this._dictionary;
    const isListed = ({ boardId }: DriveBoard) => boardIds.includes(boardId);
    this._dictionary.boards = boards.filter((board) => !isListed(board));
    // The files go last: whoever restored a board on another device must find it whole.
    await this._dictionary.save();
    await Promise.all(boards.filter(isListed).map((board) => board.deleteFile()));
  }

  async undeleteBoards({ boardIds }: Args<'undeleteBoards'>) {
    ensureNotEmpty(boardIds);
    await this.changeBoards(boardIds, { isDeleted: false, expireAt: 0 });
    const { boards } = this._dictionary;
    return { boards: toBoards(boards.filter(({ boardId }) => boardIds.includes(boardId))) };
  }

  /** The boards stay, outside all folders. */
  async deleteFolderBoards({ folderId, boardIds }: Args<'deleteFolderBoards'>): Promise<void> {
    ensureNotEmpty(folderId, boardIds);
    await this._dictionary.ensurePulled();
    await this.changeBoards(boardIds, { channelId: this._dictionary.privateFolderId });
  }

  async setBoardName({ boardId, boardName }: Args<'setBoardName'>): Promise<void> {
    ensureNotEmpty(boardId, boardName);
    await this.changeBoards([boardId], { boardName });
    await this.offlineModule.setBoardName({ boardId, boardName });
  }

  async updateBoard({ boardId, ...fields }: Args<'updateBoard'>): Promise<void> {
    ensureNotEmpty(boardId);
    const { boardType, backgroundColor, backgroundGrid, openAt } = fields;
    const board = { boardType, backgroundColor, backgroundGrid };
    await this.changeBoards([boardId], given({ ...board, openAt }));
    await this.offlineModule.updateBoard(boardId, {
      ...board,
      openAt: openAt ? new Date(openAt) : undefined,
    });
  }

  async updateBoardById(change: { boardId: string; mergeBoard: Partial<BoardInfo> }) {
    const { openAt, ...board } = change.mergeBoard;
    const { boardName, createdAt, lastEditAt, expireAt, pageCount, channelId } = board;
    const { backgroundColor, backgroundGrid, isStarred, isDeleted, boardType } = board;
    const { previewUrlV2, thumbnailUrlV2 } = board;
    const fields = {
      ...{ boardName, createdAt, lastEditAt, expireAt, pageCount, channelId },
      ...{ backgroundColor, backgroundGrid, isStarred, isDeleted, boardType },
      ...{ previewUrlV2, thumbnailUrlV2, openAt: openAt?.toISOString() },
    };
    await this.changeBoards([change.boardId], given(fields));
  }

  starBoards({ boardIds }: Args<'starBoards'>) {
    ensureNotEmpty(boardIds);
    return this.changeBoards(boardIds, { isStarred: true });
  }

  unstarBoards({ boardIds }: Args<'unstarBoards'>) {
    ensureNotEmpty(boardIds);
    return this.changeBoards(boardIds, { isStarred: false });
  }

  /** Makes a board of a board file. */
  async uploadBoard({ blob }: { blob: AnyBlob }): Promise<BoardInfo> {
    if (!blob) throw 'DriveApi uploadBoard: the blob is missing';
    await this._dictionary.ensurePulled();
    const folderId = this._dictionary.privateFolderId;
    const board = await this.offlineModule.createBoardFromPlimFile({ blob, folderId, boardId: '' });
    return this.add(board, folderId);
  }

  async listPages({ boardId }: Args<'listPages'>) {
    return { pages: await this.offlineModule.listPages({ boardId }) };
  }

  createPage({ boardId, insertAtId }: Args<'createPage'>) {
    return this.offlineModule.createPage({ boardId, insertAtId });
  }

  async clonePages({ boardId, pageIds }: Args<'clonePages'>) {
    return { pages: await this.offlineModule.clonePages({ boardId, pageIds }) };
  }

  deletePages({ boardId, pageIds }: Args<'deletePages'>) {
    return this.offlineModule.deletePages({ boardId, pageIds, isSoftDelete: true });
  }

  async undeletePages({ boardId, pageIds }: Args<'undeletePages'>) {
    return { pages: await this.offlineModule.undeletePages({ boardId, pageIds }) };
  }

  readonly starFolder = refuse();
  readonly unstarFolder = refuse();
  readonly leaveFolder = refuse();
  readonly listFolderUsers = refuse('DriveApi not implement!');
  readonly createBoardFromTemplate = refuse('DriveApi createBoardFromTemplate Not implements!');
  readonly insertTemplateToBoard = refuse('DriveApi insertTemplateToBoard not implements');
  readonly uploadFile = refuse('not implement');
  readonly setPageName = refuse('Not implement');
  readonly setPageLandingRect = refuse('Not implement');

  private async add(board: BoardInfo, folderId: string): Promise<BoardInfo> {
    const added = await this._dictionary.addFromDevice([board], folderId);
    return toBoards(added)[0] ?? board;
  }

  private async changeBoards(
    boardIds: readonly string[],
    fields: Partial<BoardEntry>,
  ): Promise<void> {
    await this._dictionary.ensurePulled();
    const boards = boardIds.map((boardId) => {
      const board = this._dictionary.findBoard(boardId);
      if (board) return board;
      throw lacking(`Failed in updateBoard. Cannot find board by boardId:  ${boardId}`);
    });
    for (const board of boards) board.updateAttributes(fields);
    await this._dictionary.save();
  }

  private readonly _requestLoadDriveBoard = async (asked: {
    boardId: string;
    source: BoardSource;
  }): Promise<void> => {
    const { boardId, source } = asked;
    if (source !== this.source) return;
    try {
      const { board, isDownloaded } = await this._dictionary.openBoard(boardId);
      const answer = { needListPage: isDownloaded, board: board.toBoard() };
      EventBus.default.emit('on_drive_board_loaded', answer);
    } catch (error) {
      const failure = 'Failed in _requestLoadDriveBoard cannot open board of boardId: ';
      Log.error(`${failure}${boardId}`, error);
      EventBus.default.emit('on_drive_board_failed', asked);
    }
  };

  private readonly _notifyBoardUpdate = (changed: { boardId: string; source: BoardSource }) => {
    if (changed.source !== this.source) return;
    const board = this._dictionary.findBoard(changed.boardId);
    if (board) board.isDirty = true;
    else Log.error(`onNotifyJsBoardUpdate failed. board not find by boardId: ${changed.boardId}`);
  };
}

const toBoards = (boards: readonly DriveBoard[]) => boards.map((board) => board.toBoard());

function lacking(message: string): string {
  Log.error(message);
  return message;
}

const given = (fields: Partial<BoardEntry>): Partial<BoardEntry> =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value));
