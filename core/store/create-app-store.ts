import {
  applyMiddleware,
  type Dispatch,
  legacy_createStore,
  type Middleware,
  type Store,
} from 'redux';
import type { AppAction } from './actions';
import { endWithSignIn } from './end-with-sign-in';
import { type AppState, rootReducer } from './state';

type RunFunction = <Result>(work: (dispatch: Dispatch) => Result) => Result;

/** Besides actions it takes functions, which it calls with its dispatch. */
export type AppStore = Store<AppState, AppAction> & { dispatch: RunFunction };

const functionActions: Middleware<RunFunction> =
  ({ dispatch }) =>
  (next) =>
  (action) =>
    typeof action === 'function' ? action(dispatch) : next(action);

/** A store for one of the interfaces; the middleware given runs its workflows. */
export function createAppStore(...middleware: Middleware[]): AppStore {
  return legacy_createStore(
    rootReducer,
    applyMiddleware(functionActions, endWithSignIn, ...middleware),
  );
}
