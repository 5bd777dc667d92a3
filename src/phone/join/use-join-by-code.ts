import {
  type ActionFailure,
  ApiError,
  actions,
  type BoardInfo,
  BoardPermissions,
  EventBus,
  IdleBoard,
  isLostSignIn,
  Log,
  makePerformer,
  useAppDispatch,
  useGetBoardPermission,
} from '#core';
import { PhoneEventNames } from '../accessors';
import { showSharedBoard } from '../boards/show-shared-board';
import { T } from '../i18n';
import { showToast, useOnlyNewest } from '../kit';
import { router } from '../router';

export const CODE_LENGTH = 10;

/** Milliseconds that a board gets to become the active one before its canvas shows. */
const PAUSE = 500;

interface Outcomes {
  onInvalid: (code: string) => void;
  /** There is such a board, but not for this user. */
  onRefused: (code: string) => void;
}

/** Else others would see the user on a board that stays closed. */
const useLeaveBoard = makePerformer(({ dispatch, getState }, { boardId }: BoardInfo) => {
  const { activeBoard } = getState().channel;
  if (activeBoard.boardId === boardId) dispatch(actions.channel.setActiveBoard(IdleBoard));
});

/** The function that opens the board of a join code. */
export function useJoinByCode({ onInvalid, onRefused }: Outcomes): (code: string) => void {
  const dispatch = useAppDispatch();
  const getPermission = useGetBoardPermission();
  const noteQuestion = useOnlyNewest();

  const leave = useLeaveBoard();
  const show = (board: BoardInfo, code: string) => {
    const isRefused = !board.isOwner && getPermission(board) === BoardPermissions.NONE;
    if (board.boardId && isRefused) {
      leave(board);
      showToast(T('HomePage', { id: 'OpenBoardNoPermission' }));
      onRefused(code);
      return;
    }
    setTimeout(() => {
      if (!router.isOpen('JoinBoardPage')) {
        leave(board);
        return;
      }
      router.pop('JoinBoardPage');
      showSharedBoard();
    }, PAUSE);
  };

  const tellFailure = ({ data }: ActionFailure, code: string) => {
    if (isLostSignIn(data)) {
      Log.info('Reset authentication.');
      return;
    }
    onInvalid(code);
    showToast(T('JoinBoardPage', { id: 'JoinFailed' }));
    const isUnknown = data instanceof ApiError && data.isNotFound;
    if (!isUnknown) Log.info('Failed to open shared link in _onClickJoin.', data);
  };

  return (code) => {
    if (code.length !== CODE_LENGTH) {
      showToast(T('JoinBoardPage', { id: 'CodeLengthWarn' }));
      return;
    }
    EventBus.default.emit(PhoneEventNames.SHOW_LOADING, true);
    const counts = noteQuestion();
    dispatch(
      actions.channel.sagaJoinBoard({ code, isWanted: counts }, (result) => {
        EventBus.default.emit(PhoneEventNames.SHOW_LOADING, false);
        // Who has left the page, or tries again, is not led there any more.
        if (!counts()) return;
        if (result.errMsg === 'success') show(result.data, code);
        else tellFailure(result, code);
      }),
    );
  };
}
