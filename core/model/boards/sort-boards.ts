/*
 * Returns a sorted copy of a list of boards: the chosen order picks a key and a direction, and
 * sortBy does the rest.
 */
import { stringComparison } from '../../base/ordering';
import type { BoardInfo, BoardRecord } from './board-info';
import type { SortTypes } from './sort-types';

type Key = (board: BoardInfo) => string | number;

/** Boards with equal keys keep their order. The guests of the boards have no say in it. */
export function sortBoards(
  boards: readonly BoardInfo[],
  sort: SortTypes,
  records: ReadonlyMap<string, BoardRecord> = new Map(),
  _guests?: unknown,
): BoardInfo[] {
  // A missing record or an invalid date gives 0, and a time before the epoch is raised to 0, so
  // all of these tie as never opened.
  const openTime: Key = ({ boardId }) => Math.max(records.get(boardId)?.openAt.getTime() || 0, 0);
  switch (sort) {
    case 'A2Z':
      return sortBy(boards, name);
    case 'Z2A':
      return sortBy(boards, name, -1);
    case 'LASTVIEW':
      return sortBy(boards, openTime, -1);
    case 'LASTMODIFIED':
      return sortBy(boards, ({ lastEditAt = 0 }) => lastEditAt, -1);
    case 'EXPIRE':
      return sortBy(boards, (board) => board.expireAt);
    default:
      // A copy here too, so callers may change the result in every case.
      return [...boards];
  }
}

function name({ boardName }: BoardInfo): string {
  return (boardName || 'untitled').toLowerCase();
}

function sortBy(boards: readonly BoardInfo[], key: Key, direction: 1 | -1 = 1): BoardInfo[] {
  // Keys are computed once per board, and map makes the new array that sort then reorders in
  // place.
  return boards
    .map((board) => ({ board, key: key(board) }))
    .sort((first, second) => direction * stringComparison(first.key, second.key))
    .map(({ board }) => board);
}
