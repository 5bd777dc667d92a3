/*
 * Merges two changes of one text: a row holds the text both started from, what stands there now,
 * what one's own change made of it, and the outcome.
 */
import { expect, test } from 'vitest';
import { mergedText } from './merged-text';

test.each([
  ['one two', 'one two three', 'zero one two', 'zero one two three'],
  ['one two', 'one', 'one two three', 'one three'],
  ['one two', 'one 2', 'one TWO', 'one 2TWO'],
  ['one two three', 'one three', 'one two and three', 'one and three'],
  ['', 'Maya', 'Jonas', 'MayaJonas'],
  ['a 🙂 b', 'a 🙃 b', 'a 🙂 b c', 'a 🙃 b c'],
  ['🙂', '🙃', '🙁', '🙃🙁'],
  ['one two', 'one', 'one', 'one'],
  ['tea', 'soup', 'stew', 'soupstew'],
  ['tea', 's', 's', 'ss'],
  ['a soup', 'a stew', 'a soap', 'a stewsoap'],
  ['silk', 'milk', 'sill', 'milksill'],
  ['soup', 'Soup', 'soups', 'Soups'],
  ['one two three', 'one three', 'one twoo three', 'one twoo three'],
  ['milk', 'mi\nlk', 'mi\nlk', 'mi\n\nlk'],
  ['你好世界', '你好土界', '你X界', '你土X界'],
])('of "%s" one makes "%s", the other "%s": "%s"', (from, present, to, both) => {
  // The present text goes first here, though the rows begin with the common one; swapped,
  // "soupstew" would fail.
  expect(mergedText(present, from, to)).toBe(both);
});
