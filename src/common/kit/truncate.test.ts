/*
 * Only texts over the length are cut; an odd length favours the start: 5 keeps 3 and 2.
 */
import { expect, test } from 'vitest';
import { truncate } from './truncate';

test.each([
  [undefined, undefined, ''],
  ['1234567890123456', undefined, '1234567890123456'],
  ['12345678901234567890', undefined, '12345678...34567890'],
  ['1234567890', 5, '123...90'],
])('"%s" cut to %s characters is "%s"', (text, length, cut) => {
  expect(truncate(text, length)).toBe(cut);
});
