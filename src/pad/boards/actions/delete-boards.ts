/*
 * Deletes boards and templates through the same saga, which is told the place that they are
 * deleted from. For boards the place and the wording follow from the open list and from whether
 * the boards have a trash; for templates the place is fixed. Both show progress, ask, and on
 * success announce the deletion to the rest of the application, except for templates that were in
 * the trash already. The hooks at the end wrap this work for menus, some of them taking
 * identifiers in place of records.
 */
import { askFor } from '#common/ask-for';
import {
  type AppState,
  actions,
  type BoardInfo,
  EventBus,
  getActiveChannelOrMock,
  getListedBoard,
  hasTrash,
  IdleBoard,
  isFolderChannel,
  isSharedChannel,
  isTrashChannel,
  type Performing,
  SmartChannels,
} from '#core';
import { logRefusal, PadEventNames } from '../../accessors';
import { orFullDrive } from '../../account/drives/full-drive';
import { T } from '../../i18n';
import { showDriveToast } from '../sources/toast-if-drive';
import { getKnownBoards } from './known-boards';
import { makeMenuAction } from './menu-action';
import { withAccount } from './with-account';

const { DELETED_BOARDS, PRIVATE_BOARDS, SHARED_WITH_ME, TEMPLATES } = SmartChannels;

/** What deleting means depends on the list in which it is done, and on who keeps the boards. */
function wayOfDeletion(state: AppState, channelId: string, [board]: readonly BoardInfo[]) {
  if (isTrashChannel(channelId)) return { place: DELETED_BOARDS, channel: 'trash' } as const;
  if (isSharedChannel(channelId)) return { place: SHARED_WITH_ME, channel: 'share' } as const;
  // Only the first board is asked about, so the wording for a mixed selection follows that one.
  const isKept = board && hasTrash(state, board);
  return { place: PRIVATE_BOARDS, channel: isKept ? 'other' : 'elsewhere' } as const;
}

const isOpen = ({ getState }: Performing, boards: readonly BoardInfo[]) =>
  boards.some(({ boardId }) => boardId === getState().channel.activeBoard.boardId);

const showProgress = (store: Performing, count: number) =>
  showDriveToast(store, T(count > 1 ? 'toast-deleting-boards' : 'toast-deleting-board'));

export function deleteBoards(store: Performing, boards: BoardInfo[], onDeleted?: () => void): void {
  const count = boards.length;
  // `deleteFolder` may hand over an empty list. Nothing is shown then, and `onDeleted` is not
  // called.
  if (count === 0) return;
  const state = store.getState();
  const active = getActiveChannelOrMock(state);
  // The home may list something else than the open board.
  const isListed = boards.some(({ boardId }) => getListedBoard(state, boardId));
  // If none of the boards is in the list, the active channel says nothing about them and its
  // identifier is left out.
  const { place, channel } = wayOfDeletion(state, isListed ? active.channelId : '', boards);

  showProgress(store, count);
  const words = {
    done: T('grid-toast-boards-deleted', { channel, count }),
    failed: orFullDrive(T('grid-toast-boards-deleted-failed', { channel, count })),
  };
  askFor(store, actions.channel.sagaDeleteBoards(place, boards), words, (result) => {
    if (result.errMsg === 'success') {
      EventBus.default.emit(PadEventNames.DELETE_BOARDS, boards);
      onDeleted?.();
      return;
    }
    const kind = isFolderChannel(active) ? 'folder' : 'channel';
    logRefusal(result.data, `Failed to delete boards in ${kind} ${active.channelId}:`);
  });
  // Stands outside the callback, so the open board is closed without waiting for the answer.
  if (isOpen(store, boards)) store.dispatch(actions.channel.setActiveBoard(IdleBoard));
}

export function deleteTemplates(store: Performing, boards: BoardInfo[]): void {
  const [first] = boards;
  if (!first) return;
  const count = boards.length;
  showProgress(store, count);
  // The first template speaks for all of them. One that was in the trash already goes without a
  // message of success, and without the event below.
  const words = {
    done: first.isDeleted ? undefined : T('grid-toast-template-deleted', { count }),
    failed: T('grid-toast-template-deleted-failed', { count }),
  };
  askFor(store, actions.channel.sagaDeleteBoards(TEMPLATES, boards), words, (result) => {
    if (result.errMsg !== 'success') {
      logRefusal(result.data, 'Failed to delete template');
      return;
    }
    // Another board may have been opened meanwhile.
    const { boardId } = store.getState().channel.activeBoard;
    // The home appears if no board is open or the open one was just deleted; any other board stays
    // in view.
    if (!boardId || isOpen(store, boards)) store.dispatch(actions.ui.setHomeVisible(true));
    if (!first.isDeleted) EventBus.default.emit(PadEventNames.DELETE_BOARDS, boards);
  });
}

export const useOnDeleteBoardsByBoards = makeMenuAction(deleteBoards);
export const useOnDeleteBoardsByBoardsPress = makeMenuAction(withAccount(deleteBoards));
/**
 * Identifiers are resolved when the action runs; repeated and unknown ones drop out.
 */
export const useOnDeleteBoardsByIdsPress = makeMenuAction(
  withAccount((store, boardIds: string[], onDeleted?: () => void) =>
    deleteBoards(store, getKnownBoards(store.getState(), boardIds), onDeleted),
  ),
);
export const useOnDeleteTemplatesPress = makeMenuAction(
  withAccount((store, boardIds: string[]) =>
    deleteTemplates(store, getKnownBoards(store.getState(), boardIds)),
  ),
);
