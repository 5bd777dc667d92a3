/*
 * Carries out board, folder, channel and page operations on the device by handing them to the
 * native offline module. An instance is bound to one user and one source, which it adds to the
 * calls and records that need them. Records that come back as boards, folders, channels or pages
 * pass through the converters of `./records`, where the user id decides what counts as the user's
 * own creation; several deletions, renamings and updates hand back the module's answer
 * unconverted. Operations without a counterpart on the device are fields that reject when called.
 * The instance keeps no other state, so nothing here needs invalidating after a change.
 */
import {
  type AnyBlob,
  type BoardInfo,
  type BoardSource,
  backgroundColors,
  backgroundGrids,
  type ChannelInfo,
  type DeviceBoardStore,
  genDriveUUID,
  genOfflineUUID,
  getCachePlimFilePath,
  isTemplatesChannel,
  type PageInfo,
  RNBuildBlob,
} from '#core';
import { FileBlob } from '#native/device/file-blob';
import {
  type BoardRecord,
  type FolderRecord,
  offlineModule,
  type PageRecord,
} from '#native/offline';
import { boardToData, dataToBoard, dataToChannel, dataToFolder, dataToPage } from './records';

/**
 * Takes the parameter type from the interface, so that a change there shows up here as a type
 * error.
 */
type Args<Name extends keyof DeviceBoardStore> = Parameters<DeviceBoardStore[Name]>[0];

/** The boards that the device keeps of one user and one source, under the operations of a source. */
export class ImpOfflineModule implements DeviceBoardStore {
  readonly userId: string;
  readonly source: BoardSource;

  constructor({ userId, source }: { userId: string; source: BoardSource }) {
    this.userId = userId;
    this.source = source;
  }

  async listChannels(): Promise<ChannelInfo[]> {
    const channels = await offlineModule.listChannels(this.userId, [this.source]);
    return channels.map(dataToChannel);
  }

  /** Of a list with folders only these are stored. */
  async insertChannels(teamId = '', channels: readonly ChannelInfo[]): Promise<ChannelInfo[]> {
    const { source } = this;
    const folders = channels.filter(({ type }) => type === 'folder');
    // An empty list has no folder either and goes on to the channels, where the module is called
    // with an empty array.
    if (folders.length > 0) {
      // The folders keep their own id, creator and star, but the source becomes that of this
      // instance. The time is turned into text, a missing one into an empty string.
      const records = folders.map((folder) => ({
        folderId: folder.channelId,
        folderName: folder.name,
        source,
        creatorId: folder.creator ?? '',
        isStarred: folder.isStarred ?? false,
        lastEditAt: String(folder.lastEditAt ?? ''),
      }));
      // The team plays no part for folders; the user id goes along instead.
      return this.toFolders(await offlineModule.insertFolders(this.userId, records));
    }
    // Visibility takes an explicit true: a channel whose flag is missing is stored as not visible.
    const records = channels.map((channel) => ({
      channelId: channel.channelId,
      channelName: channel.name,
      isVisible: channel.visible === true,
      source,
      channelType: 'public',
      teamId,
    }));
    return (await offlineModule.insertChannels(records)).map(dataToChannel);
  }

  showChannels({ channelIds }: { channelIds: readonly string[] }) {
    return offlineModule.showChannels(channelIds);
  }

  hideChannels({ channelIds }: { channelIds: readonly string[] }) {
    return offlineModule.hideChannels(channelIds);
  }

  async listFolders({ teamId = '' }: Args<'listFolders'>): Promise<ChannelInfo[]> {
    return this.toFolders(await offlineModule.listFolders(this.userId, teamId, [this.source]));
  }

  /**
   * The id is generated before the insert, not by the database. One reading of the clock serves
   * both times, the second as text.
   */
  async createFolder({ folderName }: Args<'createFolder'>): Promise<ChannelInfo> {
    const now = Date.now();
    const stored = await offlineModule.insertFolders(this.userId, [
      {
        folderId: genDriveUUID(this.source),
        folderName,
        source: this.source,
        creatorId: this.userId,
        isStarred: false,
        createdAt: now,
        lastEditAt: String(now),
      },
    ]);
    // One record went in, so exactly one must come back. None or several count as failure, but the
    // insert itself isn't undone here.
    const [folder, ...others] = this.toFolders(stored);
    if (!folder || others.length > 0) throw new Error('failed to create folder');
    return folder;
  }

  hardDeleteFolders({ folderIds }: Args<'hardDeleteFolders'>) {
    return offlineModule.deleteFolders(folderIds);
  }

  renameFolder({ folderId, folderName }: Args<'renameFolder'>) {
    return offlineModule.renameFolder(folderId, folderName);
  }

  reorderFolders({ folderIds }: { folderIds: readonly string[] }) {
    return offlineModule.reorderFolders(this.userId, this.source, folderIds);
  }

  /**
   * Instance fields are evaluated on construction, which is why they can use `refuse` although it
   * is declared below the class. As static fields they would run while the module loads and meet
   * the constant before it is set.
   */
  starFolder = refuse();
  unstarFolder = refuse();
  leaveFolder = refuse();
  /**
   * Callers get this text itself as the rejection, not an Error, so there is no `message` to read.
   * The three above reject with undefined.
   */
  listFolderUsers = refuse('Not implement!');

  /** Deleted boards too when every copy is asked for. */
  async listAllBoards(everyCopy: boolean): Promise<BoardInfo[]> {
    return this.toBoards(await offlineModule.listAllBoards(this.userId, [this.source], everyCopy));
  }

  async listBoards({ channelId, teamId = '' }: Args<'listBoards'>): Promise<BoardInfo[]> {
    const { userId, source } = this;
    return this.toBoards(await offlineModule.listBoards(userId, teamId, [source], channelId));
  }

  async listPublicTemplates(): Promise<BoardInfo[]> {
    return this.toBoards(await offlineModule.listPublicTemplates([this.source]));
  }

  /**
   * The source isn't handed over here; the module gets user, team and folder to choose by.
   */
  async listFolderBoards(folder: Args<'listFolderBoards'>): Promise<BoardInfo[]> {
    const { folderId, teamId = '' } = folder;
    return this.toBoards(await offlineModule.listFolderBoards(this.userId, teamId, folderId));
  }

  async createBoard(wanted: Args<'createBoard'>): Promise<BoardInfo> {
    const { channelId = '', folderId = '', boardName, ...bounds } = wanted;
    const now = Date.now();
    // The remaining fields of the request are spread first, so that the values set after them win
    // over any of the same name. The `openAt` of 0 reads back as undefined through `dataToBoard`.
    const stored = await offlineModule.insertBoards(this.userId, [
      {
        ...bounds,
        boardId: genOfflineUUID(),
        boardType: isTemplatesChannel(channelId) ? 'template' : 'board',
        boardName,
        source: this.source,
        folderId,
        channelId,
        createdAt: now,
        lastEditedAt: now,
        openAt: 0,
        pageCount: 1,
        backgroundColor: backgroundColors.BC01,
        backgroundGrid: backgroundGrids.BT00,
        creatorId: this.userId,
        isOwner: true,
      },
    ]);
    const [board, ...others] = this.toBoards(stored);
    if (!board || others.length > 0) throw new Error('failed to create board');
    return board;
  }

  /**
   * The user id isn't sent to the module; it only serves to tell whether the resulting board was
   * created by this user.
   */
  async createBoardFromTemplate({ boardId }: Args<'createBoardFromTemplate'>): Promise<BoardInfo> {
    const board = await offlineModule.createBoardFromTemplate(this.source, boardId);
    return dataToBoard(this.userId, board);
  }

  async cloneBoards(boards: Args<'cloneBoards'>): Promise<BoardInfo[]> {
    const { userId, source } = this;
    const { boardIds, channelId = '', folderId = '' } = boards;
    // The module takes the folder before the channel, the other way round than they are unpacked
    // above.
    return this.toBoards(
      await offlineModule.cloneBoards(userId, source, folderId, channelId, boardIds),
    );
  }

  addBoardsToFolder({ folderId, boardIds }: Args<'addBoardsToFolder'>) {
    return offlineModule.addBoardsToFolder(folderId, boardIds);
  }

  deleteFolderBoards({ boardIds }: Args<'deleteFolderBoards'>) {
    return offlineModule.deleteFolderBoards(boardIds);
  }

  deleteBoards({ boardIds, channelId }: Args<'deleteBoards'>) {
    return offlineModule.deleteBoards(boardIds, channelId);
  }

  /**
   * The false has to go through `updateBoards`: `boardToData` drops falsy values, so `updateBoard`
   * with `isDeleted: false` would leave the board deleted.
   */
  async unsoftDeleteBoards({ boardIds }: Args<'unsoftDeleteBoards'>): Promise<BoardInfo[]> {
    return this.toBoards(await this.updateBoards(boardIds, { isBoardDeleted: false }));
  }

  /**
   * Resolves to what the module answers, not to converted boards as the restoring above does.
   */
  starBoards({ boardIds }: Args<'starBoards'>) {
    return this.updateBoards(boardIds, { isStarred: true });
  }

  unstarBoards({ boardIds }: Args<'starBoards'>) {
    return this.updateBoards(boardIds, { isStarred: false });
  }

  /**
   * An empty name is passed on as well, whereas `updateBoard` would leave the stored one.
   */
  setBoardName({ boardId, boardName }: Args<'setBoardName'>) {
    return this.updateBoards([boardId], { boardName });
  }

  /**
   * Sets fields but can't clear them, since false, 0 and empty strings are filtered out on the
   * way. To remove a star or restore a board, use the methods made for it.
   */
  updateBoard(boardId: string, fields: Partial<BoardInfo>) {
    return offlineModule.updateBoards([boardToData(this.userId, boardId, fields)]);
  }

  async saveBoardAsPlimFile({ boardId, path }: { boardId: string; path?: string }) {
    // An empty path counts as none and leads to the cache path of the board.
    const target = path || getCachePlimFilePath(boardId);
    // The module reports failure by a falsy answer. It becomes an error here, so that no blob is
    // built for a file that wasn't written.
    if (!(await offlineModule.saveAsPlimFile(boardId, target))) {
      throw new Error('saveAsPlimFile failed');
    }
    return RNBuildBlob(target);
  }

  /** A new board, or the new content of the board that is named. */
  async createBoardFromPlimFile(file: {
    blob: AnyBlob;
    boardId?: string;
    folderId?: string;
  }): Promise<BoardInfo> {
    const { blob, boardId, folderId } = file;
    // The module is given a path and not the content, so other kinds of blob are refused before
    // the database is asked to do anything.
    if (!(blob instanceof FileBlob)) {
      throw new TypeError('The blob must be a file blob of the file system.');
    }
    const { userId, source } = this;
    const options = { source, folderId, boardId };
    return dataToBoard(
      userId,
      await offlineModule.createBoardFromPlimFile(userId, blob.path, options),
    );
  }

  async listPages({ boardId }: Args<'listPages'>): Promise<PageInfo[]> {
    return (await offlineModule.listPages(boardId)).map(dataToPage);
  }

  async createPage({ boardId, insertAtId = '' }: Args<'createPage'>): Promise<PageInfo> {
    // The record carries just the new id and the board. Callers get the page that the module
    // answers with, not this one.
    const page = { pageId: genOfflineUUID(), boardId };
    return firstPage(await offlineModule.insertPagesAt(boardId, insertAtId, [page]), 'createPage');
  }

  async insertTemplateToBoard(template: Args<'insertTemplateToBoard'>): Promise<PageInfo> {
    const { boardId, pageId, templateId } = template;
    const pages = await offlineModule.insertTemplateToBoard(boardId, pageId, templateId);
    return firstPage(pages, 'insertTemplateToBoard');
  }

  async clonePages({ boardId, pageIds }: Args<'clonePages'>): Promise<PageInfo[]> {
    return (await offlineModule.clonePages(boardId, pageIds)).map(dataToPage);
  }

  deletePages({ boardId, pageIds, isSoftDelete }: Args<'deletePages'>) {
    return offlineModule.deletePages(boardId, pageIds, isSoftDelete);
  }

  async undeletePages({ pageIds }: Args<'undeletePages'>): Promise<PageInfo[]> {
    // Holding only the id and the flag, the records name no other field of the page to be changed.
    const pages = pageIds.map((pageId) => ({ pageId, isPageDeleted: false }));
    return (await offlineModule.updatePages(pages)).map(dataToPage);
  }

  setPageOrder(page: { boardId: string; pageId: string; insertAtId: string }) {
    const { boardId, pageId, insertAtId } = page;
    return offlineModule.setPageOrder(boardId, pageId, insertAtId);
  }

  /**
   * The promise is made when the operation is called, not on construction, so building an instance
   * leaves no unhandled rejection behind.
   */
  uploadFile = refuse('not implement');
  requestFile = refuse('not implement');
  requestPageFile = refuse('not implement');
  setPageFile = refuse('not implement');
  requestThumbnail = refuse('not implement');
  setPageThumbnail = refuse('not implement');
  setPageName = refuse('Not implement');
  setPageLandingRect = refuse('Not implement');
  getBoardFrames = refuse('Not implement');
  addFrame = refuse('Not implement');
  deleteFrame = refuse('Not implement');
  toggleFrameSkip = refuse('Not implement');
  reorderFrame = refuse('Not implement');
  updateFrameRect = refuse('Not implement');
  updateFrameEffect = refuse('Not implement');

  /**
   * Sends the same fields for each board in a single call and keeps false and empty values, unlike
   * `boardToData`.
   */
  private updateBoards(boardIds: readonly string[], fields: Omit<BoardRecord, 'boardId'>) {
    return offlineModule.updateBoards(boardIds.map((boardId) => ({ boardId, ...fields })));
  }

  private toFolders(folders: readonly FolderRecord[]): ChannelInfo[] {
    return folders.map((folder) => dataToFolder(this.userId, folder));
  }

  private toBoards(boards: readonly BoardRecord[]): BoardInfo[] {
    return boards.map((board) => dataToBoard(this.userId, board));
  }
}

/** The device keeps nothing of what these ask for. */
const refuse = (reason?: string) => () => Promise.reject(reason);

/**
 * Further pages are ignored, where a new board or folder would fail on them. An empty answer
 * throws an error that names the operation.
 */
function firstPage([page]: readonly PageRecord[], operation: string): PageInfo {
  if (!page) throw new Error(`ImpOfflineModule Failed in ${operation}`);
  return dataToPage(page);
}
