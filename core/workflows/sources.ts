/*
 * Disconnects drives and keeps the list of connected ones in step with the service. A
 * disconnection changes the store first and then takes its turn in a queue named after the drive.
 * Connecting anew and fetching the list wait in the same queue, and disconnections dispatched
 * during a fetch are taken out of its reply.
 */
import { call, put, type SagaGenerator } from 'typed-redux-saga';
import { getApi, removeLocalOrDriveApi } from '../api/current-api';
import { inTurn } from '../base/async';
import { EventBus, EventNames } from '../base/events/event-bus';
import { type BoardSource, isDriveSource, Sources } from '../model/boards/sources';
import { netDriveCache } from '../model/drives/net-drive-cache';
import { type ActionOf, actions, type ConnectedApp } from '../store/actions';
import { removeItems } from '../store/lists';
import { callInTurn } from './steps/in-turn';
import { readState } from './steps/state';
import { withNews } from './steps/with-news';
import { workflow } from './workflow';

export function* setNetDriveAuthModalInfo({
  visible,
  provider,
  oAuthUrl,
  callback,
}: ActionOf<'SAGA_SET_NET_DRIVE_AUTH_MODAL_INFO'>): SagaGenerator<void> {
  yield* put(actions.ui.setNetDriveAuthModalInfo(visible, provider, oAuthUrl, callback));
}

/** Whoever connects the drive anew waits until the service has forgotten the former consent. */
export const whenDisconnected = (source: BoardSource): Promise<void> =>
  inTurn(consentOf(source), async () => {});

/**
 * The disconnection and those who wait for it must use the same key, or the waiting would end at
 * once.
 */
const consentOf = (source: BoardSource) => `consent to ${source}`;

/** What shows the drive goes at once; if the service refuses, only its place in the list comes back. */
export const disconnectSource = workflow<'SAGA_DISCONNECT_SOURCE'>({
  *steps({ source: name }, answer) {
    // Read before anything changes, as the former list is needed to put the drive back in its
    // place.
    const { source, channel, auth } = yield* readState();
    if (source.source === name) yield* put(actions.source.setSource(Sources.LOCAL));
    if (channel.activeBoard.source === name) yield* put(actions.ui.setHomeVisible(true));
    const isDrive = (app: ConnectedApp) => app.name === name;
    yield* put(actions.auth.setConnectedApps(removeItems(auth.connectedApps, isDrive)));
    if (isDriveSource(name)) netDriveCache.delete(name);

    try {
      yield* callInTurn(consentOf(name), () => getApi().disconnectApp({ name }));
    } catch (error) {
      const place = auth.connectedApps.findIndex(isDrive);
      const drive = auth.connectedApps[place];
      // Read again, since other drives may have come or gone meanwhile. With google and box both
      // removed and only google refused, place 0 of the empty list gives google alone; a place
      // beyond the end appends.
      const { connectedApps } = (yield* readState()).auth;
      // Nothing is added if the drive wasn't listed at the start, where the place is -1 and
      // `drive` undefined, or if it is listed again already.
      if (drive && !connectedApps.some(isDrive)) {
        yield* put(actions.auth.setConnectedApps(connectedApps.toSpliced(place, 0, drive)));
      }
      throw error;
    }
    // Waits for the acceptance, so a refused disconnection leaves the API of the drive in place.
    if (isDriveSource(name)) removeLocalOrDriveApi(name);
    answer(undefined);
    EventBus.default.emit(EventNames.DISCONNECT_SOURCE, name);
  },
  errorAs: 'data',
});

/** Until then the service would still list what is being disconnected. */
async function listApps(): Promise<ConnectedApp[]> {
  // Where nothing is under way the turn is empty, so only pending disconnections hold up the
  // request.
  await Promise.all(Object.values(Sources).map(whenDisconnected));
  return getApi().listConnectedApps();
}

export const updateConnectedSource = workflow<'SAGA_UPDATE_CONNECTED_SOURCE'>({
  *steps() {
    // Disconnections count as news from the start of the wait in `listApps`, not just from the
    // request itself. If google is disconnected meanwhile, a reply of google and box is stored as
    // box alone.
    const { reply: apps, news } = yield* withNews(
      call(listApps),
      ['SAGA_DISCONNECT_SOURCE'],
      () => true,
    );
    const isDisconnected = ({ name }: ConnectedApp) => news.some(({ source }) => source === name);
    yield* put(actions.auth.setConnectedApps(removeItems(apps, isDisconnected)));
  },
  log: (error) => `Failed in handlerUpdateConnectedSource: ${error}`,
  repeatsUntilAnswered: true,
});
