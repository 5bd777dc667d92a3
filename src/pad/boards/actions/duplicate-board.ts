import {
  actions,
  getActiveChannelOrMock,
  isActiveChannelWritable,
  isAllBoardsChannel,
  isSharedChannel,
  type Performing,
  SmartChannels,
} from '#core';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import { showDriveToast } from '../sources/toast-if-drive';
import { getKnownBoards } from './known-boards';
import { makeMenuAction } from './menu-action';
import { withAccount } from './with-account';

type Kind = 'duplicate' | 'duplicateToAllCanvases' | 'templateDuplicate';

function duplicate(store: Performing, boardId: string, id: Kind): void {
  const state = store.getState();
  const boardIds = getKnownBoards(state, [boardId]).map((board) => board.boardId);
  if (boardIds.length === 0) return;
  const place =
    id === 'templateDuplicate' ? SmartChannels.TEMPLATES : getActiveChannelOrMock(state);
  const done = T('toast-board-action-done', { id });
  showDriveToast(store, T('toast-duplicating'));
  store.dispatch(
    actions.channel.sagaCloneBoards(place, boardIds, ({ errMsg }) =>
      showToast(errMsg === 'success' ? done : T('toast-board-action-failed', { id })),
    ),
  );
}

/** The copy lies beside the board where the user may write, and among all boards otherwise. */
export function duplicateBoard(store: Performing, boardId: string): void {
  const state = store.getState();
  const { activeChannelId } = state.channel;
  const staysHere =
    isAllBoardsChannel(activeChannelId) ||
    (isActiveChannelWritable(state) && !isSharedChannel(activeChannelId));
  duplicate(store, boardId, staysHere ? 'duplicate' : 'duplicateToAllCanvases');
}

export const duplicateTemplate = (store: Performing, boardId: string): void =>
  duplicate(store, boardId, 'templateDuplicate');

export const useOnDuplicateBoardClick = makeMenuAction(withAccount(duplicateBoard));
export const useOnDuplicateTemplateClick = makeMenuAction(withAccount(duplicateTemplate));
