import { useEffect, useRef } from 'react';
import {
  AsyncStates,
  actions,
  type BoardSource,
  type DriveSyncState,
  EventBus,
  isDriveSource,
  makePerformer,
  useAppDispatch,
  useIsHomeVisible,
} from '#core';
import { offlineEvents } from '#native/offline';
import { useActiveBoard } from '../../accessors';
import { T } from '../../i18n';
import { showToast, useBusEvent, useNativeEvent } from '../../kit';

/** The drive has answered: pages that are not there now won't come. */
const useEndWaiting = makePerformer(({ dispatch, getState }) => {
  if (getState().quill.pagesState === AsyncStates.PENDING) dispatch(actions.quill.setQuillIdle());
});

/** Stands between the open board and the drive that it is kept on. */
export function DriveBoardEvents(): null {
  const dispatch = useAppDispatch();
  const endWaiting = useEndWaiting();
  const { boardId, source = 'plim' } = useActiveBoard().activeBoard;
  const isCovered = useIsHomeVisible();

  useBusEvent('on_drive_board_loaded', ({ needListPage, board }) => {
    if (board.boardId !== boardId) return;
    if (needListPage) dispatch(actions.channel.sagaLoadPages(board, endWaiting));
    else endWaiting();
    // Only the board's file tells how it is bounded.
    const { restrictedType, restrictedWidth, restrictedHeight } = board;
    const bounds = { restrictedType, restrictedWidth, restrictedHeight };
    if (restrictedType) dispatch(actions.channel.updateBoardFields(boardId, bounds));
  });
  useBusEvent('on_drive_board_failed', (asked) => {
    if (asked.boardId !== boardId) return;
    endWaiting();
    // The home may list another place by now.
    if (!isCovered) showToast(T('toast-drive-board-failed'));
  });
  useBusEvent('drive_board_parted', (parted) => {
    if (parted.boardId === boardId) dispatch(actions.channel.setActiveBoard(parted.board));
    showToast(T('toast-drive-board-parted'));
  });
  // Whoever has drawn there may have gone home meanwhile.
  useBusEvent('drive_board_listed', () =>
    dispatch(actions.channel.sagaLoadBoards(undefined, true)),
  );

  const states = useRef(new Map<string, DriveSyncState>());
  useBusEvent('board_sync_state', (state, changedId) => {
    states.current.set(changedId, state);
    if (changedId === boardId) dispatch(actions.ui.setDriveSyncState(state));
  });
  // A board that was saved long ago has no news.
  useEffect(() => {
    const state = states.current.get(boardId) ?? 'done';
    dispatch(actions.ui.setDriveSyncState(state === 'done' ? 'idle' : state));
  }, [boardId, dispatch]);

  useBusEvent('set_loading', (isLoading) => dispatch(actions.ui.setLoading(isLoading)));

  // While the home lay over the board, somebody may have drawn on it elsewhere.
  useEffect(() => {
    if (isCovered || !isDriveSource(source)) return;
    EventBus.default.emit('request_load_drive_board', { boardId, source });
  }, [boardId, source, isCovered]);

  // A board's last changes are told when another one may be open already.
  const sources = useRef(new Map<string, BoardSource>());
  useEffect(() => void sources.current.set(boardId, source), [boardId, source]);
  useNativeEvent(offlineEvents, 'notifyJsBoardUpdate', (changed) => {
    const openedFrom = sources.current.get(changed.boardId) ?? source;
    EventBus.default.emit('notify_board_update', { boardId: changed.boardId, source: openedFrom });
  });

  useEffect(() => {
    dispatch(actions.source.sagaUpdateConnectedSource());
  }, [dispatch]);
  return null;
}
