import { put } from 'typed-redux-saga';
import { EventBus, EventNames } from '../../base/events/event-bus';
import type { BoardInfo } from '../../model/boards/board-info';
import { actions } from '../../store/actions';
import { isOwnDeletion } from '../boards/own-deletions';
import { isStillOpen } from '../steps/boards';
import { readState } from '../steps/state';

/** Brings a report into the open board, if that is the board it is about. */
export function* updateOpenBoard(boardId: string, fields: Partial<BoardInfo>) {
  const { activeBoard } = (yield* readState()).channel;
  if (activeBoard.boardId !== boardId) return;
  yield* put(actions.channel.setActiveBoard({ ...activeBoard, ...fields }));
}

/** The board is gone for good: whoever has it before their eyes is told. */
export function* closeBoard(boardId: string) {
  if (!(yield* isStillOpen(boardId))) return;
  const isNews = !isOwnDeletion(boardId);
  yield* put(actions.channel.setActiveBoard());
  if (isNews) EventBus.default.emit(EventNames.DELETE_BOARDS_NOW);
}
