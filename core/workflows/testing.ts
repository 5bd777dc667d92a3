import createSagaMiddleware from 'redux-saga';
import type { RunningService } from '../../service';
import { getApi, setServerConfig } from '../api/current-api';
import type { AppAction } from '../store/actions';
import { type AppStore, createAppStore } from '../store/create-app-store';
import { configOf, signIn } from '../testing/service-client';
import { rootSagas } from './root-sagas';

/** A store whose workflows run, after these actions. */
export function startStore(...made: AppAction[]): AppStore {
  const sagas = createSagaMiddleware();
  const store = createAppStore(sagas);
  sagas.run(rootSagas);
  for (const action of made) store.dispatch(action);
  return store;
}

/** Makes the action that starts a workflow; the callback suits all of them. */
export type Start = (callback: (result: unknown) => void) => AppAction;

interface Outcome<Data> {
  errMsg: 'success' | 'failed';
  data?: Data;
  errData?: unknown;
}

/** Starts a workflow and waits for what its caller is told. */
export const outcomeOf = <Data>(store: AppStore, start: Start): Promise<Outcome<Data>> =>
  new Promise((resolve) => store.dispatch(start((result) => resolve(result as Outcome<Data>))));

/** Signs in for all stores of the test; platform fetch must keep cookies, see `cookieFetch`. */
export async function signInStores(service: RunningService, email: string) {
  setServerConfig(configOf(service));
  const { result, teams } = await signIn(getApi(), service, email);
  getApi().setState({ personalTeamId: teams[0]?.teamId });
  return result;
}
