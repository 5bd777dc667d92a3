/*
 * Brings what happened to a team's boards into the open board and the list on the screen. Reports
 * of new boards go straight to `addBoardsIfShown`, which drops those that don't belong in the
 * active channel. Moves, deletions and restorations first update the open board, then take the
 * board out of the list or put it in, depending on the active channel.
 */
import { put, type SagaGenerator } from 'typed-redux-saga';
import type { BoardInfo } from '../../model/boards/board-info';
import { isTrashChannel } from '../../model/channels/channel-kinds';
import { type ActionOf, actions } from '../../store/actions';
import { readState } from '../steps/state';
import { fetchAndShowBoards } from './fetch-boards';
import { closeBoard, updateOpenBoard } from './open-board';
import { addBoardsIfShown, isOfSource } from './shown-boards';

export function* onTeamCreateBoard({
  board,
}: ActionOf<'SAGA_ON_TEAM_CREATE_BOARD'>): SagaGenerator<void> {
  yield* addBoardsIfShown([board]);
}

export function* onAddBoards({ boards }: ActionOf<'SAGA_ON_ADD_BOARDS'>): SagaGenerator<void> {
  yield* addBoardsIfShown(boards);
}

export function* onTeamMoveBoard({
  sourceFolderId,
  board,
}: ActionOf<'SAGA_ON_TEAM_MOVE_BOARD'>): SagaGenerator<void> {
  // This comes before the question of lists, since the open board must follow the move even if the
  // channel on the screen doesn't list it.
  yield* updateOpenBoard(board.boardId, board);
  const { activeChannelId } = (yield* readState()).channel;
  // With a move from `F` to `G`, the board leaves the list while `F` is shown. In any other
  // channel it is listed if it belongs there.
  if (sourceFolderId === activeChannelId) {
    yield* put(actions.channel.deleteBoards([board.boardId]));
  } else {
    yield* showBoard(board);
  }
}

export function* onTeamUndeleteBoard({
  board,
}: ActionOf<'SAGA_ON_TEAM_UNDELETE_BOARD'>): SagaGenerator<void> {
  yield* updateOpenBoard(board.boardId, board);
  const { activeChannelId } = (yield* readState()).channel;
  if (isTrashChannel(activeChannelId)) {
    yield* put(actions.channel.deleteBoards([board.boardId]));
  } else {
    // The list of stars leaves out what is in the trash, so that the report can't tell of this one.
    yield* fetchAndShowBoards([board.boardId]);
  }
}

/** The report doesn't say what others' boards allow the user by name. */
function* showBoard(board: BoardInfo) {
  // For the user's own boards the report is enough, which saves a request.
  if (board.isCreator) yield* addBoardsIfShown([board]);
  else yield* fetchAndShowBoards([board.boardId]);
}

export function* onTeamDeleteBoard({
  board,
}: ActionOf<'SAGA_ON_TEAM_DELETE_BOARD'>): SagaGenerator<void> {
  yield* updateOpenBoard(board.boardId, board);
  const home = yield* readState();
  if (!isTrashChannel(home.channel.activeChannelId)) {
    yield* put(actions.channel.deleteBoards([board.boardId]));
  } else if (board.isOwner && isOfSource(board, home)) {
    // The trash holds what the user made.
    yield* put(actions.channel.addBoards([board]));
  }
}

export function* onTeamHardDeleteBoard({
  boardId,
}: ActionOf<'SAGA_ON_TEAM_HARD_DELETE_BOARD'>): SagaGenerator<void> {
  // `closeBoard` does nothing unless the board is open, so the list is cleared separately.
  yield* closeBoard(boardId);
  yield* put(actions.channel.deleteBoards([boardId]));
}
