/*
 * Answers the service's folder, board and page operations from the device's store. Methods that
 * take a request apart pass on only the fields they name, often after checking the required ones.
 * The store's bare result is then given the shape callers expect: lists go under `folders`,
 * `boards` or `pages`, and calls whose status is tested yield 200. Page setters and frame
 * operations hand their argument on whole. Nothing is remembered between calls except the user and
 * the store given at construction.
 */
import { asserts } from '../../base/logging/asserts';
import type { BoardInfo } from '../../model/boards/board-info';
import { boundsOf } from '../../model/boards/restrictions';
import type { LocalOrDriveApi } from './board-source';
import type { DeviceBoardStore } from './device-board-store';

/**
 * The one request object that an operation takes. `NonNullable` is needed because the interface
 * makes the frame operations optional, and `Parameters` does not accept a type that includes
 * undefined.
 */
type Args<Name extends keyof LocalOrDriveApi> = Parameters<NonNullable<LocalOrDriveApi[Name]>>[0];

/**
 * Returned only after the store's promise has been fulfilled; if the store fails, the caller gets
 * the rejection and no status. One object serves all calls, so nobody may change it.
 */
const done = { status: 200 };

/**
 * `forEach` calls the check detached from `asserts` and also hands it the index and the array, so
 * the check must not depend on `this`.
 */
function ensureNotEmpty(...values: unknown[]): void {
  values.forEach(asserts.ensureNotEmpty);
}

/** The boards that are kept on the device. */
export class LocalApi implements LocalOrDriveApi {
  readonly _userId: string;
  readonly offlineModule: DeviceBoardStore;

  constructor({ userId, offlineModule }: { userId: string; offlineModule: DeviceBoardStore }) {
    this._userId = userId;
    this.offlineModule = offlineModule;
  }

  /**
   * The default lets callers leave out the request altogether; `teamId` is then undefined.
   */
  async listFolders({ teamId }: Args<'listFolders'> = {}) {
    return { folders: await this.offlineModule.listFolders({ teamId }) };
  }

  /**
   * This is not an async method, so a check that throws does so at the call itself; in async
   * methods such as `renameFolder` the same error arrives as a rejected promise.
   */
  createFolder({ folderName }: Args<'createFolder'>) {
    ensureNotEmpty(folderName);
    return this.offlineModule.createFolder({ folderName });
  }

  async hardDeleteFolders({ folderIds }: Args<'hardDeleteFolders'>) {
    ensureNotEmpty(folderIds);
    await this.offlineModule.hardDeleteFolders({ folderIds });
    return done;
  }

  async renameFolder({ folderId, folderName }: Args<'renameFolder'>) {
    ensureNotEmpty(folderId, folderName);
    await this.offlineModule.renameFolder({ folderId, folderName });
    return done;
  }

  async starFolder({ folderId }: Args<'starFolder'>) {
    await this.offlineModule.starFolder({ folderId });
    return done;
  }

  async unstarFolder({ folderId }: Args<'unstarFolder'>) {
    await this.offlineModule.unstarFolder({ folderId });
    return done;
  }

  async leaveFolder({ folderId }: Args<'leaveFolder'>) {
    await this.offlineModule.leaveFolder({ folderId });
    return done;
  }

  listFolderUsers({ folderId }: Args<'listFolderUsers'>) {
    return this.offlineModule.listFolderUsers({ folderId });
  }

  async listBoards({ channelId, teamId }: Args<'listBoards'>) {
    ensureNotEmpty(channelId);
    return { boards: await this.offlineModule.listBoards({ channelId, teamId }) };
  }

  async listPublicTemplates() {
    return { boards: await this.offlineModule.listPublicTemplates() };
  }

  async listFolderBoards({ folderId, teamId }: Args<'listFolderBoards'>) {
    ensureNotEmpty(folderId);
    return { boards: await this.offlineModule.listFolderBoards({ folderId, teamId }) };
  }

  async addBoardsToFolder({ folderId, boardIds }: Args<'addBoardsToFolder'>) {
    ensureNotEmpty(folderId, boardIds);
    await this.offlineModule.addBoardsToFolder({ boardIds, folderId });
    return done;
  }

  /**
   * Whatever is not a channel, a folder or a name goes to `boundsOf`, and only its result reaches
   * the store. The default name replaces undefined only. The bounds are spread last, so they would
   * win over a field of the same name.
   */
  createBoard({ channelId, folderId, boardName = '', ...options }: Args<'createBoard'>) {
    const bounds = boundsOf(options);
    return this.offlineModule.createBoard({ channelId, folderId, boardName, ...bounds });
  }

  createBoardFromTemplate({ boardId }: Args<'createBoardFromTemplate'>) {
    ensureNotEmpty(boardId);
    return this.offlineModule.createBoardFromTemplate({ boardId });
  }

  async cloneBoards({ channelId, folderId, boardIds }: Args<'cloneBoards'>) {
    ensureNotEmpty(boardIds);
    return { boards: await this.offlineModule.cloneBoards({ channelId, folderId, boardIds }) };
  }

  /**
   * The store wants the channel as well as the boards, whereas `undeleteBoards` needs only the
   * boards.
   */
  deleteBoards({ boardIds, channelId }: Args<'deleteBoards'>) {
    ensureNotEmpty(boardIds, channelId);
    return this.offlineModule.deleteBoards({ boardIds, channelId });
  }

  async undeleteBoards({ boardIds }: Args<'undeleteBoards'>) {
    ensureNotEmpty(boardIds);
    return { boards: await this.offlineModule.unsoftDeleteBoards({ boardIds }) };
  }

  async deleteFolderBoards({ boardIds }: Args<'deleteFolderBoards'>) {
    ensureNotEmpty(boardIds);
    await this.offlineModule.deleteFolderBoards({ boardIds });
    return done;
  }

  /**
   * The name is checked too, although `createBoard` lets a board begin with an empty one.
   */
  setBoardName({ boardId, boardName }: Args<'setBoardName'>) {
    ensureNotEmpty(boardId, boardName);
    return this.offlineModule.setBoardName({ boardId, boardName });
  }

  /**
   * Of the board's fields only three and the opening time are passed on; others in the request are
   * dropped without an error.
   */
  updateBoard({ boardId, openAt, ...board }: Args<'updateBoard'>) {
    ensureNotEmpty(boardId);
    const { boardType, backgroundColor, backgroundGrid } = board;
    // Fields missing from the request arrive as undefined, which the store takes as unchanged. The
    // test of `openAt` keeps it so: `new Date(undefined)` would be an invalid date, not an absent
    // one.
    return this.offlineModule.updateBoard(boardId, {
      boardType,
      backgroundColor,
      backgroundGrid,
      openAt: openAt ? new Date(openAt) : undefined,
    });
  }

  /**
   * Hands the fields on unfiltered and unconverted, unlike `updateBoard`, so a date must already
   * have the form that `BoardInfo` uses.
   */
  updateBoardById({ boardId, mergeBoard }: { boardId: string; mergeBoard: Partial<BoardInfo> }) {
    return this.offlineModule.updateBoard(boardId, mergeBoard);
  }

  starBoards({ boardIds }: Args<'starBoards'>) {
    ensureNotEmpty(boardIds);
    return this.offlineModule.starBoards({ boardIds });
  }

  unstarBoards({ boardIds }: Args<'unstarBoards'>) {
    ensureNotEmpty(boardIds);
    return this.offlineModule.unstarBoards({ boardIds });
  }

  /** Board files come to the device through its database's own import. */
  uploadBoard(): Promise<never> {
    // The reason is a plain string and not an Error, so a handler finds no `message` or stack on
    // it. `Promise<never>` still fits the interface, which promises a board.
    return Promise.reject('not implement');
  }

  async listPages({ boardId }: Args<'listPages'>) {
    ensureNotEmpty(boardId);
    return { pages: await this.offlineModule.listPages({ boardId }) };
  }

  /**
   * `insertAtId` may be absent and is therefore not checked; the store gets undefined.
   */
  createPage({ boardId, insertAtId }: Args<'createPage'>) {
    ensureNotEmpty(boardId);
    return this.offlineModule.createPage({ boardId, insertAtId });
  }

  insertTemplateToBoard({ boardId, pageId, templateId }: Args<'insertTemplateToBoard'>) {
    ensureNotEmpty(boardId, pageId, templateId);
    return this.offlineModule.insertTemplateToBoard({ boardId, pageId, templateId });
  }

  async clonePages({ boardId, pageIds }: Args<'clonePages'>) {
    ensureNotEmpty(boardId, pageIds);
    return { pages: await this.offlineModule.clonePages({ boardId, pageIds }) };
  }

  /**
   * The request has no say in the kind of deletion: it is always soft, the counterpart of
   * `undeletePages`.
   */
  deletePages({ boardId, pageIds }: Args<'deletePages'>) {
    ensureNotEmpty(boardId, pageIds);
    return this.offlineModule.deletePages({ boardId, pageIds, isSoftDelete: true });
  }

  async undeletePages({ boardId, pageIds }: Args<'undeletePages'>) {
    ensureNotEmpty(boardId, pageIds);
    return { pages: await this.offlineModule.undeletePages({ boardId, pageIds }) };
  }

  /**
   * The store takes this signature from `Operations` itself, so the request needs no reshaping;
   * the same holds for the landing rectangle and the frame operations.
   */
  setPageName(page: Args<'setPageName'>) {
    return this.offlineModule.setPageName(page);
  }

  setPageLandingRect(page: Args<'setPageLandingRect'>) {
    return this.offlineModule.setPageLandingRect(page);
  }

  /**
   * The blob has only to be defined. The store yields a bare identifier, which is wrapped here
   * because callers read `fileId`.
   */
  async uploadFile({ boardId, blob }: Args<'uploadFile'>) {
    asserts.ensureDefined(blob);
    return { fileId: await this.offlineModule.uploadFile({ boardId, blob }) };
  }

  getBoardFrames(board: Args<'getBoardFrames'>) {
    return this.offlineModule.getBoardFrames(board);
  }

  addFrame(frame: Args<'addFrame'>) {
    return this.offlineModule.addFrame(frame);
  }

  deleteFrame(frame: Args<'deleteFrame'>) {
    return this.offlineModule.deleteFrame(frame);
  }

  toggleFrameSkip(frame: Args<'toggleFrameSkip'>) {
    return this.offlineModule.toggleFrameSkip(frame);
  }

  reorderFrame(frame: Args<'reorderFrame'>) {
    return this.offlineModule.reorderFrame(frame);
  }

  updateFrameRect(frame: Args<'updateFrameRect'>) {
    return this.offlineModule.updateFrameRect(frame);
  }

  updateFrameEffect(frame: Args<'updateFrameEffect'>) {
    return this.offlineModule.updateFrameEffect(frame);
  }
}
