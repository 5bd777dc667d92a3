import { call, put, type SagaGenerator } from 'typed-redux-saga';
import { getApi } from '../api/current-api';
import { EventBus, EventNames } from '../base/events/event-bus';
import { isDriveSource, Sources } from '../model/boards/sources';
import { netDriveCache } from '../model/drives/net-drive-cache';
import { type ActionOf, actions } from '../store/actions';
import { removeItems } from '../store/lists';
import { readState } from './steps/state';
import { workflow } from './workflow';

export function* setNetDriveAuthModalInfo({
  visible,
  provider,
  oAuthUrl,
  callback,
}: ActionOf<'SAGA_SET_NET_DRIVE_AUTH_MODAL_INFO'>): SagaGenerator<void> {
  yield* put(actions.ui.setNetDriveAuthModalInfo(visible, provider, oAuthUrl, callback));
}

/** What shows the drive goes at once; only the list of drives comes back if the service refuses. */
export const disconnectSource = workflow<'SAGA_DISCONNECT_SOURCE'>({
  *steps({ source: name }, answer) {
    const { source, channel, auth } = yield* readState();
    if (source.source === name) yield* put(actions.source.setSource(Sources.LOCAL));
    if (channel.activeBoard.source === name) yield* put(actions.ui.setHomeVisible(true));
    const others = removeItems(auth.connectedApps, (app) => app.name === name);
    yield* put(actions.auth.setConnectedApps(others));
    if (isDriveSource(name)) netDriveCache.delete(name);

    try {
      yield* call(getApi().disconnectApp, { name });
    } catch (error) {
      yield* put(actions.auth.setConnectedApps(auth.connectedApps));
      throw error;
    }
    answer(undefined);
    EventBus.default.emit(EventNames.DISCONNECT_SOURCE, name);
  },
  errorAs: 'data',
});

export const updateConnectedSource = workflow<'SAGA_UPDATE_CONNECTED_SOURCE'>({
  *steps() {
    const apps = yield* call(getApi().listConnectedApps);
    yield* put(actions.auth.setConnectedApps(apps));
  },
  log: (error) => `Failed in handlerUpdateConnectedSource: ${error}`,
});
