import {
  type ActionFailure,
  ApiError,
  actions,
  type BoardInfo,
  BoardPermissions,
  EventBus,
  IdleBoard,
  Log,
  useAppDispatch,
  useGetBoardPermission,
} from '#core';
import { PhoneEventNames } from '../accessors';
import { showSharedBoard } from '../boards/show-shared-board';
import { T } from '../i18n';
import { showToast } from '../kit';
import { router } from '../router';

export const CODE_LENGTH = 10;

/** Milliseconds that a board gets to become the active one before its canvas shows. */
const PAUSE = 500;

interface Outcomes {
  onInvalid: () => void;
  /** There is such a board, but not for this user. */
  onRefused: () => void;
}

/** The function that opens the board of a join code. */
export function useJoinByCode({ onInvalid, onRefused }: Outcomes): (code: string) => void {
  const dispatch = useAppDispatch();
  const getPermission = useGetBoardPermission();

  const show = (board: BoardInfo) => {
    const isRefused = !board.isOwner && getPermission(board) === BoardPermissions.NONE;
    if (board.boardId && isRefused) {
      // Else others would see the user on a board that stays closed.
      dispatch(actions.channel.setActiveBoard(IdleBoard));
      showToast(T('HomePage', { id: 'OpenBoardNoPermission' }));
      onRefused();
      return;
    }
    setTimeout(() => {
      router.pop('JoinBoardPage');
      showSharedBoard();
    }, PAUSE);
  };

  const tellFailure = ({ data }: ActionFailure) => {
    if (data instanceof ApiError && data.isNotAuthenticated) {
      Log.info('Reset authentication.');
      return;
    }
    onInvalid();
    showToast(T('JoinBoardPage', { id: 'JoinFailed' }));
    const isUnknown = data instanceof ApiError && data.details.status === 404;
    if (!isUnknown) Log.info('Failed to open shared link in _onClickJoin.', data);
  };

  return (code) => {
    if (code.length !== CODE_LENGTH) {
      showToast(T('JoinBoardPage', { id: 'CodeLengthWarn' }));
      return;
    }
    EventBus.default.emit(PhoneEventNames.SHOW_LOADING, true);
    dispatch(
      actions.channel.sagaJoinBoard({ code }, (result) => {
        EventBus.default.emit(PhoneEventNames.SHOW_LOADING, false);
        if (result.errMsg === 'success') show(result.data);
        else tellFailure(result);
      }),
    );
  };
}
