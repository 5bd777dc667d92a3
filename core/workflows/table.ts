import type { ActionOf, AppAction } from '../store/actions';
import * as accounts from './accounts';
import * as threads from './annotations/threads';
import * as frames from './canvas/frames';
import * as pages from './canvas/pages';
import { every, throttled, type Watcher } from './taking';
import { dispatchWrapped, type ThrottledAction } from './wrapped-actions';

/** One type is spelled "SAGE_" on both sides. */
type WorkflowType = Extract<AppAction['type'], `SAGA_${string}` | `SAGE_${string}`>;

type Watchers = { [Type in WorkflowType]: Watcher<ActionOf<Type>> } & {
  [Type in ThrottledAction['type']]: Watcher<ThrottledAction>;
};

/** How the actions that start a workflow are taken, and what carries them out. */
export const watchers = {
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

  SAGA_THREAD_EDIT_MESSAGE: every(threads.editMessage),
  SAGA_THREAD_SET_RESOLVED: every(threads.setResolved),
  SAGA_THREAD_READ: every(threads.readThread),
  SAGA_THREAD_ADD_COMMENT: every(threads.addComment),
  SAGA_THREAD_DELETE_COMMENT: every(threads.deleteComment),
  SAGA_THREAD_EDIT_COMMENT_MESSAGE: every(threads.editCommentMessage),

  SAGA_RENAME_USER: every(accounts.renameUser),
  SAGA_UPLOAD_AVATAR_FILE: every(accounts.uploadAvatarFile),
  SAGA_LIST_TEAMS: every(accounts.listTeams),
  SAGA_LEAVE_TEAM: every(accounts.leaveTeam),

  SAGA_THROTTLE: throttled(500, dispatchWrapped),
} satisfies Partial<Watchers>;
