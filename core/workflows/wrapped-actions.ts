import { put } from 'typed-redux-saga';
import type { Action, AppAction } from '../store/actions';

/** Carries an action that may come in bursts of which only the first counts. */
export type ThrottledAction = Action<'SAGA_THROTTLE', { action: AppAction }>;

export function* dispatchWrapped({ action }: ThrottledAction) {
  yield* put(action);
}
