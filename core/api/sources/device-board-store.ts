/*
 * Describes what the device's database can do, as types only. `LocalApi` is handed an object of
 * this shape and forwards requests to it. Results are bare here: a list is a plain array, and
 * `LocalApi` puts it under `folders`, `boards` or `pages`. Frame operations, which a drive may
 * leave out, are all required of the device.
 */
import type { BoardInfo } from '../../model/boards/board-info';
import type { PageInfo } from '../../model/boards/page-info';
import type { Bounds } from '../../model/boards/restrictions';
import type { ChannelInfo } from '../../model/channels/channel-info';
import type { Operations } from '../operations';
import type { FrameOperations } from './board-source';

/**
 * Small request parts, joined with `&` below where a call needs more fields.
 */
interface Folder {
  folderId: string;
}
interface Boards {
  boardIds: readonly string[];
}
interface Pages {
  boardId: string;
  pageIds: readonly string[];
}

/** The device's database of folders, boards and pages, bound to one user and one source. */
export interface DeviceBoardStore
  extends FrameOperations,
    Pick<Operations, 'listFolderUsers' | 'setPageName' | 'setPageLandingRect'> {
  listFolders(of: { teamId?: string }): Promise<ChannelInfo[]>;
  createFolder(folder: { folderName: string }): Promise<ChannelInfo>;
  /**
   * A yield of `unknown` promises nothing about the value, so a caller can only tell success from
   * failure.
   */
  hardDeleteFolders(folders: { folderIds: readonly string[] }): Promise<unknown>;
  renameFolder(folder: Folder & { folderName: string }): Promise<unknown>;
  starFolder(folder: Folder): Promise<unknown>;
  unstarFolder(folder: Folder): Promise<unknown>;
  leaveFolder(folder: Folder): Promise<unknown>;

  listBoards(of: { channelId: string; teamId?: string }): Promise<BoardInfo[]>;
  listFolderBoards(of: Folder & { teamId?: string }): Promise<BoardInfo[]>;
  listPublicTemplates(): Promise<BoardInfo[]>;
  /**
   * The bounds and the name are required here, so `LocalApi` fills in both before it calls.
   */
  createBoard(
    board: Bounds & { channelId?: string; folderId?: string; boardName: string },
  ): Promise<BoardInfo>;
  createBoardFromTemplate(template: { boardId: string }): Promise<BoardInfo>;
  cloneBoards(boards: Boards & { channelId?: string; folderId?: string }): Promise<BoardInfo[]>;
  deleteBoards(boards: Boards & { channelId: string }): Promise<unknown>;
  /**
   * Reached through `undeleteBoards` of `LocalApi`; the two names differ.
   */
  unsoftDeleteBoards(boards: Boards): Promise<BoardInfo[]>;
  addBoardsToFolder(boards: Boards & Folder): Promise<unknown>;
  deleteFolderBoards(boards: Boards): Promise<unknown>;
  setBoardName(board: { boardId: string; boardName: string }): Promise<unknown>;
  /** Empty and absent fields stay as they are. */
  updateBoard(boardId: string, fields: Partial<BoardInfo>): Promise<unknown>;
  starBoards(boards: Boards): Promise<unknown>;
  unstarBoards(boards: Boards): Promise<unknown>;

  listPages(of: { boardId: string }): Promise<PageInfo[]>;
  createPage(page: { boardId: string; insertAtId?: string }): Promise<PageInfo>;
  insertTemplateToBoard(template: {
    boardId: string;
    pageId: string;
    templateId: string;
  }): Promise<PageInfo>;
  clonePages(pages: Pages): Promise<PageInfo[]>;
  /**
   * The caller must choose the kind of deletion; `LocalApi` always asks for the soft one.
   */
  deletePages(pages: Pages & { isSoftDelete: boolean }): Promise<unknown>;
  undeletePages(pages: Pages): Promise<PageInfo[]>;

  /** Yields the identifier of the stored file. */
  uploadFile(file: { boardId: string; blob: unknown }): Promise<string>;
}
