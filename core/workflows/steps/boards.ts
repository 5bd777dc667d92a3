import { put } from 'typed-redux-saga';
import { type AppAction, actions } from '../../store/actions';
import { readState } from './state';
import { putOwnChange } from './with-news';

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

/**
 * Counts pages that were made or deleted from the record as it is now, so that requests that overlap
 * add up. If the number was told while the request was under way, the pages are in it.
 */
export function* changePageCount(boardId: string, change: number, news: AppAction[]) {
  const isTold = news.some(
    (told) =>
      told.type === 'UPDATE_BOARD_FIELDS' &&
      told.boardId === boardId &&
      told.fields.pageCount !== undefined,
  );
  const board = yield* findBoard(boardId);
  if (isTold || board?.pageCount === undefined) return;
  const pageCount = Math.max(0, board.pageCount + change);
  yield* putOwnChange(actions.channel.updateBoardFields(boardId, { pageCount }));
}
