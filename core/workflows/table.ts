import type { ActionOf, AppAction } from '../store/actions';
import {
  clonePages,
  createPage,
  deletePages,
  setPageLandingRect,
  setPageName,
  undeletePages,
} from './pages';
import { every, throttled, type Watcher } from './taking';
import { dispatchWrapped, type ThrottledAction } from './wrapped-actions';

/** One type is spelled "SAGE_" on both sides. */
type WorkflowType = Extract<AppAction['type'], `SAGA_${string}` | `SAGE_${string}`>;

type Watchers = { [Type in WorkflowType]: Watcher<ActionOf<Type>> } & {
  [Type in ThrottledAction['type']]: Watcher<ThrottledAction>;
};

/** How the actions that start a workflow are taken, and what carries them out. */
export const watchers = {
  SAGA_CREATE_PAGE: every(createPage),
  SAGA_CLONE_PAGES: every(clonePages),
  SAGA_DELETE_PAGES: every(deletePages),
  SAGA_UNDELETE_PAGES: every(undeletePages),
  SAGA_SET_PAGE_NAME: every(setPageName),
  SAGA_SET_PAGE_LANDING_RECT: every(setPageLandingRect),

  SAGA_THROTTLE: throttled(500, dispatchWrapped),
} satisfies Partial<Watchers>;
