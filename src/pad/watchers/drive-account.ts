import { actions, useAppDispatch } from '#core';
import { useUpdateSourceHandler } from '../boards/sources/update-source';
import { useSource } from '../boards/sources/use-sources';
import { useBusEvent } from '../kit';

/** When another account of a drive is connected, its boards take the place of those that are listed. */
export function useDriveAccountWatcher(): void {
  const dispatch = useAppDispatch();
  const { source } = useSource();
  const { updateSourceHandler } = useUpdateSourceHandler();
  useBusEvent('drive_boards_outdated', (outdated) => {
    dispatch(actions.source.sagaUpdateConnectedSource());
    if (outdated === source) void updateSourceHandler(source);
  });
}
