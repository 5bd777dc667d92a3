/*
 * Fetches boards by id and adds them to the home's list, corrected by what happened to boards
 * while the request was under way. The changes recorded during the request are applied to each
 * fetched board in order, and the work is dropped once the home shows another view.
 */
import { call } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { Log } from '../../base/logging/log';
import type { BoardInfo } from '../../model/boards/board-info';
import type { ActionOf } from '../../store/actions';
import type { AppState } from '../../store/state';
import { isSameView } from '../boards/home-view';
import { insist } from '../steps/insist';
import { readState } from '../steps/state';
import { withNews } from '../steps/with-news';
import { addBoardsIfShown } from './shown-boards';

const boardChanges = [
  'SET_BOARDS',
  'ADD_BOARDS',
  'DELETE_BOARDS',
  'UPDATE_BOARD_FIELDS',
  'UPDATE_BOARDS_FOLDER_ID',
] as const;
type BoardChange = ActionOf<(typeof boardChanges)[number]>;

/** Adds boards of which the service has told, as far as the home shows them where it is now. */
export function* fetchAndShowBoards(boardIds: string[]) {
  const asked = yield* readState();
  const isOnScreen = (now: AppState) => isSameView(asked, now);
  const ask = () =>
    withNews(call(getApi().getBoardByIds, { boardIds }), boardChanges, (_change, now) =>
      isOnScreen(now),
    );
  try {
    const answer = yield* insist(ask, isOnScreen);
    // The view can change between the answer and this step, so the state is read afresh.
    if (!answer || !isOnScreen(yield* readState())) return;
    const { reply, news, putReply } = answer;
    // A board travels as a list of one or none, which flatMap flattens. Old followed by a rename
    // gives one board called New; a deletion after that gives none.
    const boards = reply.boards.flatMap((board) => news.reduce(afterChange, [board]));
    if (boards.length > 0) yield* addBoardsIfShown(boards, putReply);
  } catch (error) {
    Log.error('Failed to fetch reported boards: ', error);
  }
}

/** What becomes of a fetched board by a newer change: none is left of it when the list knows better. */
function afterChange([board]: BoardInfo[], change: BoardChange): BoardInfo[] {
  if (!board) return [];
  const { boardId } = board;
  switch (change.type) {
    case 'SET_BOARDS':
      // A list that is marked unknown settles nothing about the board. Any other list is newer
      // than the reply and decides, whether it holds the board or not.
      return change.isUnknown ? [board] : [];
    case 'ADD_BOARDS':
      return change.boards.some((added) => added.boardId === boardId) ? [] : [board];
    case 'DELETE_BOARDS':
      return change.boardIds.includes(boardId) ? [] : [board];
    case 'UPDATE_BOARD_FIELDS':
      return [change.boardId === boardId ? { ...board, ...change.fields } : board];
    case 'UPDATE_BOARDS_FOLDER_ID':
      return [change.boardIds.includes(boardId) ? { ...board, folderId: change.folderId } : board];
  }
}
