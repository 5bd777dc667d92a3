import {
  type AppState,
  actions,
  type BoardInfo,
  isDriveSource,
  isLostSignIn,
  isRefusal,
  makePerformer,
  type Performing,
  Sources,
  unansweredFields,
  unsentFields,
  untouchedFields,
} from '#core';
import { type BoardLook, StorageManager } from '../../data/settings';
import { findDrive } from '../sources/register-drive';

const userOf = ({ auth }: AppState) => auth.result?.user.userId ?? '';

/**
 * Gives a board another look, and completes when that has ended. The device keeps it until the service or
 * the drive has answered, which may be after a restart.
 */
function changeLook(
  { dispatch, getState }: Performing,
  board: Pick<BoardInfo, 'boardId' | 'boardType' | 'source'>,
  look: BoardLook,
  onRefused?: () => void,
): Promise<void> {
  const userId = userOf(getState());
  const { boardId, boardType, source } = board;
  StorageManager.changeUnsentLook(userId, board, (kept) => ({ ...kept, ...look }));
  const fields = { boardType, source, ...look };
  return new Promise((resolve) => {
    const onResult = (error: unknown) => {
      resolve();
      // It waits for the user to come back.
      if (isLostSignIn(error)) return;
      // A drive says in words what it lacks.
      const isAnswered = !error || isRefusal(error) || typeof error === 'string';
      StorageManager.changeUnsentLook(userId, board, (kept) => ({
        ...unansweredFields(boardId, kept),
        ...(isAnswered ? {} : untouchedFields(boardId, kept)),
      }));
      if (isRefusal(error)) onRefused?.();
    };
    dispatch(
      actions.channel.sagaUpdateBoard(boardId, fields, ({ errMsg, data }) =>
        onResult(errMsg === 'failed' && data),
      ),
    );
  });
}

/** Gives the open board another look. */
export const useChangeLook = makePerformer(
  (store, look: BoardLook, onRefused?: () => void): void => {
    void changeLook(store, store.getState().channel.activeBoard, look, onRefused);
  },
);

/**
 * Sends what the user has set for boards while nobody answered, also in an earlier run. Others may have
 * set something meanwhile, which stays unless the user has done so, too. Nothing else is sent: the device
 * may have an old copy of a board. The open one shows it, even if nothing else `canBeAsked`.
 */
export const useSendLooks = makePerformer(async (store, canBeAsked: boolean): Promise<void> => {
  const userId = userOf(store.getState());
  const looks = Object.entries(await StorageManager.getUnsentLooks(userId));
  if (userOf(store.getState()) !== userId) return;
  const { activeBoard } = store.getState().channel;
  const changes = looks.map(([boardId, { boardType, source = Sources.PLIM, ...kept }]) => {
    const isOpen = boardId === activeBoard.boardId;
    const isAtHand = !isDriveSource(source) || findDrive(source, userId) !== undefined;
    const look = { ...unsentFields(boardId, kept), ...untouchedFields(boardId, kept) };
    if (Object.keys(look).length === 0 || !(isOpen || (canBeAsked && isAtHand))) return undefined;
    return changeLook(store, isOpen ? activeBoard : { boardId, boardType, source }, look);
  });
  await Promise.all(changes);
});
