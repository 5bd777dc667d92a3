/*
 * Gives components the open board, the list of boards with its filter and selection, and the means
 * to change how the list is shown. All of it lives in the channel state. Lists of ids are derived
 * from the boards through memos, since filter and map build a new array on every run, and a new
 * array looks like a change even when its content is equal.
 */
import { Log } from '../../base/logging/log';
import { memoizeLast } from '../../base/memoize-last';
import { type BoardInfo, boardTypes, isOfflineBoard } from '../../model/boards/board-info';
import { channel } from '../../store/actions/channel';
import { getListedBoard, getListedBoards } from '../../store/selectors';
import { makeDispatcher, makePerformer, makeReader } from '../make-accessor';

const idOf = ({ boardId }: BoardInfo) => boardId;

export const useActiveBoard = makeReader(({ channel }) => channel.activeBoard);
export const useActiveBoardId = makeReader(({ channel }) => channel.activeBoard.boardId);
export const useActiveBoardSource = makeReader(({ channel }) => channel.activeBoard.source);
/** For views that show the open board but not when it was edited, which changes with every stroke. */
export const usePartialActiveBoard = makeReader(
  ({ channel }): BoardInfo => ({ ...channel.activeBoard, lastEditAt: 0 }),
);
export const useIsActiveBoard = makeReader(
  ({ channel }, boardId: string) => channel.activeBoard.boardId === boardId,
);
export const useIsActiveBoardOffline = makeReader(({ channel }) =>
  isOfflineBoard(channel.activeBoard.boardId),
);

const idsOf = memoizeLast((boards: BoardInfo[]) => boards.map(idOf));
/**
 * The test function is an input like the list: a new function counts as a change, even if it picks
 * the same boards.
 */
const filteredIds = memoizeLast((boards: BoardInfo[], test: (board: BoardInfo) => boolean) =>
  boards.filter(test).map(idOf),
);
/**
 * Has a memo of its own, so that it and filteredIds don't displace each other's result when both
 * are in use. The type is checked first, so the filter runs on templates alone.
 */
const filteredTemplateIds = memoizeLast(
  (boards: BoardInfo[], test: (board: BoardInfo) => boolean) =>
    boards.filter((board) => board.boardType === boardTypes.TEMPLATE && test(board)).map(idOf),
);

export const useBoards = makeReader(({ channel }) => channel.boards);
export const useBoardIds = makeReader(({ channel }) => idsOf(channel.boards));
export const useBoardById = makeReader(getListedBoard);
export const useBoardsState = makeReader(({ channel }) => channel.boardsState);
export const useBoardsFilter = makeReader(({ channel }) => channel.boardFilter);
export const useFilteredBoardIds = makeReader(({ channel }) =>
  filteredIds(channel.boards, channel.boardFilter.filter),
);
export const useFilteredTemplateIds = makeReader(({ channel }) =>
  filteredTemplateIds(channel.boards, channel.boardFilter.filter),
);

export const useSelectedBoardIds = makeReader(({ channel }) => channel.selectedBoardIds);
export const useSelectedBoards = makeReader((state) =>
  getListedBoards(state, state.channel.selectedBoardIds),
);
export const useIsSelectedBoard = makeReader(({ channel }, boardId: string) =>
  channel.selectedBoardIds.includes(boardId),
);

/**
 * Walks the list, not the identifiers: with boards a, b, c and the ids c, a it returns a, c.
 * Unknown ids are left out, and an id given twice yields its board once.
 */
const boardFinder = memoizeLast(
  (boards: BoardInfo[]) => (boardIds: string[]) =>
    boards.filter(({ boardId }) => boardIds.includes(boardId)),
);
/** The callback keeps the order of the list that it was made for. */
export const useGetBoardsByIds = makeReader(({ channel }) => boardFinder(channel.boards));

/** The callback keeps the order of the identifiers, and looks into the list of the moment. */
export const useBoardIdsToBoardsTranslator = makePerformer(({ getState }, boardIds: string[]) => {
  const boards = getListedBoards(getState(), boardIds);
  // A shorter result is logged but still returned, so callers must not match boards to identifiers
  // by position.
  if (boards.length < boardIds.length) {
    Log.info(
      `useBoardIdsToBoardsTranslator r.length: ${boards.length} boardIds.length: ${boardIds.length}`,
    );
  }
  return boards;
});

export const useBoardGridMode = makeReader(({ channel }) => channel.boardGridMode);
export const useSetBoardGridMode = makeDispatcher(channel.setBoardGridMode);
export const useSetBoardsFilter = makeDispatcher(channel.setBoardsFilter);
/**
 * Sorting goes through a saga action, unlike the two setters above.
 */
export const useSetSortType = makeDispatcher(channel.sagaSortBoards);
