/*
 * Checks which positions `searchInItems` returns, in which order, and how fast.
 */
import { expect, test } from 'vitest';
import { searchInItems } from './search-in-items';

const items = [['weekly plan'], ['a plan'], ['p-l-a-n'], ['axb'], ['trip', 'planning'], ['a.b']];

// For `plan`, items 0, 1 and 4 hold the word whole; item 2 has its letters apart and so comes
// last.
test.each([
  ['plan', [0, 1, 4, 2]],
  ['wpn', [0]],
  ['Plan', []],
  ['a.b', [5]],
  [' ', [0, 1]],
  ['', []],
])('%j finds %j', (query, found) => {
  expect(searchInItems(items, (names) => names, query)).toEqual(found);
});

test('a long name of equal characters is searched at once', () => {
  const begin = performance.now();
  expect(searchInItems(['a'.repeat(5000)], (name) => [name], `${'a'.repeat(30)}b`)).toEqual([]);
  expect(performance.now() - begin).toBeLessThan(500);
});
