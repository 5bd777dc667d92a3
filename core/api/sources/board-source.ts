import type { AnyBlob } from '../../base/files/any-blob';
import type { BoardInfo } from '../../model/boards/board-info';
import type { Operations } from '../operations';
import type { Reply } from '../request/request-frame';

type ArgumentsOf<Name extends keyof Operations> = Parameters<Operations[Name]>;

/** Operations that answer as the service's do. */
type Answering = Pick<
  Operations,
  | 'listFolders'
  | 'createFolder'
  | 'listFolderUsers'
  | 'listBoards'
  | 'listPublicTemplates'
  | 'listFolderBoards'
  | 'createBoard'
  | 'createBoardFromTemplate'
  | 'undeleteBoards'
  | 'listPages'
  | 'createPage'
  | 'insertTemplateToBoard'
  | 'clonePages'
  | 'undeletePages'
  | 'uploadFile'
>;

/** Operations of which callers test the status. */
type Confirming = {
  [Name in
    | 'hardDeleteFolders'
    | 'renameFolder'
    | 'starFolder'
    | 'unstarFolder'
    | 'leaveFolder'
    | 'addBoardsToFolder']: (...args: ArgumentsOf<Name>) => Promise<Reply>;
};

/** Operations that callers only wait for. */
type Completing = {
  [Name in
    | 'deleteBoards'
    | 'deleteFolderBoards'
    | 'setBoardName'
    | 'starBoards'
    | 'unstarBoards'
    | 'updateBoard'
    | 'deletePages'
    | 'setPageName'
    | 'setPageLandingRect']: (...args: ArgumentsOf<Name>) => Promise<unknown>;
};

/** Drives keep no frames. */
export type FrameOperations = Pick<
  Operations,
  | 'getBoardFrames'
  | 'addFrame'
  | 'deleteFrame'
  | 'toggleFrameSkip'
  | 'reorderFrame'
  | 'updateFrameRect'
  | 'updateFrameEffect'
>;

/**
 * A place other than the service that holds boards: the device or a cloud drive. It answers the
 * service's operations on folders and boards under the same names.
 */
export interface LocalOrDriveApi
  extends Answering,
    Confirming,
    Completing,
    Partial<FrameOperations> {
  /** Yields the copies. */
  cloneBoards(...args: ArgumentsOf<'cloneBoards'>): Promise<{ boards: BoardInfo[] }>;
  updateBoardById(change: { boardId: string; mergeBoard: Partial<BoardInfo> }): Promise<unknown>;
  /** Makes a board of a board file. */
  uploadBoard(file: { blob: AnyBlob }): Promise<BoardInfo>;
  /** Called when something else takes its place, or nothing does. */
  close?(): void;
}
