import type { Middleware } from 'redux';
import createSagaMiddleware from 'redux-saga';
import { vi } from 'vitest';
import type { RunningService } from '../../service';
import { configOf, signIn } from './service-client';

/**
 * A whole client without an interface: a store, the live session, and all single instances of the
 * core for itself. Fetch and sockets of the platform must be there; see `cookieFetch`, `WebSocket`.
 */
export async function startClient(
  service: RunningService,
  email: string,
  { device = 'pad', hasWorkflows = false } = {},
) {
  vi.resetModules();
  const { getApi, setServerConfig } = await import('../api/current-api');
  const { actions } = await import('../store/actions');
  const { createAppStore } = await import('../store/create-app-store');
  const { asyncStateManager } = await import('../store/optimistic-updates');
  const { guestSocketHandler, updateHandler } = await import('../live');
  const annotations = await import('../model/annotations');

  setServerConfig(configOf(service), { userAgent: `plim/${device} (${email})` });

  const dispatched: { type: string }[] = [];
  const record: Middleware = () => (next) => (action) => {
    const result = next(action);
    dispatched.push(action as { type: string });
    return result;
  };
  const sagas = createSagaMiddleware();
  const store = createAppStore(record, sagas);
  if (hasWorkflows) sagas.run((await import('../workflows')).rootSagas);
  asyncStateManager.init(store);
  updateHandler.setup({ store, isOn: false });

  const { result, teams } = await signIn(getApi(), service, email);
  store.dispatch(actions.auth.setAuthDone(result));
  store.dispatch(actions.team.setTeams(teams));

  guestSocketHandler.canvasVersion = '2.1.0';
  updateHandler.isOn = true;
  await new Promise<void>((resolve, reject) => {
    guestSocketHandler.on('state_changed', ({ welcomed, stage }) => {
      if (welcomed) resolve();
      else if (stage === 'STOPPED') reject(new Error(`${email} is not connected.`));
    });
    guestSocketHandler.connect();
  });

  return {
    actions,
    /** They know the identifiers that this client has given. */
    annotations,
    api: getApi(),
    dispatch: store.dispatch,
    /** What went through the store, in this order. */
    dispatched,
    session: guestSocketHandler,
    user: result.user,
    get state() {
      return store.getState();
    },
    stop() {
      updateHandler.isOn = false;
      guestSocketHandler.disconnect();
    },
  };
}

export type Client = Awaited<ReturnType<typeof startClient>>;
