/*
 * Holds what each entry in a channel's menu does, as a table from id to a function that takes the
 * store. Some entries put the grid into a mode for selecting boards, some open a modal or ask for
 * confirmation, and others dispatch their action directly. Functions that need the active channel
 * read it from the state when they run, not when the menu was drawn. useChannelWork looks up the
 * chosen id and runs its function.
 */
import {
  actions,
  activeTeamFolders,
  type BoardGridMode,
  boardGridModes,
  EventBus,
  EventNames,
  getActiveChannel,
  makePerformer,
  type Performing,
  SortTypes,
  ViewTypes,
} from '#core';
import { deleteBoards } from '../../boards/actions/delete-boards';
import { withAccount } from '../../boards/actions/with-account';
import { confirmShareRemoval } from '../../boards/notices';
import { showShareModal } from '../../boards/share/share-modal';
import { StorageManager } from '../../data/settings';
import { T } from '../../i18n';
import { DoubleConfirm, showDialog, showToast } from '../../kit';
import type { ChannelMenuId } from './channel-menu';

type ChannelWork = (store: Performing) => void;

/** Lets the user select boards; none is selected at first. */
const select = (mode: BoardGridMode) =>
  withAccount(({ dispatch }) => {
    // Emptied before the mode changes, so that the new mode does not begin with boards selected
    // earlier.
    dispatch(actions.channel.setSelectedBoardIds([]));
    dispatch(actions.channel.setBoardGridMode(mode));
  });

/**
 * Without a folder to move to, a toast appears and both mode and selection stay as they are.
 * select returns a function, hence the second call with the store.
 */
const selectToMove = withAccount((store) => {
  if (activeTeamFolders(store.getState()).length > 0) select(boardGridModes.MOVING)(store);
  else showToast(T('toast-no-folder'));
});

/**
 * Calling this only builds the function, so filling the table below dispatches nothing.
 */
const sortBy = (sorting: SortTypes) =>
  withAccount(({ dispatch }) => {
    dispatch(actions.channel.sagaSortBoards(sorting));
  });

const showAs =
  (viewType: ViewTypes): ChannelWork =>
  ({ dispatch, getState }) => {
    // The choice is written twice: to the settings, under the user and the channel, and to the
    // store. Without a signed-in result the user id falls back to an empty string, and the view
    // still changes.
    const { auth, channel } = getState();
    const userId = auth.result?.user.userId ?? '';
    StorageManager.saveUserChannelViewType(userId, channel.activeChannelId, viewType);
    dispatch(actions.channel.setViewType(viewType));
  };

/**
 * The flag is the state that is wanted, not the one the folder has: starFolder passes true and
 * unstarFolder false.
 */
const starFolder =
  (isStarred: boolean): ChannelWork =>
  ({ dispatch, getState }) => {
    dispatch(actions.channel.sagaToggleFolderStar(getState().channel.activeChannelId, isStarred));
  };

function renameFolder({ dispatch, getState }: Performing): void {
  const channel = getActiveChannel(getState());
  // Without an active channel there is nothing to name, and the modal stays closed.
  if (channel) dispatch(actions.ui.setNameFolderModal(true, { type: 'update', channel }));
}

function leaveFolder({ dispatch, getState }: Performing): void {
  const folder = getActiveChannel(getState());
  if (!folder) return;
  confirmShareRemoval({
    from: folder,
    isSelf: true,
    isFolderSharing: true,
    // Uses the folder read before the question was asked, so confirming leaves that one even if
    // another channel has become active meanwhile.
    onConfirm: () => dispatch(actions.channel.sagaLeaveFolder(folder.channelId)),
  });
}

function clearTrash(store: Performing): void {
  // Read once when the dialog is built, so the count in the question and the boards handed over on
  // confirming come from the same list. Boards that enter the trash while the dialog is open are
  // not in it.
  const { boards } = store.getState().channel;
  showDialog(({ hide }) => (
    <DoubleConfirm
      title={T('modal-clear-trash-title')}
      info={T('modal-clear-trash-info', { count: boards.length })}
      positiveText={T('default-delete')}
      isDestructive
      negativeText={T('default-cancel')}
      positiveCallback={() => withAccount(deleteBoards)(store, boards)}
      onRequestClose={hide}
    />
  ));
}

/** What each entry in the menu of a channel does. */
const work: Record<ChannelMenuId, ChannelWork> = {
  move: selectToMove,
  delete: select(boardGridModes.DELETING),
  remove: select(boardGridModes.REMOVING),
  deleteTemplate: select(boardGridModes.DELETING_TEMPLATES),
  A2Z: sortBy(SortTypes.A2Z),
  Z2A: sortBy(SortTypes.Z2A),
  LASTVIEW: sortBy(SortTypes.LASTVIEW),
  LASTMODIFIED: sortBy(SortTypes.LASTMODIFIED),
  list: showAs(ViewTypes.LIST),
  grid: showAs(ViewTypes.GRID),
  shareFolder: withAccount(() => showShareModal({ type: 'activeFolder' })),
  renameFolder,
  starFolder: starFolder(true),
  unstarFolder: starFolder(false),
  // Only opens the modal; nothing is deleted at this point.
  deleteFolder: ({ dispatch, getState }) => {
    dispatch(actions.ui.setDeleteFolderModal(true, getActiveChannel(getState())));
  },
  leaveFolder,
  clearTrash,
  // Emits an event instead of dispatching, so whoever keeps the history has to listen for it.
  clearSearchHistory: () => {
    EventBus.default.emit(EventNames.CLEAR_SEARCH_HISTORY);
  },
};

/**
 * The Record type makes an id without work a type error, so the lookup needs no fallback.
 */
export const useChannelWork = makePerformer((store, id: ChannelMenuId) => work[id](store));
