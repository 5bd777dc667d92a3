import type { ActionOf, AppAction } from '../store/actions';
import * as accounts from './accounts';
import * as annotations from './annotations/annotations';
import * as olderThreads from './annotations/older-threads';
import * as threads from './annotations/threads';
import * as frames from './canvas/frames';
import * as pageLists from './canvas/page-lists';
import * as pages from './canvas/pages';
import * as forwarding from './forwarding';
import * as opening from './opening';
import { debounced, every, throttled, type Watcher } from './taking';

/** One type is spelled "SAGE_" on both sides. */
type WorkflowType = Extract<AppAction['type'], `SAGA_${string}` | `SAGE_${string}`>;

type Watchers = { [Type in WorkflowType]: Watcher<ActionOf<Type>> } & {
  SAGA_THROTTLE: Watcher<forwarding.ThrottledAction>;
};

/** How the actions that start a workflow are taken, and what carries them out. */
export const watchers = {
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

  SAGA_UI_SHOW_LOGIN: every(forwarding.showLogin),
  SAGA_THROTTLE: throttled(500, forwarding.dispatchWrapped),
} satisfies Partial<Watchers>;
