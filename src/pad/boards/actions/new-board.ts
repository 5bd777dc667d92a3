import { askFor } from '#common/ask-for';
import {
  type ActionCallback,
  type ActionFailure,
  type AppState,
  actions,
  type BoardInfo,
  backgroundColors,
  ChannelPermissions,
  getActiveChannel,
  getChannelPermission,
  isFolderChannel,
  isLocalSource,
  isPlimSource,
  isSmartChannels,
  makePerformer,
  NetStatuses,
  type NewBoard,
  type NewBoardOptions,
  type Performing,
  SmartChannels,
  UserTypes,
} from '#core';
import { orFullDrive } from '../../account/drives/full-drive';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import { guestRefusal } from './guest-refusal';
import { makeBoard } from './make-board';

const { DELETED_BOARDS, PRIVATE_BOARDS } = SmartChannels;

/** The user's own boards, from every list that was loaded. */
function ownBoards({ channel }: AppState): BoardInfo[] {
  const byId = new Map<string, BoardInfo>();
  for (const board of [...channel.cachedBoards.values(), channel.boards].flat()) {
    if (!byId.has(board.boardId)) byId.set(board.boardId, board);
  }
  return [...byId.values()].filter(({ isOwner }) => isOwner);
}

/** Without an account there is one board at a time: a new one takes the place of those before. */
const boardsToReplace = (state: AppState): BoardInfo[] =>
  state.auth.result?.user.userType === UserTypes.NORMAL ? [] : ownBoards(state);

const canMakeBoards = ({ ui, source }: AppState) =>
  ui.netStatus === NetStatuses.Valid || isLocalSource(source.source);

function failureOf(failure: ActionFailure, state: AppState): string {
  const { source } = state.source;
  const mayAdd = !isPlimSource(source) || canNewBoard(state);
  const otherwise = mayAdd ? 'menu-toast-new-board-failed' : 'toast-move-board-to-folder-forbidden';
  return orFullDrive(guestRefusal(state) ?? T(otherwise))(failure);
}

/** A blank board where the user is, which opens at once. What it gives back goes on until it is there. */
export function makeNewBoard(
  store: Performing,
  options?: NewBoardOptions,
  callback?: ActionCallback<NewBoard>,
): Promise<void> | undefined {
  const { dispatch, getState } = store;
  const state = getState();
  if (!canMakeBoards(state)) {
    showToast(T('menu-toast-new-board-failed'));
    return undefined;
  }
  const place = getActiveChannel(state);
  const background = state.ui.isDarkMode ? backgroundColors.BC04 : backgroundColors.BC00;
  // Those that the user was asked about: once the new board is made, it is one of theirs, too.
  const replaced = boardsToReplace(state);

  let making: Promise<void> | undefined;
  const create = () => {
    const target = place && !isSmartChannels(place) ? place : PRIVATE_BOARDS;
    const look = { ...options, backgroundColor: background };
    making = makeBoard(
      store,
      actions.channel.sagaNewBoard(target, '', look),
      { failed: (failure) => failureOf(failure, state) },
      (result) => {
        if (result.errMsg === 'success' && replaced.length > 0) {
          askFor(store, actions.channel.sagaDeleteBoards(DELETED_BOARDS, replaced), {
            failed: T('grid-toast-boards-deleted-failed', {
              channel: 'trash',
              count: replaced.length,
            }),
          });
        }
        callback?.(result);
      },
    );
  };
  const leaveOpenBoard = () => {
    dispatch(actions.channel.sagaChangeActiveBoardWithCheck('', create));
  };

  if (replaced.length === 0) {
    leaveOpenBoard();
    return making;
  }
  showToast({
    key: 'new-board',
    text: T('menu-toast-new-board-label'),
    autoHide: false,
    positiveText: T('menu-toast-new-board-positive'),
    positiveCallback: leaveOpenBoard,
    negativeText: T('menu-toast-new-board-negative'),
  });
  return undefined;
}

export const useOnNewBoardPress = makePerformer(makeNewBoard);

/** Whether the user may add boards to the folder that is open. */
export function canNewBoard(state: AppState): boolean {
  const { channels, activeChannelId } = state.channel;
  return (
    !isFolderChannel(getActiveChannel(state)) ||
    getChannelPermission(channels, activeChannelId) === ChannelPermissions.WRITE
  );
}

export const useCanNewBoard = makePerformer(({ getState }) => canNewBoard(getState()));
