import type { Middleware } from 'redux';
import { endSignIn } from '../api/current-api';
import { forgetQuestions, forgetTurns } from '../base/async';
import { EventBus, EventNames } from '../base/events/event-bus';
import { netDriveCache } from '../model/drives/net-drive-cache';
import { auth } from './actions/auth';
import { asyncStateManager } from './optimistic-updates';

/**
 * What was begun for the user who signs out must not reach the next one. It ends before anybody learns
 * of the new state, and so before anything can begin for whoever comes.
 */
export const endWithSignIn: Middleware = () => (next) => (action) => {
  if ((action as { type?: string }).type === 'SET_AUTH_IDLE') {
    EventBus.default.emit(EventNames.SIGN_IN_ENDED);
    endSignIn();
    forgetTurns();
    forgetQuestions();
    asyncStateManager.forget();
    netDriveCache.clear();
    // Each drive names the account there.
    next(auth.setConnectedApps([]));
  }
  return next(action);
};
