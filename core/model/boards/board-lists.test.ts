/*
 * Checks how lists of boards are sorted, searched and filtered, using small boards laid over
 * IdleBoard. Results are compared as joined strings, so a wrong order fails as surely as a wrong
 * member.
 */
import { expect, test } from 'vitest';
import { boardFilters } from './board-filters';
import { type BoardInfo, IdleBoard } from './board-info';
import { searchBoards } from './search-boards';
import { sortBoards } from './sort-boards';
import type { SortTypes } from './sort-types';

function board(boardId: string, fields: Partial<BoardInfo> = {}): BoardInfo {
  // The name defaults to the identifier; fields come last so that a test can override it, even
  // with an empty name.
  return { ...IdleBoard, boardId, boardName: boardId, ...fields };
}

const ids = (boards: BoardInfo[]) => boards.map(({ boardId }) => boardId).join(' ');

// The nameless board sorts as "untitled", between Tree and vase. Under EXPIRE, Tree and vase share
// the key 0 and keep their order.
test.each<[SortTypes, string]>([
  ['A2Z', 'Tree nameless vase Wall'],
  ['Z2A', 'Wall vase nameless Tree'],
  ['LASTVIEW', 'vase nameless Tree Wall'],
  ['LASTMODIFIED', 'Wall nameless Tree vase'],
  ['EXPIRE', 'Tree vase Wall nameless'],
  ['NONE', 'nameless Tree vase Wall'],
])('%s: %s', (sort, order) => {
  const boards = [
    board('nameless', { boardName: '', lastEditAt: 2, expireAt: 9 }),
    board('Tree', { lastEditAt: 2 }),
    board('vase', { lastEditAt: 1 }),
    board('Wall', { lastEditAt: 3, expireAt: 8 }),
  ];
  const records = new Map([
    ['vase', { boardId: 'vase', openAt: new Date(5) }],
    ['Wall', { boardId: 'Wall', openAt: new Date(-5) }],
  ]);
  expect(ids(sortBoards(boards, sort, records))).toBe(order);
  // Sorting must leave the given array untouched.
  expect(ids(boards)).toBe('nameless Tree vase Wall');
});

test.each([
  ['plan', 'My PLAN|pool, lean'],
  ['P.n', ''],
  ['titled', 'Untitled'],
  ['nalp', ''],
])('the keyword "%s" finds %s', (keyword, found) => {
  // "pool, lean" holds p, l, a, n in order but apart, so it follows the exact match. In the third
  // name a line break parts the letters, which rules it out.
  const names = ['pool, lean', 'My PLAN', 'p\nlan', ''];
  const boards = names.map((boardName) => board('id', { boardName }));
  const result = searchBoards(boards, keyword, 'Untitled');
  expect(result.map(({ boardName }) => boardName).join('|')).toBe(found);
});

test('an empty keyword gives the list as it is', () => {
  const boards = [board('a', { boardName: '' })];
  // The very same array comes back, and no untitled name is written into it.
  expect(searchBoards(boards, '', 'Untitled')).toBe(boards);
  expect(boards[0]?.boardName).toBe('');
});

// Expected identifiers stand in the order of boardFilters.
test.each<[Partial<BoardInfo>, string]>([
  [{ isOwner: true }, 'all mine shared_with_me'],
  [{ isCreator: true, isStarred: true }, 'all mine starred'],
  [{ isCreator: true, isPublicTemplate: true, teamId: 'plim.1' }, 'all mine public_template'],
  [{ isCreator: true, teamId: 'team.1', shareType: 'team_view' }, 'all mine team team_public'],
  [{ isCreator: true, teamId: 'team.1', shareType: undefined }, 'all mine team'],
])('%j passes %s', (fields, passed) => {
  const passing = boardFilters.filter(({ filter }) => filter(board('a', fields)));
  expect(passing.map(({ id }) => id).join(' ')).toBe(passed);
});
