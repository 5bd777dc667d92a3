import { call, race, type SagaGenerator, take } from 'typed-redux-saga';
import { anotherTry } from '../../base/async/another-try';
import { isRefusal } from '../../base/errors';
import { Log } from '../../base/logging/log';
import type { Action } from '../../store/actions';
import type { AppState } from '../../store/state';
import { readState } from './state';

interface Asking extends Action {
  isCatchUp?: boolean;
}

/**
 * Asks again until the service answers. Nothing comes back once the answer is no longer wanted, or
 * another action like the one given asks the same.
 */
export function* insist<Reply>(
  ask: () => SagaGenerator<Reply>,
  isWanted: (state: AppState) => boolean,
  action?: Asking,
): SagaGenerator<Reply | undefined> {
  try {
    return yield* ask();
  } catch (error) {
    return yield* askAgain(error, ask, isWanted, action);
  }
}

/** The same for what has failed once already. */
export function* askAgain<Reply>(
  firstError: unknown,
  ask: () => SagaGenerator<Reply>,
  isWanted: (state: AppState) => boolean,
  action?: Asking,
): SagaGenerator<Reply | undefined> {
  const isAlike = (other: Asking) =>
    other.type === action?.type && other.isCatchUp === action.isCatchUp;
  let error = firstError;
  for (let failures = 1; ; failures += 1) {
    if (isRefusal(error)) throw error;
    Log.info('What was asked for is asked again: ', error);
    const { newer } = yield* race({ due: call(anotherTry, failures), newer: take(isAlike) });
    if (newer || !isWanted(yield* readState())) return undefined;
    try {
      return yield* ask();
    } catch (newError) {
      error = newError;
    }
  }
}
