import { put } from 'typed-redux-saga';
import { type AppAction, actions } from '../../store/actions';
import { readState } from './state';

export function* isStillOpen(boardId: string) {
  const { channel } = yield* readState();
  return channel.activeBoard.boardId === boardId;
}

/**
 * For what a reply changes on the canvas: the user may have gone to another board, which it must
 * not reach.
 */
export function* putIfStillOpen(boardId: string, ...changes: AppAction[]) {
  if (!(yield* isStillOpen(boardId))) return;
  for (const change of changes) yield* put(change);
}

export function* findListed(boardId: string) {
  const { channel } = yield* readState();
  return channel.boards.find((board) => board.boardId === boardId);
}

/** The record of a board that is open or listed. */
export function* findBoard(boardId: string) {
  const { channel } = yield* readState();
  return [channel.activeBoard, ...channel.boards].find((board) => board.boardId === boardId);
}

/** Counts from the record as it is now, so that changes that overlap add up. */
export function* changePageCount(boardId: string, change: number) {
  const board = yield* findBoard(boardId);
  if (board?.pageCount === undefined) return;
  const pageCount = Math.max(0, board.pageCount + change);
  yield* put(actions.channel.updateBoardFields(boardId, { pageCount }));
}
