/*
 * Reduces the actions that load, add, sort, delete and edit boards. Copies of one board may stand
 * in the shown list, in the cached lists and on the canvas, so edits run through changeEverywhere.
 * The set of starred ids is kept beside them and stamped onto a list that is set. Added boards,
 * and edits that touch the sort field, send the shown list through inActiveOrder again; SET_BOARDS
 * takes the order it is given.
 */
import { AsyncStates } from '../../../model/async-states';
import { type BoardInfo, IdleBoard } from '../../../model/boards/board-info';
import { sortBoards } from '../../../model/boards/sort-boards';
import { isStarredChannel, isTemplatesChannel } from '../../../model/channels/channel-kinds';
import { type FateReport, isGoneBy, reportedBoard } from '../../fate-reports';
import { removeItems, updateItems } from '../../lists';
import { getActiveChannel } from '../../selectors/channels';
import { change, type SliceCases } from '../../slice';
import { type ChannelState, changeCached, inActiveOrder } from './state';

/** The boards with the stars of the set; while it is empty nothing is known, and they keep their own. */
export function withStars(boards: BoardInfo[], starred: ReadonlySet<string>): BoardInfo[] {
  if (starred.size === 0) return boards;
  return updateItems(boards, (board) => change(board, { isStarred: starred.has(board.boardId) }));
}

/** A board without an identifier cannot be opened, and would stand for "no board" where one is named. */
const named = (boards: BoardInfo[]) => removeItems(boards, ({ boardId }) => !boardId);

/** Own templates stand before the public ones. */
function addTemplates(listed: BoardInfo[], added: BoardInfo[]): BoardInfo[] {
  // Listed copies of added boards go first, so the new copy stands among the added ones. With a, p
  // listed and p public, adding b, a keeps p, end is 1 - 1 = 0, and the result is b, a, p.
  const addedIds = new Set(added.map(({ boardId }) => boardId));
  const kept = listed.filter(({ boardId }) => !addedIds.has(boardId));
  // Counting from the back finds the boundary only while the public templates stand together at
  // the end of the list.
  const end = kept.length - kept.filter(({ isPublicTemplate }) => isPublicTemplate).length;
  return [...kept.slice(0, end), ...added, ...kept.slice(end)];
}

/** A listed board is replaced where it stands, others go to the end. */
function addToList(listed: BoardInfo[], added: BoardInfo[]): BoardInfo[] {
  // Setting a key again in a Map keeps its first position but takes the last value: a, c with a
  // newer c and b added gives a, newer c, b.
  const byId = new Map([...listed, ...added].map((board) => [board.boardId, board]));
  return [...byId.values()];
}

/** Whether a change of these fields can move a board within a list of this order. */
function affectsOrder(fields: Partial<BoardInfo>, sort?: string): boolean {
  // The presence of the key counts, not its value. In other orders, LASTVIEW among them, no board
  // field moves a board; opening times live in boardRecords.
  if (sort === 'A2Z' || sort === 'Z2A') return 'boardName' in fields;
  return sort === 'LASTMODIFIED' && 'lastEditAt' in fields;
}

/** Where the user returns to, a board that has gone or come back since isn't shown as it was. */
function uncacheDecided(state: ChannelState, report: FateReport): ChannelState {
  const decided = reportedBoard(report);
  // Undefined means that the report settles nothing; a board that is gone and one that is back
  // both leave the cached lists.
  if (isGoneBy(report, decided) === undefined) return state;
  return changeCached(state, (boards) => removeItems(boards, ({ boardId }) => boardId === decided));
}

/** On the canvas, and in all lists. */
function changeEverywhere(
  state: ChannelState,
  update: (board: BoardInfo) => BoardInfo,
): ChannelState {
  // Where no copy changes, the very state that came in goes out, which UPDATE_BOARD_FIELDS tests
  // for.
  return change(
    changeCached(state, (boards) => updateItems(boards, update)),
    { boards: updateItems(state.boards, update), activeBoard: update(state.activeBoard) },
  );
}

export const boardListCases: SliceCases<ChannelState> = {
  SET_BOARDS_PENDING: (state) => change(state, { boardsState: AsyncStates.PENDING }),
  /** The open board stays: that a list cannot be read is no reason to stop drawing. */
  SET_BOARDS_IDLE: (state) =>
    change(state, { boards: [], boardsState: AsyncStates.IDLE, isListUnknown: true }),
  SET_BOARDS: (state, { boards: given, activeBoardId, isUnknown = false }) => {
    // Nameless boards must go first, or an empty activeBoardId could open one.
    const boards = withStars(named(given), state.starredBoardIds);
    // A board that is already open keeps the object held, even if the list brings a newer copy. An
    // id that isn't in the list leaves the open board too.
    const isOpen = state.activeBoard.boardId === activeBoardId;
    const opened = isOpen ? undefined : boards.find(({ boardId }) => boardId === activeBoardId);
    return change(state, {
      boards,
      boardsState: AsyncStates.DONE,
      isListUnknown: isUnknown,
      activeBoard: opened ?? state.activeBoard,
    });
  },
  ADD_BOARDS: (state, { boards: given }) => {
    const added = named(given);
    if (added.length === 0) return state;
    // Stars that arrive with boards only join the set; an unstarred copy removes none.
    const starred = added.filter(
      ({ boardId, isStarred }) => isStarred && !state.starredBoardIds.has(boardId),
    );
    const add = isTemplatesChannel(state.activeChannelId) ? addTemplates : addToList;
    return change(state, {
      boards: inActiveOrder(state, add(state.boards, added)),
      starredBoardIds:
        starred.length > 0
          ? new Set([...state.starredBoardIds, ...starred.map(({ boardId }) => boardId)])
          : state.starredBoardIds,
    });
  },
  // Takes boards from the shown list only; cached lists and the open board stay.
  DELETE_BOARDS: (state, { boardIds }) => {
    const deleted = new Set(boardIds);
    return change(state, {
      boards: removeItems(state.boards, ({ boardId }) => deleted.has(boardId)),
    });
  },
  SORT_BOARDS: (state, { sorting, guests }) => {
    const channel = getActiveChannel({ channel: state });
    if (!sorting || !channel) return state;
    // The order is stored on the channel as well, since inActiveOrder reads it from there for
    // boards that come later.
    return change(state, {
      channels: updateItems(state.channels, (listed) =>
        listed === channel ? change(listed, { sort: sorting }) : listed,
      ),
      boards: sortBoards(state.boards, sorting, state.boardRecords, guests),
    });
  },
  SET_ACTIVE_BOARD: (state, { board }) => change(state, { activeBoard: board ?? IdleBoard }),

  UPDATE_BOARD_FIELDS: (state, { boardId, fields }) => {
    const update = (board: BoardInfo) =>
      board.boardId === boardId ? change(board, fields) : board;
    const next = changeEverywhere(state, update);
    // A board held nowhere ends here, before its star could enter starredBoardIds.
    if (next === state) return state;

    let { boards, starredBoardIds } = next;
    if (fields.isStarred !== undefined) {
      const starred = new Set(starredBoardIds);
      if (fields.isStarred) starred.add(boardId);
      else starred.delete(boardId);
      starredBoardIds = starred;
      if (!fields.isStarred && isStarredChannel(state.activeChannelId)) {
        boards = removeItems(boards, (board) => board.boardId === boardId);
      }
    }
    const sort = getActiveChannel({ channel: next })?.sort;
    if (affectsOrder(fields, sort)) boards = inActiveOrder(next, boards);
    return change(next, { boards, starredBoardIds });
  },
  SET_STARRED_BOARDIDS: (state, { boardIds }) =>
    change(state, {
      starredBoardIds: boardIds,
      boards: [...withStars(state.boards, boardIds)],
      activeBoard: change(state.activeBoard, {
        isStarred: boardIds.has(state.activeBoard.boardId),
      }),
    }),
  SAGA_ON_USER_BOARD_UPDATE: uncacheDecided,
  SAGA_ON_TEAM_DELETE_BOARD: uncacheDecided,
  SAGA_ON_TEAM_UNDELETE_BOARD: uncacheDecided,
  SAGA_ON_TEAM_HARD_DELETE_BOARD: uncacheDecided,
  UPDATE_BOARDS_FOLDER_ID: (state, { boardIds, folderId }) => {
    const update = (board: BoardInfo) =>
      boardIds.includes(board.boardId) ? change(board, { folderId }) : board;
    return changeEverywhere(state, update);
  },
};
