/*
 * Checks which names a search finds: case and outer blanks don't count, the characters' order
 * does, signs such as the dot stand for themselves, and no match spans a line break.
 */
import { expect, test } from 'vitest';
import { fuzzyMatchReg } from './fuzzy-match';

test.each([
  [' ad ', 'Ada', true],
  ['ak', 'Ada Kim', true],
  ['ka', 'Ada Kim', false],
  ['a.c', 'abc', false],
  ['a^-]', 'x a^ -]', true],
  ['aa', 'bab', false],
  ['', 'anything', true],
  ['ab', 'a\nb', false],
])('searching for "%s" in "%s" gives %s', (search, name, isFound) => {
  expect(fuzzyMatchReg(search).test(name)).toBe(isFound);
});

test('a name made to hold up the search does not', () => {
  const started = performance.now();
  // No "b" ever comes, so a pattern that tried every way to share out the equal characters would
  // run far beyond the second allowed below.
  expect(fuzzyMatchReg('aaaaaaab').test('a'.repeat(10_000))).toBe(false);
  expect(performance.now() - started).toBeLessThan(1000);
});
