/*
 * Checks the comparison of version texts and the verdict drawn from it, each with a table of
 * cases.
 */
import { expect, test } from 'vitest';
import { isVersionGreater, statusOf } from './versions';

// Parts count as numbers, so 2.10.0 is above 2.9.9. In the last row the third part has no
// counterpart, so neither is newer.
test.each([
  ['2.3.2', '2.3.1', true],
  ['2.10.0', '2.9.9', true],
  ['2.4', '2.3.1', true],
  ['1.5.0', '2.0.0', false],
  ['2.3.1', '2.3.1', false],
  ['2.4.1', '2.4', false],
])('%s against %s: newer is %s', (version, other, newer) => {
  expect(isVersionGreater(version, other)).toBe(newer);
});

const DAY = 24 * 3_600_000;

// Columns are own, store, last seen, time since the reminder and verdict. A version not seen
// before ends the pause early, and a higher major number ignores it.
test.each([
  ['2.3.1', '2.4.0', '', Infinity, 'deprecated'],
  ['2.3.1', '2.4.0', '2.4.0', 2 * DAY, 'uptodate'],
  ['2.3.1', '2.4.0', '2.4.0', 8 * DAY, 'deprecated'],
  ['2.3.1', '2.5.0', '2.4.0', 2 * DAY, 'deprecated'],
  ['2.3.1', '3.0.0', '3.0.0', 2 * DAY, 'notsupport'],
  ['2.3.1', '2.3.1', '', Infinity, 'uptodate'],
  ['2.0.0', '1.5.0', '', Infinity, 'uptodate'],
  ['2.3.1', '', '', Infinity, undefined],
])('%s with %s in the store', (own, store, lastSeen, sinceReminder, status) => {
  expect(statusOf({ own, store, lastSeen, sinceReminder })).toBe(status);
});
