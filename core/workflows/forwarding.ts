import { put } from 'typed-redux-saga';
import { type Action, type ActionOf, type AppAction, actions } from '../store/actions';

/** Carries an action that may come in bursts of which only the first counts. */
export type ThrottledAction = Action<'SAGA_THROTTLE', { action: AppAction }>;

export function* dispatchWrapped({ action }: ThrottledAction) {
  yield* put(action);
}

export function* showLogin({ value }: ActionOf<'SAGA_UI_SHOW_LOGIN'>) {
  yield* put(actions.ui.showLogin(value));
}
