/*
 * Holds the work behind each entry of a channel's menu in one table, from which
 * `useRunChannelAction` picks by id. Works that need the active channel read it from the store
 * when they run, not when the menu is drawn. Some finish at once, such as changing the view;
 * others only begin something, such as a selection of boards, a modal or a question whose answer
 * does the rest.
 */
import {
  actions,
  activeTeamFolders,
  type BoardGridMode,
  boardGridModes,
  EventBus,
  EventNames,
  getActiveChannel,
  getListedBoards,
  makePerformer,
  type Performing,
  SortTypes,
  ViewTypes,
} from '#core';
import { deleteBoards } from '../../boards/actions/delete-boards';
import { leaveFolder } from '../../boards/actions/leave-folder';
import { starFolder } from '../../boards/actions/star-folder';
import { withAccount } from '../../boards/actions/with-account';
import { confirmShareRemoval } from '../../boards/notices';
import { showShareModal } from '../../boards/share/share-modal';
import { StorageManager } from '../../data/settings';
import { T } from '../../i18n';
import { DoubleConfirm, showDialog, showToast } from '../../kit';
import type { ChannelMenuId } from './channel-menu';

/**
 * The one shape the table accepts. Functions such as `showAs` take their choice first and return a
 * work, so the table can be filled before there is a store.
 */
type ChannelWork = (store: Performing) => void;

/** Lets the user select boards; none is selected at first. */
const select = (mode: BoardGridMode) =>
  withAccount(({ dispatch }) => {
    // Emptied before the mode changes, so that no id of an earlier selection is in the new one.
    dispatch(actions.channel.setSelectedBoardIds([]));
    dispatch(actions.channel.setBoardGridMode(mode));
  });

const selectToMove = withAccount((store) => {
  // `select` only makes a work, which still has to be called with the store. A team without
  // folders has nowhere to move boards to, so no selection begins.
  if (activeTeamFolders(store.getState()).length > 0) select(boardGridModes.MOVING)(store);
  else showToast(T('toast-no-folder'));
});

const sortBy = (sorting: SortTypes) =>
  withAccount(({ dispatch }) => {
    dispatch(actions.channel.sagaSortBoards(sorting));
  });

const showAs =
  (viewType: ViewTypes): ChannelWork =>
  ({ dispatch, getState }) => {
    const { auth, channel } = getState();
    const userId = auth.result?.user.userId ?? '';
    // Saved under the user and the channel, so each channel keeps its own choice; the dispatch
    // that follows changes the view in use now.
    StorageManager.saveUserChannelViewType(userId, channel.activeChannelId, viewType);
    dispatch(actions.channel.setViewType(viewType));
  };

const giveStar =
  (isStarred: boolean): ChannelWork =>
  (store) => {
    // The wanted state is passed on rather than toggled, so the entry's meaning doesn't depend on
    // the star at that moment. Without an active channel nothing happens.
    const folder = getActiveChannel(store.getState());
    if (folder) starFolder(store, folder, isStarred);
  };

function renameFolder({ dispatch, getState }: Performing): void {
  const channel = getActiveChannel(getState());
  if (channel) dispatch(actions.ui.setNameFolderModal(true, { type: 'update', channel }));
}

function askToLeave(store: Performing): void {
  const folder = getActiveChannel(store.getState());
  if (!folder) return;
  confirmShareRemoval({
    from: folder,
    isSelf: true,
    isFolderSharing: true,
    // Leaves the folder that the question was about, even if another channel has become active
    // before the answer.
    onConfirm: () => leaveFolder(store, folder),
  });
}

/**
 * Takes the boards the store lists at that moment without asking whose they are, so the menu must
 * offer this only in the trash.
 */
function clearTrash(store: Performing): void {
  const { boards } = store.getState().channel;
  // The ids are fixed when the dialog opens, so a board that arrives while it is open isn't
  // deleted unseen. They are looked up again on confirmation: of a, b and c with b restored
  // meanwhile, a and c go, though the dialog still counts 3.
  const boardIds = boards.map(({ boardId }) => boardId);
  // Others may have restored some of them meanwhile.
  const clear = () => withAccount(deleteBoards)(store, getListedBoards(store.getState(), boardIds));
  showDialog(({ hide }) => (
    <DoubleConfirm
      title={T('modal-clear-trash-title')}
      info={T('modal-clear-trash-info', { count: boards.length })}
      positiveText={T('default-delete')}
      isDestructive
      negativeText={T('default-cancel')}
      positiveCallback={clear}
      onRequestClose={hide}
    />
  ));
}

/** Something that can be done with all boards of the active channel, or with how they are listed. */
interface ChannelAction {
  isDestructive?: boolean;
  run: ChannelWork;
}

/** `channelMenu` says where each is offered. */
export const channelActions: Readonly<Record<ChannelMenuId, ChannelAction>> = {
  move: { run: selectToMove },
  delete: { run: select(boardGridModes.DELETING) },
  remove: { run: select(boardGridModes.REMOVING) },
  deleteTemplate: { isDestructive: true, run: select(boardGridModes.DELETING_TEMPLATES) },
  A2Z: { run: sortBy(SortTypes.A2Z) },
  Z2A: { run: sortBy(SortTypes.Z2A) },
  LASTVIEW: { run: sortBy(SortTypes.LASTVIEW) },
  LASTMODIFIED: { run: sortBy(SortTypes.LASTMODIFIED) },
  list: { run: showAs(ViewTypes.LIST) },
  grid: { run: showAs(ViewTypes.GRID) },
  shareFolder: { run: withAccount(() => showShareModal({ type: 'activeFolder' })) },
  renameFolder: { run: renameFolder },
  starFolder: { run: giveStar(true) },
  unstarFolder: { run: giveStar(false) },
  deleteFolder: {
    isDestructive: true,
    run: ({ dispatch, getState }) => {
      dispatch(actions.ui.setDeleteFolderModal(true, getActiveChannel(getState())));
    },
  },
  leaveFolder: { isDestructive: true, run: askToLeave },
  clearTrash: { isDestructive: true, run: clearTrash },
  clearSearchHistory: {
    // Needs nothing from the store; the clearing is left to whoever listens for the event.
    run: () => {
      EventBus.default.emit(EventNames.CLEAR_SEARCH_HISTORY);
    },
  },
};

export const useRunChannelAction = makePerformer((store, id: ChannelMenuId) =>
  channelActions[id].run(store),
);
