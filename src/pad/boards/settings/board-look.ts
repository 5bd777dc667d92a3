import {
  type AppState,
  actions,
  isLostSignIn,
  isRefusal,
  makePerformer,
  type Performing,
  unansweredFields,
  unsentFields,
} from '#core';
import { type BoardLook, StorageManager } from '../../data/settings';

const userOf = ({ auth }: AppState) => auth.result?.user.userId ?? '';

/**
 * Gives the open board another look. The device keeps it until the service has answered, which may be
 * after a restart.
 */
function changeLook(
  { dispatch, getState }: Performing,
  look: BoardLook,
  onRefused?: () => void,
): void {
  const userId = userOf(getState());
  const { boardId, boardType } = getState().channel.activeBoard;
  StorageManager.changeUnsentLook(userId, boardId, (kept) => ({ ...kept, ...look }));
  dispatch(
    actions.channel.sagaUpdateBoard(boardId, { boardType, ...look }, (result) => {
      const error = result.errMsg === 'failed' && result.data;
      // It waits for the user to come back.
      if (isLostSignIn(error)) return;
      StorageManager.changeUnsentLook(userId, boardId, (kept) => unansweredFields(boardId, kept));
      if (isRefusal(error)) onRefused?.();
    }),
  );
}

export const useChangeLook = makePerformer(changeLook);

/** Sends what the user has set for the open board while nobody answered. */
export const useSendUnsentLook = makePerformer((store) => {
  const { boardId, backgroundColor, backgroundGrid } = store.getState().channel.activeBoard;
  const look = unsentFields(boardId, { backgroundColor, backgroundGrid });
  if (Object.keys(look).length > 0) changeLook(store, look);
});

/** Shows and sends what an earlier run has left of this; tells whether there was anything. */
export const useRestoreLook = makePerformer(async (store): Promise<boolean> => {
  const { boardId } = store.getState().channel.activeBoard;
  const userId = userOf(store.getState());
  const look = await StorageManager.getUnsentLook(userId, boardId);
  const { activeBoard } = store.getState().channel;
  const isStillOpen = activeBoard.boardId === boardId && userOf(store.getState()) === userId;
  if (Object.keys(look).length === 0 || !isStillOpen) return false;
  changeLook(store, look);
  return true;
});
