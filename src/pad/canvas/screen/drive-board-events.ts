import { useEffect } from 'react';
import { actions, EventBus, isDriveSource, useAppDispatch } from '#core';
import { offlineEvents } from '#native/offline';
import { useActiveBoard } from '../../accessors';
import { useBusEvent } from '../../kit';

/** Stands between the open board and the drive that it is kept on. */
export function DriveBoardEvents(): null {
  const dispatch = useAppDispatch();
  const { boardId, source = 'plim' } = useActiveBoard().activeBoard;

  useBusEvent('on_drive_board_loaded', ({ needListPage, board }) => {
    if (needListPage && board.boardId === boardId) dispatch(actions.channel.sagaLoadPages(board));
  });
  useBusEvent('board_sync_state', (state) => dispatch(actions.ui.setDriveSyncState(state)));
  useBusEvent('set_loading', (isLoading) => dispatch(actions.ui.setLoading(isLoading)));

  useEffect(() => {
    if (!isDriveSource(source)) return;
    EventBus.default.emit('request_load_drive_board', { boardId, source });
  }, [boardId, source]);

  useEffect(() => {
    const subscription = offlineEvents.addListener('notifyJsBoardUpdate', (changed) =>
      EventBus.default.emit('notify_board_update', { boardId: changed.boardId, source }),
    );
    return () => subscription.remove();
  }, [source]);

  useEffect(() => {
    dispatch(actions.source.sagaUpdateConnectedSource());
  }, [dispatch]);
  return null;
}
