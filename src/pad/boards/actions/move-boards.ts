import {
  type AppState,
  actions,
  activeTeamFolders,
  areSelectedBoardsMovable,
  type BoardInfo,
  BoardPermissions,
  boardGridModes,
  type ChannelInfo,
  FolderShareTypes,
  getChannelDisplayName,
  getListedBoards,
  isFolderChannel,
  isKeptBy,
  makePerformer,
  type Performing,
} from '#core';
import { getChannelName, T } from '../../i18n';
import { showToast } from '../../kit';
import { showDriveToast } from '../sources/toast-if-drive';
import { getKnownBoards } from './known-boards';
import { makeMenuAction } from './menu-action';
import { withAccount } from './with-account';

function maySelectionMove(state: AppState): boolean {
  const selected = getListedBoards(state, state.channel.selectedBoardIds);
  return (
    areSelectedBoardsMovable(state) ||
    selected.every(({ sharedPermission }) => sharedPermission === BoardPermissions.WRITE)
  );
}

/** Files the selected boards in a folder, and ends the selection. */
export function moveSelectedBoards(store: Performing, folder: ChannelInfo): void {
  const { dispatch, getState } = store;
  const { selectedBoardIds } = getState().channel;
  if (maySelectionMove(getState())) {
    const isSeveral = selectedBoardIds.length > 1;
    showDriveToast(store, T(isSeveral ? 'toast-moving-boards' : 'toast-moving-board'));
    const folderName = getChannelDisplayName(folder, getChannelName);
    dispatch(
      actions.channel.sagaAddBoardsToFolderByIds(folder, selectedBoardIds, ({ errMsg }) => {
        const isMoved = errMsg === 'success';
        const text = isMoved ? 'grid-add-to-folder-success' : 'grid-add-to-folder-failed';
        showToast(T(text, { folderName }));
      }),
    );
  } else {
    showToast(T('grid-move-board-disable'));
  }
  dispatch(actions.channel.setSelectedBoardIds([]));
  dispatch(actions.channel.setBoardGridMode(boardGridModes.NORMAL));
}

export function moveOutOfFolder({ dispatch, getState }: Performing, boardIds: string[]): void {
  const boards = getKnownBoards(getState(), boardIds);
  if (boards.length === 0) return;
  const id = 'movingOut';
  dispatch(
    actions.channel.sagaMoveOutFromFolder(boards, ({ errMsg }) => {
      const isMoved = errMsg === 'success';
      showToast(T(isMoved ? 'toast-board-action-done' : 'toast-board-action-failed', { id }));
    }),
  );
}

/** The first of the team's folders that holds one of the boards. */
export const findFolderOf = (
  state: AppState,
  boards: readonly BoardInfo[],
): ChannelInfo | undefined =>
  activeTeamFolders(state).find(({ channelId }) =>
    boards.some(({ folderId }) => folderId === channelId),
  );

/** Folders of the service that don't say how they are shared count as shared, too. */
const isSharedFolder = (folder?: ChannelInfo) =>
  isFolderChannel(folder) && folder?.shareType !== FolderShareTypes.PRIVATE;

/** Whether other people gain or lose sight of the boards by their move: the user is asked first. */
export const doesMoveConcernOthers = (
  state: AppState,
  boards: readonly BoardInfo[],
  target?: ChannelInfo,
): boolean =>
  isKeptBy(state.source.source, 'folderShares') &&
  (isSharedFolder(target) || isSharedFolder(findFolderOf(state, boards)));

export const useOnMoveBoardsHelper = makeMenuAction(moveSelectedBoards);
export const useOnMoveOutFromFolderPress = makePerformer(withAccount(moveOutOfFolder));
export const useBoardsMoveTipsVisible = makePerformer(
  ({ getState }, boards: readonly BoardInfo[], target?: ChannelInfo) =>
    doesMoveConcernOthers(getState(), boards, target),
);
