/*
 * Checks which unit is chosen and how the count is rounded.
 */
import { expect, test } from 'vitest';
import { passTimeFormatter, type TimeUnit } from './elapsed-time';

const day = 24 * 60 * 60 * 1000;

// Counts round down, so -1.5 seconds become -2, and 359 days are 11 months of 30 days.
test.each<[passed: number, time: number, unit: TimeUnit]>([
  [0, 0, 'second'],
  [-1500, -2, 'second'],
  [90_000, 1, 'minute'],
  [30 * day, 1, 'month'],
  [359 * day, 11, 'month'],
  [400 * day, 1, 'year'],
])('%d ms ago is %d %s', (passed, time, unit) => {
  const now = new Date();
  expect(passTimeFormatter(new Date(now.getTime() - passed), now)).toEqual({ time, unit });
});

test('only the units asked for are used', () => {
  expect(passTimeFormatter(0, 3 * day, ['hour'])).toEqual({ time: 72, unit: 'hour' });
});
