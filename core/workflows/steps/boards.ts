import { put } from 'typed-redux-saga';
import { actions } from '../../store/actions';
import { readState } from './state';

/** Asked after every reply that changes what the canvas shows: the user may have moved on. */
export function* isStillOpen(boardId: string) {
  const { channel } = yield* readState();
  return channel.activeBoard.boardId === boardId;
}

/** The record of a board that is open or listed. */
export function* findBoard(boardId: string) {
  const { channel } = yield* readState();
  return [channel.activeBoard, ...channel.boards].find((board) => board.boardId === boardId);
}

/** Counts from the record as it is now, so that changes that overlap add up. */
export function* changePageCount(boardId: string, change: number) {
  const board = yield* findBoard(boardId);
  if (!board) return;
  const pageCount = Math.max(0, board.pageCount + change);
  yield* put(actions.channel.updateBoardFields(boardId, { pageCount }));
}
