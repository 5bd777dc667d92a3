import createSagaMiddleware from 'redux-saga';
import type { ActionCallback, AppAction } from '../store/actions';
import { type AppStore, createAppStore } from '../store/create-app-store';
import { rootSagas } from './root-sagas';

/** A store whose workflows run, after these actions. */
export function startStore(...made: AppAction[]): AppStore {
  const sagas = createSagaMiddleware();
  const store = createAppStore(sagas);
  sagas.run(rootSagas);
  for (const action of made) store.dispatch(action);
  return store;
}

/** Starts a workflow and waits for what its caller is told. */
export const outcomeOf = <Data>(
  store: AppStore,
  start: (callback: ActionCallback<Data>) => AppAction,
): Promise<Parameters<ActionCallback<Data>>[0]> =>
  new Promise((resolve) => store.dispatch(start(resolve)));
