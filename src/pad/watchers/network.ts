import { useEffect, useRef } from 'react';
import {
  AsyncStates,
  actions,
  EventBus,
  EventNames,
  Log,
  makePerformer,
  NetStatuses,
  onlyNewest,
  type Performing,
  setApiMode,
  useActiveBoardSource,
  useShallowEqualSelector,
} from '#core';
import { offlineModule } from '#native/offline';
import { useIsOnline, useNetStatus, useRecoverHandler } from '../accessors';
import { dataController } from '../data/data-center';
import { T } from '../i18n';
import { showToast, useBusEvent } from '../kit';
import { type NetworkWatch, watchNetwork } from './network-check';
import { reviveSession } from './revival';

/**
 * A session that has run out while the network was away is renewed first: what is asked as soon as the service
 * counts as reached would end the sign-in.
 */
const useTellStatus = makePerformer(
  async (
    { dispatch, getState }: Performing,
    status: NetStatuses,
    recover: () => Promise<void>,
    isNewest: () => boolean,
  ): Promise<void> => {
    const isBack = status === NetStatuses.Valid && getState().ui.netStatus !== status;
    if (isBack) await recover();
    if (isNewest()) dispatch(actions.ui.setNetStatus(status));
  },
);

/** Keeps the net status of the state, and looks for a service that the live session has given up on. */
export function useNetConnectionWatcher(): void {
  const recover = useRecoverHandler();
  const tellStatus = useTellStatus();
  const network = useRef<NetworkWatch>(undefined);
  useEffect(() => {
    const note = onlyNewest();
    const watch = watchNetwork((status) => void tellStatus(status, recover, note()));
    network.current = watch;
    return watch.stop;
  }, [tellStatus, recover]);

  const isSignedIn = useShallowEqualSelector(({ auth }) => auth.asyncState === AsyncStates.DONE);
  const canRevive = useIsOnline() && isSignedIn;
  useEffect(() => {
    if (!canRevive) return;
    return reviveSession(async () => {
      await network.current?.check();
      await recover();
    });
  }, [canRevive, recover]);
}

const useTellDevice = makePerformer(
  async ({ getState }, netStatus: NetStatuses, recover: () => void): Promise<void> => {
    try {
      await offlineModule.setNetStatus(netStatus);
    } catch (error) {
      Log.errorNR('The net status did not reach the device database:', error);
      return;
    }
    // It may have changed again on the way.
    const { ui, auth } = getState();
    if (ui.netStatus !== NetStatuses.Valid) return;
    setApiMode('normal');
    EventBus.default.emit('network_returned');
    if (auth.asyncState === AsyncStates.DONE) recover();
  },
);

/** Lets the device's boards know of the net status and of the open board's source. */
export function useOfflineStateWatcher(): void {
  const { netStatus } = useNetStatus();
  const source = useActiveBoardSource();
  const recover = useRecoverHandler();
  const tellDevice = useTellDevice();

  useEffect(() => {
    tellDevice(netStatus, recover);
  }, [netStatus, recover, tellDevice]);
  useEffect(() => dataController.onBoardSourceChanged(source), [source]);
}

/** Otherwise users would think that their tap was lost, and ask for the same again. */
export function useSlowRequestWatcher(): void {
  useBusEvent(EventNames.TOAST_SHOW_SLOW_REQUEST, () => showToast(T('toast-slow-request')));
}
