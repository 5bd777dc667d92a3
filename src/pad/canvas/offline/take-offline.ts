import type { Store } from 'redux';
import {
  type AppAction,
  type AppState,
  actions,
  askOnce,
  type BoardInfo,
  type BoardSource,
  delay,
  duringSignIn,
  getApi,
  getCachePlimFilePath,
  isDriveSource,
  Log,
  SmartChannelIds,
  SyncStatuses,
} from '#core';
import { offlineModule } from '#native/offline';
import { ensureStrokesArrived, logRefusal } from '../../accessors';
import {
  downloadBoardFile,
  openBoardFileOnDevice,
  openBoardFileOnDrive,
} from '../../boards/files/board-files';
import { setUpDrive } from '../../boards/sources/set-up-drive';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import { coverBoard } from './cover-board';
import { tellPlace } from './tell-place';

type AppStore = Store<AppState, AppAction>;

/** The service tells the time of an edit in whole seconds: a second one within the same would not show. */
const UNTIL_EDITS_SHOW = 1000;

/** Moves the open board from the service to the device or to a drive, and only once. */
export function takeOffline(store: AppStore, destination: BoardSource): Promise<void> {
  const { boardId } = store.getState().channel.activeBoard;
  return askOnce(`take ${boardId} offline`, () => move(store, boardId, destination));
}

async function move(store: AppStore, boardId: string, destination: BoardSource): Promise<void> {
  const { dispatch, getState } = store;
  // Strokes that are late already will hardly arrive now. They may also be those of another board.
  const isLate = getState().ui.syncStatus !== SyncStatuses.Normal;
  if (isLate && (await offlineModule.hasUnsentSteps?.(boardId)) !== false) {
    showToast(T('toast-localize-failed'));
    return;
  }
  const uncover = coverBoard(store, boardId);
  try {
    const { board, packed } = await copyBoard(store, boardId, destination);
    uncover();
    const { channel, ui } = getState();
    const isOpen = channel.activeBoard.boardId === boardId;
    if (isOpen) dispatch(actions.ui.setLoading(false));
    // Whoever has gone home meanwhile stays in the place that the home shows.
    if (isOpen && !ui.homeVisible) {
      dispatch(actions.channel.setActiveBoard(board));
      dispatch(actions.channel.setActiveChannelId(SmartChannelIds.PRIVATE_BOARDS));
      // It is for the home and the open board alike: one that was opened meanwhile keeps its own.
      dispatch(actions.source.setSource(destination));
      dispatch(actions.channel.sagaLoadBoards());
    }
    tellPlace(destination);
    await deleteFromService(boardId, packed);
  } catch (error) {
    uncover();
    logRefusal(error, 'Failed to take the board offline:');
    dispatch(actions.ui.setLoading(false));
    showToast(T('toast-localize-failed'));
  }
}

async function copyBoard(
  store: AppStore,
  boardId: string,
  destination: BoardSource,
): Promise<{ board: BoardInfo; packed: string }> {
  await ensureStrokesArrived(boardId);
  const packed = await workOn(boardId);
  await duringSignIn(() => delay(UNTIL_EDITS_SHOW));
  const path = getCachePlimFilePath(boardId);
  await downloadBoardFile(path, boardId);
  // Whoever signs in next has nothing to do with how it ends.
  const copy = await duringSignIn(async () =>
    isDriveSource(destination)
      ? openBoardFileOnDrive(store, path, await setUpDrive(destination))
      : openBoardFileOnDevice(store, path),
  );
  // Only a copy that can be opened again may take the place of the original.
  if (!copy?.board.boardId) throw new Error('The copy of the board was not stored.');
  return { board: copy.board, packed };
}

/** Another text after whatever anybody does on the board. Comments are no edits of it. */
async function workOn(boardId: string): Promise<string> {
  const api = getApi('plim');
  const [{ boards }, comments] = await Promise.all([
    api.getBoardByIds({ boardIds: [boardId] }),
    api.getThreadsByBoard({ boardId }),
  ]);
  return JSON.stringify([boards[0]?.lastEditAt, comments]);
}

/** Never fails, as the copy is there. */
async function deleteFromService(boardId: string, packed: string): Promise<void> {
  try {
    // That would be lost.
    if ((await workOn(boardId)) !== packed) throw new Error('Others have worked on it since.');
    await getApi('plim').deleteBoards({
      channelId: SmartChannelIds.DELETED_BOARDS,
      boardIds: [boardId],
    });
  } catch (error) {
    Log.errorNR('A board that was taken offline is still on the service:', error);
    showToast(T('grid-toast-boards-deleted-failed', { channel: 'other', count: 1 }));
  }
}
