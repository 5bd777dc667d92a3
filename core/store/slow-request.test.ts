/*
 * Checks on a fake clock that a request is announced as slow once it outlasts the patience of 3000
 * ms, and not if it ends 1 ms earlier.
 */
import { runSaga } from 'redux-saga';
import { cancel, delay } from 'typed-redux-saga';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { EventBus, EventNames } from '../base/events/event-bus';
import { forkOnSlowRequest } from './slow-request';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test.each([
  [2999, 0],
  [9000, 1],
])('a request of %i ms is announced %i times', async (duration, times) => {
  const announced = vi.fn();
  EventBus.default.addListener(EventNames.TOAST_SHOW_SLOW_REQUEST, announced);
  const work = runSaga({}, function* () {
    const notice = yield* forkOnSlowRequest();
    yield* delay(duration);
    yield* cancel(notice);
  });
  // The clock must move before the saga is awaited, or its delay would never end.
  await vi.advanceTimersByTimeAsync(20_000);
  await work.toPromise();
  expect(announced).toHaveBeenCalledTimes(times);
  EventBus.default.removeListener(EventNames.TOAST_SHOW_SLOW_REQUEST, announced);
});
