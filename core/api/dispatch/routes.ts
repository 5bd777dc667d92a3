/*
 * Records which source an operation concerns, for use both at run time and by the compiler. The
 * dispatcher looks up the route at each call, and its types take from the same table which
 * operations may be answered by something other than the service. Moving an entry therefore
 * changes where calls go, and adding or removing one also changes the type of the answer.
 */
import type { OperationName } from '../operations';

/**
 * For `folderOrBoard` the dispatcher compares the board id in the first argument with that of the
 * open board, so such an operation must take an object with `boardId` or `boardIds`.
 */
type Route = 'folder' | 'board' | 'folderOrBoard';

/**
 * What the operations on folders and boards ask: the source that holds the folder in view, or the
 * one that holds the open board. All other operations ask the service.
 */
const routes = {
  listFolders: 'folder',
  createFolder: 'folder',
  hardDeleteFolders: 'folder',
  renameFolder: 'folder',
  starFolder: 'folder',
  unstarFolder: 'folder',
  leaveFolder: 'folder',
  listFolderUsers: 'folder',

  listBoards: 'folder',
  listFolderBoards: 'folder',
  listPublicTemplates: 'folder',
  createBoard: 'folder',
  createBoardFromTemplate: 'folder',
  cloneBoards: 'folder',
  undeleteBoards: 'folder',
  addBoardsToFolder: 'folder',
  deleteFolderBoards: 'folder',
  addBoardsFromPrivateToWorkspace: 'folder',
  addBoardsFromWorkspaceToPrivate: 'folder',

  // Boards in a list belong to the folder, but the open one may come from elsewhere.
  deleteBoards: 'folderOrBoard',
  setBoardName: 'folderOrBoard',
  starBoards: 'folderOrBoard',
  unstarBoards: 'folderOrBoard',

  updateBoard: 'board',
  uploadFile: 'board',
  listPages: 'board',
  createPage: 'board',
  insertTemplateToBoard: 'board',
  clonePages: 'board',
  deletePages: 'board',
  undeletePages: 'board',
  setPageName: 'board',
  setPageLandingRect: 'board',

  getBoardFrames: 'board',
  addFrame: 'board',
  deleteFrame: 'board',
  toggleFrameSkip: 'board',
  reorderFrame: 'board',
  updateFrameRect: 'board',
  updateFrameEffect: 'board',

  addAnnotationThread: 'board',
  addAnnotationSticker: 'board',
  deleteAnnotationThread: 'board',
  deleteAnnotationSticker: 'board',
  moveAnnotationThread: 'board',
  moveAnnotationSticker: 'board',
  editAnnotationThread: 'board',
  resolveAnnotationThread: 'board',
  unresolveAnnotationThread: 'board',
  readAnnotationThread: 'board',
  addThreadComment: 'board',
  deleteThreadComment: 'board',
  editThreadComment: 'board',
  readStickers: 'board',
  setThreadsAlwaysShow: 'board',
  unsetThreadsAlwaysShow: 'board',
  setStickersAlwaysShow: 'board',
  unsetStickersAlwaysShow: 'board',

  getCommentThreads: 'board',
  getCommentsOfThread: 'board',
  getThreadsByBoard: 'board',
  getThreadReadRecords: 'board',
  createThread: 'board',
  createComment: 'board',
  editCommentThread: 'board',
  deleteCommentThread: 'board',
  editCommentMessage: 'board',
  deleteComment: 'board',
  resolveThread: 'board',
  unresolveThread: 'board',
  readThread: 'board',
  moveThread: 'board',
} as const satisfies Partial<Record<OperationName, Route>>;
/**
 * Exact only because the table is checked with `satisfies`. Annotated with the
 * `Partial<Record<...>>` type instead, its keys would widen to every operation name.
 */
export type RoutedOperation = keyof typeof routes;

/**
 * The cast lets names be looked up that the table doesn't have. `listTeams`, for example, gives
 * undefined, which the dispatcher takes as a question for the service.
 */
export const routeOf = (name: OperationName): Route | undefined =>
  (routes as Partial<Record<OperationName, Route>>)[name];
