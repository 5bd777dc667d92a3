/*
 * Pins down the text helpers by worked values, above all at their edges: unreadable colours,
 * missing texts and lengths that do not fit.
 */
import { expect, test } from 'vitest';
import { parseCssColor } from './css-color';
import { getHashCode } from './hash-code';
import { getTextLineBroken } from './line-breaks';
import { replaceMacros } from './placeholders';

test.each([
  ['#FFF', [255, 255, 255]],
  ['#0a1B2c', [10, 27, 44]],
  ['RGB ( 1 , 2,300 )', [1, 2, 300]],
  ['#FFFF', [9, 9, 9]],
  ['a #FFF', [9, 9, 9]],
  ['', [9, 9, 9]],
])('the colour "%s" is %j', (text, color) => {
  expect(parseCssColor(text, [9, 9, 9])).toEqual(color);
});

// For "ab" this is 97 * 31 + 98 = 3105; a longer text wraps around at 32 bits and may turn
// negative.
test.each([
  [undefined, 0],
  ['a', 97],
  ['ab', 3105],
  ['a long name of a person', -1753822035],
])('the hash of "%s" is %d', (text, hash) => {
  expect(getHashCode(text)).toBe(hash);
});

test('placeholders without a value stay', () => {
  // Every object inherits "constructor", so this one shows that inherited values do not count.
  const text = '$(count) of $(total) in $(constructor)';
  expect(replaceMacros(text, { count: '3', total: '' })).toBe('3 of $(total) in $(constructor)');
});

test('the last line takes whatever is left', () => {
  expect(getTextLineBroken('abcdefgh', [2, 3, 1])).toBe('ab\ncde\nfgh');
  expect(getTextLineBroken('abcdefgh', [2])).toBe('abcdefgh');
});
