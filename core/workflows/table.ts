/*
 * Pairs the action types that start a workflow with a way of taking them and the function that
 * carries one out. An entry is still only a function of the type: it listens once it is called
 * with its own key and the saga it returns is run. Most entries let runs overlap, so two actions
 * of one type may be under way together and their workers must bear that. The waits are in
 * milliseconds and belong to one entry each. A new board and a new board from a template, asked
 * for within 500 of each other, therefore both run, while two plain new boards become one.
 */
import type { ActionOf, AppAction } from '../store/actions';
import * as accounts from './accounts';
import * as annotations from './annotations/annotations';
import * as olderThreads from './annotations/older-threads';
import * as threads from './annotations/threads';
import * as boardChanges from './boards/changes';
import * as creation from './boards/creation';
import * as deletion from './boards/deletion';
import * as filing from './boards/filing';
import * as listing from './boards/listing';
import * as frames from './canvas/frames';
import * as opening from './canvas/opening';
import * as pageLists from './canvas/page-lists';
import * as pages from './canvas/pages';
import * as folders from './folders/folder-list';
import * as folderSharing from './folders/folder-sharing';
import * as forwarding from './forwarding';
import * as boardPlaces from './live-events/board-places';
import * as folderEvents from './live-events/folders';
import * as teamBoards from './live-events/team-boards';
import * as teamMembers from './live-events/team-members';
import * as userBoards from './live-events/user-boards';
import * as sources from './sources';
import { debounced, every, throttled, type Watcher } from './watcher';

/** One type is spelled "SAGE_" on both sides. */
type WorkflowType = Extract<AppAction['type'], `SAGA_${string}` | `SAGE_${string}`>;

/**
 * Holds the table to the action types in both directions. The mapped part asks for an entry for
 * each type in `AppAction` that has one of the two prefixes, so a new action of that kind does not
 * compile until it is given a watcher here. A key that is neither such a type nor named below is
 * refused as unknown. `ActionOf<Type>` also ties the worker to its key: one that needs fields
 * which the action lacks does not fit. The table is checked with `satisfies` and not annotated, so
 * `watchers` keeps the type inferred from its entries.
 */
type Watchers = { [Type in WorkflowType]: Watcher<ActionOf<Type>> } & {
  /**
   * The action's type comes from the forwarding module here, as the worker has to unwrap the
   * action that it carries. All wrapped actions share this one type and so a single window,
   * whatever is inside them. With the wait of 500, a wrapped A at 0 is dispatched, a wrapped B at
   * 200 is dropped although it is a different action, and a wrapped C at 600 is dispatched again.
   * Something that must not get lost should not be sent this way.
   */
  SAGA_THROTTLE: Watcher<forwarding.ThrottledAction>;
  /**
   * This type has no prefix, so the mapped part passes it over. Without this line the entry in the
   * table would be refused as an unknown key, and with it the entry cannot be forgotten. Another
   * action without a prefix that is to start a workflow needs a line of its own in the same way.
   * The saga middleware hands on an action after the reducers have had it, so the worker starts
   * when the store has already dealt with the update.
   */
  UPDATE_BOARD_FIELDS: Watcher<ActionOf<'UPDATE_BOARD_FIELDS'>>;
};

/** How the actions that start a workflow are taken, and what carries them out. */
export const watchers = {
  SAGA_LOAD_BOARDS: every(listing.loadBoards),
  SAGA_LOAD_STARRED_BOARDIDS: every(listing.loadStarredBoards),
  SAGA_SORT_BOARDS: every(listing.sortBoards),

  SAGA_NEW_BOARD: debounced(500, creation.newBoard),
  SAGA_NEW_BOARD_FROM_TEMPLATE: debounced(500, creation.newBoardFromTemplate),
  // Files are sent to the service first, which may have two of them at the same moment.
  SAGA_NEW_BOARD_FROM_PDF: every(creation.newBoardFromPdf),
  SAGA_CLONE_BOARDS: every(creation.cloneBoards),

  SAGA_RENAME_BOARD: every(boardChanges.renameBoard),
  SAGA_TOGGLE_STAR_OF_BOARD: every(boardChanges.toggleStarOfBoard),
  SAGA_UPDATE_BOARD: every(boardChanges.updateBoard),
  SAGA_DELETE_BOARDS: every(deletion.deleteBoards),
  SAGA_ON_DELETE_BOARDS: every(deletion.onDeleteBoards),
  SAGA_UNDELETE_BOARDS: every(deletion.undeleteBoards),
  SAGA_ADD_BOARDS_TO_FOLDER: every(filing.addBoardsToFolder),
  SAGA_ADD_BOARDS_TO_FOLDER_BY_IDS: every(filing.addBoardsToFolderByIds),
  SAGA_MOVE_OUT_FROM_FOLDER: every(filing.moveOutFromFolder),

  SAGA_JOIN_BOARD: debounced(500, opening.joinBoard),
  SAGA_OPEN_BOARD_BY_BOARDID: debounced(500, opening.openBoardByBoardId),
  SAGA_CHANGE_ACTIVE_BOARD_WITH_CHECK: every(opening.changeActiveBoardWithCheck),
  SAGA_UPDATE_ACTIVE_BOARD: every(opening.updateActiveBoard),
  SAGA_LOAD_PAGES: every(pageLists.loadPages),
  SAGA_LOAD_LOCAL_PAGES: every(pageLists.loadLocalPages),

  SAGA_CREATE_PAGE: every(pages.createPage),
  SAGA_CLONE_PAGES: every(pages.clonePages),
  SAGA_DELETE_PAGES: every(pages.deletePages),
  SAGA_UNDELETE_PAGES: every(pages.undeletePages),
  SAGA_SET_PAGE_NAME: every(pages.setPageName),
  SAGA_SET_PAGE_LANDING_RECT: every(pages.setPageLandingRect),

  SAGA_LOAD_BOARD_FRAMES: every(frames.loadBoardFrames),
  SAGA_ADD_PAGE_FRAME: every(frames.addPageFrame),
  SAGA_DELETE_PAGE_FRAME: every(frames.deletePageFrame),
  SAGA_DELETE_FRAMES: every(frames.deleteFrames),
  SAGA_UPDATE_FRAME_RECT: every(frames.updateFrameRect),
  SAGA_REORDER_FRAME: every(frames.reorderFrame),
  SAGA_TOGGLE_FRAME_SKIP: every(frames.toggleFrameSkip),
  SAGA_TOGGLE_FRAMES_SKIP: every(frames.toggleFramesSkip),
  SAGA_SET_FRAME_EFFECT: every(frames.setFrameEffect),

  SAGA_ADD_ANNOTATION: every(annotations.addAnnotation),
  SAGA_DELETE_ANNOTATION: every(annotations.deleteAnnotation),
  SAGA_MOVE_ANNOTATION: every(annotations.moveAnnotation),
  SAGA_ANNOTATION_ALWAYS_SHOW: every(annotations.setAnnotationAlwaysShow),
  SAGA_STICKERS_READ: every(annotations.readStickers),

  SAGA_THREAD_EDIT_MESSAGE: every(threads.editMessage),
  SAGA_THREAD_SET_RESOLVED: every(threads.setResolved),
  SAGA_THREAD_READ: every(threads.readThread),
  SAGA_THREAD_ADD_COMMENT: every(threads.addComment),
  SAGA_THREAD_DELETE_COMMENT: every(threads.deleteComment),
  SAGA_THREAD_EDIT_COMMENT_MESSAGE: every(threads.editCommentMessage),

  SAGA_ADD_THREAD: every(olderThreads.addThread),
  SAGA_ADD_COMMENT: every(olderThreads.addComment),
  SAGA_DELETE_THREAD: every(olderThreads.deleteThread),
  SAGE_EDIT_THREAD_MESSAGE: every(olderThreads.editThreadMessage),
  SAGA_RESOLVE_THREAD: every(olderThreads.resolveThread),
  SAGA_DELETE_COMMENT: every(olderThreads.deleteComment),
  SAGA_EDIT_COMMENT_MESSAGE: every(olderThreads.editCommentMessage),
  SAGA_READ_THREAD: every(olderThreads.readThread),
  SAGA_MOVE_THREAD: every(olderThreads.moveThread),

  SAGA_RENAME_USER: every(accounts.renameUser),
  SAGA_UPLOAD_AVATAR_FILE: every(accounts.uploadAvatarFile),
  SAGA_LIST_TEAMS: every(accounts.listTeams),
  SAGA_LEAVE_TEAM: every(accounts.leaveTeam),

  SAGA_ADD_FOLDER: every(folders.addFolder),
  SAGA_DELETE_FOLDER: every(folders.deleteFolder),
  SAGA_LEAVE_FOLDER: every(folders.leaveFolder),
  SAGA_RENAME_FOLDER: every(folders.renameFolder),
  SAGA_TOGGLE_FOLDER_STAR: every(folders.toggleFolderStar),
  SAGA_ON_FOLDERS_DELETED: every(folders.onFoldersDeleted),
  SAGA_LIST_FOLDER_USERS: every(folderSharing.listFolderUsers),
  SAGA_SHARE_FOLDER: every(folderSharing.shareFolder),
  SAGA_SHARE_FOLDER_TO_USERS: every(folderSharing.shareFolderToUsers),
  SAGA_UPDATE_FOLDER_SHARE_TYPE: every(folderSharing.updateFolderShareType),

  SAGA_SET_NET_DRIVE_AUTH_MODAL_INFO: throttled(3000, sources.setNetDriveAuthModalInfo),
  SAGA_DISCONNECT_SOURCE: every(sources.disconnectSource),
  SAGA_UPDATE_CONNECTED_SOURCE: every(sources.updateConnectedSource),

  SAGA_ON_ADD_BOARD_TO_CHANNEL: every(boardPlaces.onAddBoardsToChannel),
  SAGA_ON_DELETE_BOARD_FROM_CHANNEL: every(boardPlaces.onDeleteBoardsFromChannel),
  SAGA_ON_ADD_BOARD_TO_FOLDER: every(boardPlaces.onAddBoardsToFolder),
  SAGA_ON_DELETE_BOARD_FROM_FOLDER: every(boardPlaces.onDeleteBoardsFromFolder),
  SAGA_ON_USER_BOARD_UPDATE: every(userBoards.onUserBoardUpdate),
  UPDATE_BOARD_FIELDS: every(userBoards.onUpdateBoardFields),
  SAGA_ON_TEAM_CREATE_BOARD: every(teamBoards.onTeamCreateBoard),
  SAGA_ON_ADD_BOARDS: every(teamBoards.onAddBoards),
  SAGA_ON_TEAM_MOVE_BOARD: every(teamBoards.onTeamMoveBoard),
  SAGA_ON_TEAM_UNDELETE_BOARD: every(teamBoards.onTeamUndeleteBoard),
  SAGA_ON_TEAM_DELETE_BOARD: every(teamBoards.onTeamDeleteBoard),
  SAGA_ON_TEAM_HARD_DELETE_BOARD: every(teamBoards.onTeamHardDeleteBoard),

  SAGA_ON_UPDATE_FOLDER: every(folderEvents.onUpdateFolder),
  SAGA_ON_SHARE_FOLDER_TO_USER: every(folderEvents.onShareFolderToUser),
  SAGA_ON_UNSHARE_FOLDER_FROM_USER: every(folderEvents.onUnshareFolderFromUser),
  SAGA_ON_TEAM_ADD_USER: every(teamMembers.onTeamAddUser),
  SAGA_ON_TEAM_REMOVE_USER: every(teamMembers.onTeamRemoveUser),
  SAGA_ON_TEAM_ASSIGN_USER_ROLE: every(teamMembers.onTeamAssignUserRole),

  SAGA_UI_SHOW_LOGIN: every(forwarding.showLogin),
  SAGA_THROTTLE: throttled(500, forwarding.dispatchWrapped),
} satisfies Watchers;
