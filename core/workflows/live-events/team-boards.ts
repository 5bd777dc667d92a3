import { put, type SagaGenerator } from 'typed-redux-saga';
import { isTrashChannel } from '../../model/channels/channel-kinds';
import { type ActionOf, actions } from '../../store/actions';
import { readState } from '../steps/state';
import { closeBoard, updateOpenBoard } from './open-board';
import { addBoardsIfShown } from './shown-boards';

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
  yield* updateOpenBoard(board.boardId, board);
  const { activeChannelId } = (yield* readState()).channel;
  if (sourceFolderId === activeChannelId) {
    yield* put(actions.channel.deleteBoards([board.boardId]));
  } else {
    yield* addBoardsIfShown([board]);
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
    yield* addBoardsIfShown([board]);
  }
}

export function* onTeamDeleteBoard({
  board,
}: ActionOf<'SAGA_ON_TEAM_DELETE_BOARD'>): SagaGenerator<void> {
  yield* updateOpenBoard(board.boardId, board);
  const { activeChannelId } = (yield* readState()).channel;
  yield* put(
    isTrashChannel(activeChannelId)
      ? actions.channel.addBoards([board])
      : actions.channel.deleteBoards([board.boardId]),
  );
}

export function* onTeamHardDeleteBoard({
  boardId,
}: ActionOf<'SAGA_ON_TEAM_HARD_DELETE_BOARD'>): SagaGenerator<void> {
  yield* closeBoard(boardId);
  yield* put(actions.channel.deleteBoards([boardId]));
}
