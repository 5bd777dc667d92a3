import { askFor } from '#common/ask-for';
import {
  type AppState,
  actions,
  activeTeamFolders,
  areBoardsMovable,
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
  mayMoveBoard,
  type Performing,
} from '#core';
import { orFullDrive } from '../../account/drives/full-drive';
import { getChannelName, T } from '../../i18n';
import { showToast } from '../../kit';
import { showDriveToast } from '../sources/toast-if-drive';
import { getKnownBoards } from './known-boards';
import { makeMenuAction } from './menu-action';
import { withAccount } from './with-account';

const mayMove = (state: AppState, boards: readonly BoardInfo[]): boolean =>
  areBoardsMovable(state, boards) ||
  boards.every(({ sharedPermission }) => sharedPermission === BoardPermissions.WRITE) ||
  // Also guests of a workspace file what lies in a folder that they may edit.
  boards.every((board) => mayMoveBoard(state, board));

/**
 * Files boards in a folder, and ends the selection. Whoever has asked for the folder hands them over: the
 * list may show others by then, on which the selection ends, too.
 */
export function moveBoards(
  store: Performing,
  folder: ChannelInfo,
  boards: readonly BoardInfo[],
): void {
  const { dispatch, getState } = store;
  if (mayMove(getState(), boards)) {
    const isSeveral = boards.length > 1;
    showDriveToast(store, T(isSeveral ? 'toast-moving-boards' : 'toast-moving-board'));
    const folderName = getChannelDisplayName(folder, getChannelName);
    askFor(store, actions.channel.sagaAddBoardsToFolder(folder, [...boards]), {
      done: T('grid-add-to-folder-success', { folderName }),
      failed: orFullDrive(T('grid-add-to-folder-failed', { folderName })),
    });
  } else {
    showToast(T('grid-move-board-disable'));
  }
  dispatch(actions.channel.setSelectedBoardIds([]));
  dispatch(actions.channel.setBoardGridMode(boardGridModes.NORMAL));
}

export function moveOutOfFolder(store: Performing, boardIds: string[]): void {
  const boards = getKnownBoards(store.getState(), boardIds);
  if (boards.length === 0) return;
  const id = 'movingOut';
  askFor(store, actions.channel.sagaMoveOutFromFolder(boards), {
    done: T('toast-board-action-done', { id }),
    failed: orFullDrive(T('toast-board-action-failed', { id })),
  });
}

/** The first of the team's folders that holds one of the boards. */
export const findFolderOf = (
  state: AppState,
  boards: readonly BoardInfo[],
): ChannelInfo | undefined =>
  activeTeamFolders(state).find(({ channelId }) =>
    boards.some(({ folderId }) => folderId === channelId),
  );

/**
 * Folders of the service that don't say how they are shared count as shared, too. Those that are closed to a
 * workspace, or lie in none, are shared with people by name.
 */
const isSharedFolder = (folder?: ChannelInfo) =>
  folder !== undefined &&
  isFolderChannel(folder) &&
  (folder.shareType !== FolderShareTypes.PRIVATE ||
    !folder.isCreator ||
    (folder.users !== undefined && folder.users.length > 1));

/** Whether other people gain or lose sight of the boards by their move: the user is asked first. */
export const doesMoveConcernOthers = (
  state: AppState,
  boards: readonly BoardInfo[],
  target?: ChannelInfo,
): boolean =>
  isKeptBy(state.source.source, 'folderShares') &&
  (isSharedFolder(target) || isSharedFolder(findFolderOf(state, boards)));

export const useOnMoveBoardsHelper = makeMenuAction((store, folder: ChannelInfo) => {
  const state = store.getState();
  moveBoards(store, folder, getListedBoards(state, state.channel.selectedBoardIds));
});
export const useOnMoveOutFromFolderPress = makePerformer(withAccount(moveOutOfFolder));
export const useBoardsMoveTipsVisible = makePerformer(
  ({ getState }, boards: readonly BoardInfo[], target?: ChannelInfo) =>
    doesMoveConcernOthers(getState(), boards, target),
);
