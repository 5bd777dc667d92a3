import { useEffect } from 'react';
import {
  AsyncStates,
  actions,
  EventBus,
  Log,
  makePerformer,
  NetStatuses,
  setApiMode,
  useActiveBoardSource,
  useAppDispatch,
} from '#core';
import { offlineModule } from '#native/offline';
import { useNetStatus, useRecoverHandler } from '../accessors';
import { dataController } from '../data/data-center';
import { watchNetwork } from './network-check';

/** Keeps the net status of the state. */
export function useNetConnectionWatcher(): void {
  const dispatch = useAppDispatch();
  useEffect(() => watchNetwork((status) => dispatch(actions.ui.setNetStatus(status))), [dispatch]);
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
