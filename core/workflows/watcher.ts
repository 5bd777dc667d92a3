import {
  call,
  cancelled,
  delay,
  fork,
  race,
  type SagaGenerator,
  take,
  takeEvery,
} from 'typed-redux-saga';
import { Log } from '../base/logging/log';
import type { Action } from '../store/actions';
import type { AppState } from '../store/state';
import { readState } from './steps/state';
import { tidily } from './steps/tidily';

/** Carries out one action from beginning to end. */
export interface Worker<Taken extends Action> {
  /** An action that was held back comes with the state in which it was made. */
  (action: Taken, asked?: AppState): SagaGenerator<void>;
  /** Tells the caller that the action will not be carried out. */
  cancel?(action: Taken): void;
}

/** Takes the actions of one type for as long as somebody is signed in. */
export type Watcher<Taken extends Action> = (type: Taken['type']) => SagaGenerator<unknown>;

/** Each action starts a run at once, however many are under way. */
export const every =
  <Taken extends Action>(worker: Worker<Taken>): Watcher<Taken> =>
  (type) =>
    takeEvery(type, contained(worker));

/** Only the last action of a burst runs, once nothing has followed it for this many milliseconds. */
export const debounced =
  <Taken extends Action>(wait: number, worker: Worker<Taken>): Watcher<Taken> =>
  (type) =>
    fork(function* () {
      while (true) {
        const { held, asked } = yield* tidily(() => lastOfBurst(type, wait, worker));
        yield* fork(contained(worker), held, asked);
      }
    });

function* lastOfBurst<Taken extends Action>(
  type: Taken['type'],
  wait: number,
  worker: Worker<Taken>,
) {
  let held = yield* take<Taken>(type);
  try {
    while (true) {
      const asked = yield* readState();
      const { newer } = yield* race({ over: delay(wait), newer: take<Taken>(type) });
      if (!newer) return { held, asked };
      held = newer;
    }
  } finally {
    if (yield* cancelled()) worker.cancel?.(held);
  }
}

/** Only the first action of a burst runs; the others are dropped for this many milliseconds. */
export const throttled =
  <Taken extends Action>(wait: number, worker: Worker<Taken>): Watcher<Taken> =>
  (type) =>
    plimThrottle(wait, type, (action: Taken) => worker(action));

/** The worker receives the extra arguments, then the action. */
export const plimThrottle = <Taken extends Action, Extra extends unknown[]>(
  wait: number,
  type: Taken['type'],
  worker: (...args: [...Extra, Taken]) => SagaGenerator<void>,
  ...extra: Extra
) =>
  fork(function* () {
    while (true) {
      const action = yield* take<Taken>(type);
      yield* fork(contained(worker), ...extra, action);
      yield* delay(wait);
    }
  });

/** An error that escapes a worker would otherwise end all watchers. */
const contained = <Args extends unknown[]>(worker: (...args: Args) => SagaGenerator<void>) =>
  function* (...args: Args): SagaGenerator<void> {
    try {
      yield* call(worker, ...args);
    } catch (error) {
      Log.error('A workflow broke off: ', error);
    }
  };
