/*
 * Checks how the boards of a channel become sections, and how sections become rows with positions
 * and offsets. The last test joins the two lookups, from scroll offset to board and from board
 * back to offset, across a change of columns.
 */
import { beforeAll, expect, test } from 'vitest';
import { loadTexts } from '../../i18n/testing';
import { firstBoardAt, offsetOfBoard, offsetsOf, rowsOf } from './rows';
import { sectionsOf } from './sections';

// The expected titles are real texts, so these must be loaded before any section is made.
beforeAll(() => loadTexts());

const listing = {
  boardIds: ['a', 't', 'b'],
  templateIds: ['t'],
  filter: { id: 'all', boardIds: ['t'] },
  canCreateTemplate: true,
} as const;

/**
 * Spread after listing, this empties the boards but leaves canCreateTemplate true unless a case
 * sets it.
 */
const none = { boardIds: [], templateIds: [], filter: { id: 'all', boardIds: [] } } as const;

// Each section is written as its title, a colon and its ids, so one without a title starts with
// the colon. The tile for a new template stands among the ids but is not counted: one template
// gives (1) and two ids.
test.each([
  ['RECENT', listing, ['Recent canvases (3): a t b']],
  ['RECENT', { ...listing, ...none }, []],
  ['SEARCH', listing, ['Templates (1): t', 'Canvases (2): a b']],
  ['SEARCH', { ...listing, templateIds: [] }, ['Canvases (3): a t b']],
  ['PRIVATE_BOARDS', listing, [': a t b']],
  ['PRIVATE_BOARDS', { ...listing, ...none }, []],
  ['TEMPLATES', listing, ['All templates (1): createBoardId t']],
  ['TEMPLATES', { ...listing, ...none, canCreateTemplate: false }, ['All templates (0): ']],
  [
    'TEMPLATES',
    { ...listing, filter: { id: 'public_template', boardIds: ['t'] } as const },
    ['Public templates (1): t'],
  ],
])('%s with %o shows %o', (key, given, shown) => {
  const sections = sectionsOf({ channelId: `smart.${key}`, ...given });
  expect(sections.map(({ title, boardIds }) => `${title}: ${boardIds.join(' ')}`)).toEqual(shown);
});

test('boards stand in rows that know their place', () => {
  const rows = rowsOf(
    [
      { title: 'First', boardIds: ['a', 'b', 'c'] },
      { title: '', boardIds: ['d'] },
    ],
    2,
  );
  expect(rows).toMatchObject([
    { title: 'First' },
    { boardIds: ['a', 'b'], position: 1 },
    { boardIds: ['c'], position: 3 },
    { boardIds: ['d'], position: 4 },
  ]);
  // Four rows give five offsets, the last being the end of the list: 10 for the title, then 100
  // for each row of boards.
  expect(offsetsOf(rows, ({ kind }) => (kind === 'title' ? 10 : 100))).toEqual([
    0, 10, 110, 210, 310,
  ]);
});

test('the first board on the screen is found again when other numbers fit into a row', () => {
  const sections = [
    { title: 'First', boardIds: ['a', 'b', 'c'] },
    { title: 'Then', boardIds: ['d', 'e', 'f', 'g'] },
  ];
  const inColumns = (columns: number) => {
    const rows = rowsOf(sections, columns);
    return { rows, offsets: offsetsOf(rows, ({ kind }) => (kind === 'title' ? 10 : 100)) };
  };
  const [two, three] = [inColumns(2), inColumns(3)];
  // Two columns give offsets 0, 10, 110, 210, 220, 320, 420. At 215 the second title is on top, so
  // the board after it counts, which is the 4th.
  expect([0, 120, 215, 330].map((offset) => firstBoardAt(two, offset))).toEqual([1, 3, 4, 6]);
  // Three columns put boards 1 to 3 at 10, 4 to 6 at 120 and 7 at 220. A board inside a row leads
  // to the start of that row.
  expect([1, 3, 4, 6, 7].map((board) => offsetOfBoard(three, board))).toEqual([
    10, 10, 120, 120, 220,
  ]);
});
