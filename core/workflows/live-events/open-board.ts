import { put } from 'typed-redux-saga';
import type { BoardInfo } from '../../model/boards/board-info';
import { actions } from '../../store/actions';
import { isStillOpen } from '../steps/boards';
import { readState } from '../steps/state';

/** Brings a report into the open board, if that is the board it is about. */
export function* updateOpenBoard(boardId: string, fields: Partial<BoardInfo>) {
  const { activeBoard } = (yield* readState()).channel;
  if (activeBoard.boardId !== boardId) return;
  yield* put(actions.channel.setActiveBoard({ ...activeBoard, ...fields }));
}

export function* closeBoard(boardId: string) {
  if (yield* isStillOpen(boardId)) yield* put(actions.channel.setActiveBoard());
}
