import { actions, EventNames, useAppDispatch } from '#core';
import { useUpdateSourceHandler } from '../boards/sources/update-source';
import { useSource } from '../boards/sources/use-sources';
import { useBusEvent } from '../kit';

/**
 * When another account of a drive is connected, its boards take the place of those that are listed. When one is
 * disconnected, another drive may be the default from then on.
 */
export function useDriveAccountWatcher(): void {
  const dispatch = useAppDispatch();
  const { source } = useSource();
  const { updateSourceHandler } = useUpdateSourceHandler();
  const listDrives = () => void dispatch(actions.source.sagaUpdateConnectedSource());
  useBusEvent(EventNames.DISCONNECT_SOURCE, listDrives);
  useBusEvent('drive_boards_outdated', (outdated) => {
    listDrives();
    if (outdated === source) void updateSourceHandler(source);
  });
}
