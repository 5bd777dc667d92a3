import { askFor } from '#common/ask-for';
import {
  type ActionCallback,
  type AppState,
  accountOfCopy,
  actions,
  type BoardInfo,
  isDriveSource,
  isLostSignIn,
  isRefusal,
  makePerformer,
  type Performing,
  unansweredFields,
  unsentFields,
  untouchedFields,
} from '#core';
import { type BoardLook, StorageManager } from '../../data/settings';
import { findDrive } from '../sources/register-drive';

const userOf = ({ auth }: AppState) => auth.result?.user.userId ?? '';

type Board = Pick<BoardInfo, 'boardId' | 'boardType' | 'source'> & { account?: string };

/** What is on a drive belongs to one of the accounts that the user has there. */
function toSubject(board: BoardInfo, userId: string): Board {
  const { boardId, boardType, source } = board;
  if (!isDriveSource(source)) return { boardId, boardType, source };
  const account = findDrive(source, userId)?.accountOf(boardId) || accountOfCopy(board);
  return { boardId, boardType, source, account };
}

/** Any other account would refuse what it doesn't know. */
function isAtHand({ source, account }: Board, userId: string): boolean {
  if (!isDriveSource(source)) return true;
  const drive = findDrive(source, userId);
  return drive !== undefined && (!account || account === drive.account);
}

/** Those parts of a kept look to which nobody has answered. */
const pendingOf = (boardId: string, kept: BoardLook): BoardLook => ({
  ...untouchedFields(boardId, kept),
  ...unansweredFields(boardId, kept),
});

/** The device keeps the look until the service or the drive has answered, which may be after a restart. */
function sendLook(store: Performing, board: Board, look: BoardLook, onRefused?: () => void): void {
  const userId = userOf(store.getState());
  const { boardId, boardType, source } = board;
  const onResult: ActionCallback = (result) => {
    const error = result.errMsg === 'failed' && result.data;
    // It waits for the user to come back.
    if (isLostSignIn(error)) return;
    StorageManager.changeUnsentLook(userId, board, (kept) => pendingOf(boardId, kept));
    if (isRefusal(error)) onRefused?.();
  };
  const fields = { boardType, ...look };
  const update = actions.channel.sagaUpdateBoard(boardId, fields, undefined, source);
  askFor(store, update, { failed: null }, onResult);
}

/** Gives the open board another look. */
export const useChangeLook = makePerformer(
  (store, look: BoardLook, onRefused?: () => void): void => {
    const userId = userOf(store.getState());
    const board = toSubject(store.getState().channel.activeBoard, userId);
    StorageManager.changeUnsentLook(userId, board, (kept) => ({ ...kept, ...look }));
    sendLook(store, board, look, onRefused);
  },
);

/**
 * Sends what the user has set for boards while nobody answered, also in an earlier run. Others may have
 * set something meanwhile, which stays unless the user has done so, too. Nothing else is sent: the device
 * may have an old copy of a board. Without a network only the open board's look is tried, so that it shows.
 */
export const useSendLooks = makePerformer(async (store, hasNetwork: boolean): Promise<void> => {
  const userId = userOf(store.getState());
  const looks = Object.entries(await StorageManager.getUnsentLooks(userId));
  if (userOf(store.getState()) !== userId) return;
  for (const [boardId, { boardType, source, account, ...kept }] of looks) {
    const { activeBoard } = store.getState().channel;
    const isOpen = boardId === activeBoard.boardId;
    // Older versions didn't keep where the board is, which only the open one tells.
    if (!source && !isOpen) continue;
    const board = source ? { boardId, boardType, source, account } : toSubject(activeBoard, userId);
    const look = { ...untouchedFields(boardId, kept), ...unsentFields(boardId, kept) };
    if (Object.keys(pendingOf(boardId, kept)).length < Object.keys(kept).length) {
      StorageManager.changeUnsentLook(userId, board, (now) => pendingOf(boardId, now));
    }
    if (Object.keys(look).length > 0 && isAtHand(board, userId) && (isOpen || hasNetwork)) {
      sendLook(store, board, look);
    }
  }
});
