import type { Store } from 'redux';
import {
  type AppAction,
  type AppState,
  AsyncStates,
  actions,
  askOnce,
  BoardGroups,
  type BoardInfo,
  SmartChannelIds,
  Sources,
} from '#core';
import { logRefusal } from '../../accessors';
import { uploadDeviceBoard } from '../../boards/files/board-files';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import { coverBoard } from './cover-board';
import { tellPlace } from './tell-place';

type AppStore = Store<AppState, AppAction>;

/** Puts one copy of the open board on the service, and opens that. */
export const putOnline = (store: AppStore, board: BoardInfo): Promise<void> =>
  askOnce(`put ${board.boardId} online`, () => upload(store, board));

async function upload(store: AppStore, board: BoardInfo): Promise<void> {
  const isOpen = () => store.getState().channel.activeBoard.boardId === board.boardId;
  const uncover = coverBoard(store, board.boardId);
  try {
    const { boardId } = await uploadDeviceBoard(board);
    const isAtHome = store.getState().ui.homeVisible;
    const isShown = isOpen() && !isAtHome && (await openOnlineBoard(store, boardId));
    if (!isShown) tellPlace(Sources.PLIM);
  } catch (error) {
    logRefusal(error, 'Failed to put the board online:');
    if (isOpen()) showToast(T('toast-upload-local-board-failed'));
  }
  uncover();
  store.dispatch(actions.ui.setLoading(false));
}

/** It opens out of the user's list on the service, unless that doesn't come. */
async function openOnlineBoard(store: AppStore, boardId: string): Promise<boolean> {
  store.dispatch(actions.ui.setLandingInfo({ boardId }));
  store.dispatch(actions.channel.setActiveChannelId(SmartChannelIds.PRIVATE_BOARDS));
  store.dispatch(actions.ui.setBoardGroup(BoardGroups.All));
  store.dispatch(actions.source.setSource(Sources.PLIM));
  store.dispatch(actions.channel.sagaLoadBoards());
  await listingEnded(store);
  if (store.getState().channel.activeBoard.boardId === boardId) return true;
  // Otherwise it would take the place of some other board when the list is next loaded.
  store.dispatch(actions.ui.clearLandingInfo());
  return false;
}

const isListing = ({ channel }: AppState) => channel.boardsState === AsyncStates.PENDING;

/** The listing tells its caller nothing of a failure; its state does. */
const listingEnded = (store: AppStore) =>
  new Promise<void>((resolve) => {
    const look = () => {
      if (isListing(store.getState())) return;
      stop();
      resolve();
    };
    const stop = store.subscribe(look);
    look();
  });
