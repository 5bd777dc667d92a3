/*
 * Copies a board or a template once its content is ready to be copied. Both entry points share one
 * function and differ in the kind they pass, which picks the messages and, for templates, the
 * place. The place is settled before the waiting starts, and `isReadyToCopy` refuses if the user
 * has gone elsewhere meanwhile.
 */
import { askFor } from '#common/ask-for';
import {
  actions,
  getActiveChannelOrMock,
  isActiveChannelWritable,
  isAllBoardsChannel,
  isSharedChannel,
  type Performing,
  SmartChannels,
} from '#core';
import { orFullDrive } from '../../account/drives/full-drive';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import { showDriveToast } from '../sources/toast-if-drive';
import { guestRefusal } from './guest-refusal';
import { isReadyToCopy } from './is-ready-to-copy';
import { getKnownBoards } from './known-boards';
import { makeMenuAction } from './menu-action';
import { withAccount } from './with-account';

type Kind = 'duplicate' | 'duplicateToAllCanvases' | 'templateDuplicate';

async function duplicate(store: Performing, boardId: string, id: Kind): Promise<void> {
  const state = store.getState();
  const boardIds = getKnownBoards(state, [boardId]).map((board) => board.boardId);
  if (boardIds.length === 0) return;
  const place =
    id === 'templateDuplicate' ? SmartChannels.TEMPLATES : getActiveChannelOrMock(state);
  // Worked out from the state before the wait, and used both when the board is not ready and when
  // the request fails.
  const failed = guestRefusal(state) ?? T('toast-board-action-failed', { id });
  showDriveToast(store, T('toast-duplicating'));
  const isReady = await isReadyToCopy(store, boardId, () => showToast(T('toast-duplicating')));
  if (!isReady) {
    showToast(failed);
    return;
  }
  const done = T('toast-board-action-done', { id });
  askFor(store, actions.channel.sagaCloneBoards(place, boardIds), {
    done,
    failed: orFullDrive(failed),
  });
}

/** The copy lies beside the board where the user may write, and among all boards otherwise. */
export function duplicateBoard(store: Performing, boardId: string): void {
  // The kind changes only the wording, as `duplicate` takes the active channel either way. A
  // shared list that is writable still yields `duplicateToAllCanvases`.
  const state = store.getState();
  const { activeChannelId } = state.channel;
  const staysHere =
    isAllBoardsChannel(activeChannelId) ||
    (isActiveChannelWritable(state) && !isSharedChannel(activeChannelId));
  void duplicate(store, boardId, staysHere ? 'duplicate' : 'duplicateToAllCanvases');
}

/**
 * Nobody waits for the promise: the outcome reaches the user through toasts.
 */
export const duplicateTemplate = (store: Performing, boardId: string): void =>
  void duplicate(store, boardId, 'templateDuplicate');

export const useOnDuplicateBoardClick = makeMenuAction(withAccount(duplicateBoard));
export const useOnDuplicateTemplateClick = makeMenuAction(withAccount(duplicateTemplate));
