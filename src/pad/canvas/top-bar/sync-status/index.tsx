/*
 * Chooses the sync mark of the top bar by where the active board's changes go, and draws none
 * where neither the service nor a drive receives them.
 */
import { isDriveSource, isOfflineBoard, isPlimSource, makeReader } from '#core';
import { DriveSyncStatus } from './drive-sync-status';
import { LiveSyncStatus } from './live-sync-status';

const useDestination = makeReader(({ channel: { activeBoard } }) => {
  if (isPlimSource(activeBoard.source)) return 'service';
  // Both must hold: a drive source with a board id that isn't an offline one counts as 'device'.
  const isOnDrive = isDriveSource(activeBoard.source) && isOfflineBoard(activeBoard.boardId);
  return isOnDrive ? 'drive' : 'device';
});

/** How far what the user draws has reached its destination. */
export function SyncStatusIndicator() {
  const destination = useDestination();
  if (destination === 'service') return <LiveSyncStatus />;
  return destination === 'drive' ? <DriveSyncStatus /> : null;
}
