import type { Middleware } from 'redux';
import createSagaMiddleware from 'redux-saga';
import { vi } from 'vitest';
import type { RunningService } from '../../service';
import type { SocketState } from '../live/session/socket-state';
import type { UserProfile } from '../model/people/user-profile';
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
  const { unsentFields } = await import('../store/contested-fields');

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
  // Before the update handler, as the interfaces do.
  store.subscribe(() => {
    if (!store.getState().auth.result) updateHandler.isOn = false;
  });
  updateHandler.setup({ store, isOn: false });

  guestSocketHandler.canvasVersion = '2.1.0';
  let user: UserProfile;
  const enter = async (email: string) => {
    const { result, teams } = await signIn(getApi(), service, email);
    user = result.user;
    store.dispatch(actions.auth.setAuthDone(result));
    store.dispatch(actions.team.setTeams(teams));
    updateHandler.isOn = true;
    await new Promise<void>((resolve, reject) => {
      const onStateChanged = ({ welcomed, stage }: SocketState) => {
        if (!welcomed && stage !== 'STOPPED') return;
        guestSocketHandler.removeListener('state_changed', onStateChanged);
        if (welcomed) resolve();
        else reject(new Error(`${email} is not connected.`));
      };
      guestSocketHandler.on('state_changed', onStateChanged);
      guestSocketHandler.connect();
    });
  };
  await enter(email);

  return {
    actions,
    /** They know the identifiers that this client has given. */
    annotations,
    api: getApi(),
    store,
    dispatch: store.dispatch,
    /** What went through the store, in this order. */
    dispatched,
    session: guestSocketHandler,
    get user() {
      return user;
    },
    get state() {
      return store.getState();
    },
    /** Another user takes over, or the same one comes back. */
    async changeUser(email: string) {
      store.dispatch(actions.auth.setAuthIdle());
      guestSocketHandler.disconnect();
      await enter(email);
    },
    /** As the canvas does every now and then. */
    sendUnsent() {
      const { boardId, backgroundColor, backgroundGrid } = store.getState().channel.activeBoard;
      const look = unsentFields(boardId, { backgroundColor, backgroundGrid });
      if (Object.keys(look).length > 0) {
        store.dispatch(actions.channel.sagaUpdateBoard(boardId, look));
      }
    },
    stop() {
      updateHandler.isOn = false;
      guestSocketHandler.disconnect();
    },
  };
}

export type Client = Awaited<ReturnType<typeof startClient>>;
