/*
 * Applies live reports that boards were put into or taken out of a channel or folder. The new
 * place is written into the boards' fields first. After a placement the boards are fetched if the
 * open list may show them, and after a removal those in the current list are checked again.
 */
import { put, type SagaGenerator } from 'typed-redux-saga';
import type { BoardInfo } from '../../model/boards/board-info';
import { type ActionOf, actions } from '../../store/actions';
import { readState } from '../steps/state';
import { fetchAndShowBoards } from './fetch-boards';
import { listsBoardsOfAllPlaces, recheckBoardsInView } from './shown-boards';

export function* onAddBoardsToChannel({
  channelId,
  boardIds,
}: ActionOf<'SAGA_ON_ADD_BOARD_TO_CHANNEL'>): SagaGenerator<void> {
  yield* placeBoards(boardIds, channelId, { channelId });
}

export function* onAddBoardsToFolder({
  folderId,
  boardIds,
}: ActionOf<'SAGA_ON_ADD_BOARD_TO_FOLDER'>): SagaGenerator<void> {
  yield* placeBoards(boardIds, folderId, { folderId });
}

// The place left goes unread: after the user's own moves it names the list on the screen.

export function* onDeleteBoardsFromChannel({
  boardIds,
}: ActionOf<'SAGA_ON_DELETE_BOARD_FROM_CHANNEL'>): SagaGenerator<void> {
  yield* displaceBoards(boardIds, { channelId: '' });
}

export function* onDeleteBoardsFromFolder({
  boardIds,
}: ActionOf<'SAGA_ON_DELETE_BOARD_FROM_FOLDER'>): SagaGenerator<void> {
  yield* displaceBoards(boardIds, { folderId: '' });
}

/**
 * Just one of the two keys is given, so a change of channel leaves the folder field alone and the
 * reverse.
 */
type Place = Pick<BoardInfo, 'channelId'> | Pick<BoardInfo, 'folderId'>;

function* placeBoards(boardIds: string[], placeId: string, place: Place) {
  yield* setPlace(boardIds, place);
  const { activeChannelId } = (yield* readState()).channel;
  // A board new to this list may be missing from the store, where updating its fields would not
  // make it appear, so it is fetched.
  if (activeChannelId === placeId || listsBoardsOfAllPlaces(activeChannelId)) {
    yield* fetchAndShowBoards(boardIds);
  }
}

function* displaceBoards(boardIds: string[], place: Place) {
  yield* setPlace(boardIds, place);
  const { boards } = (yield* readState()).channel;
  // The state is read after the place was written, so the check sees the boards with their new
  // fields.
  yield* recheckBoardsInView(boards.filter(({ boardId }) => boardIds.includes(boardId)));
}

function* setPlace(boardIds: string[], place: Place) {
  for (const boardId of boardIds) yield* put(actions.channel.updateBoardFields(boardId, place));
}
