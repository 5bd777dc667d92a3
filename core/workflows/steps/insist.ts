import { delay, race, type SagaGenerator, take } from 'typed-redux-saga';
import { isRefusal } from '../../base/errors';
import { Log } from '../../base/logging/log';
import type { Action } from '../../store/actions';
import type { AppState } from '../../store/state';
import { readState } from './state';

const FIRST_PAUSE = 1000;
const LONGEST_PAUSE = 30_000;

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
  const isAlike = (other: Asking) =>
    other.type === action?.type && other.isCatchUp === action.isCatchUp;
  for (let pause = FIRST_PAUSE; ; pause = Math.min(2 * pause, LONGEST_PAUSE)) {
    try {
      return yield* ask();
    } catch (error) {
      if (isRefusal(error)) throw error;
      Log.info(`What was asked for is asked again in ${pause} ms: `, error);
    }
    const { newer } = yield* race({ over: delay(pause), newer: take(isAlike) });
    if (newer || !isWanted(yield* readState())) return undefined;
  }
}
