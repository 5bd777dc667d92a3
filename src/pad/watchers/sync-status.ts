import { actions, SyncStatuses, useAppDispatch } from '#core';
import { canvasEvents } from '#native/canvas/events';
import { useNativeEvent } from '../kit';

const syncStatusOf = (egress: string) => {
  if (egress === 'kDelayed') return SyncStatuses.Delayed;
  return egress === 'kDisconnected' ? SyncStatuses.Disconnected : SyncStatuses.Normal;
};

/** The canvas engine tells only of changes, and may be connected before any canvas is drawn. */
export function useSyncStatusWatcher(): void {
  const dispatch = useAppDispatch();
  useNativeEvent(canvasEvents, 'appStateChanged', ({ key, value }) => {
    if (key === 'event_egress_state') dispatch(actions.ui.setSyncStatus(syncStatusOf(value)));
  });
}
