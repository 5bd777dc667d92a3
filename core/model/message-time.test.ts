import { expect, test } from 'vitest';
import { pbTimestampToMilliseconds } from './message-time';

test.each([
  [1_700_000_000_123_456_800, 1_700_000_000_123],
  // As a number this one is rounded up into the next second.
  ['1700000000999999999', 1_700_000_000_999],
  [1_700_000_000_999_999_999n, 1_700_000_000_999],
])('%s ns is %s ms', (nanoseconds, milliseconds) => {
  expect(pbTimestampToMilliseconds(nanoseconds)).toBe(milliseconds);
});
