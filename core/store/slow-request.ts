import { delay, fork } from 'typed-redux-saga';
import { EventBus, EventNames } from '../base/events/event-bus';

const PATIENCE = 3000;

/**
 * Starts a task that tells the user when a request takes long. The workflow cancels it as soon as
 * the request has ended: `const notice = yield* forkOnSlowRequest(); ... yield* cancel(notice);`
 */
export const forkOnSlowRequest = () =>
  fork(function* () {
    yield* delay(PATIENCE);
    EventBus.default.emit(EventNames.TOAST_SHOW_SLOW_REQUEST);
  });
