/*
 * Pins down the numbers that beside gives for a box of 320 by 300 next to a marker 36 points wide
 * and high.
 */
import { expect, test } from 'vitest';
import { beside } from './beside';

const within = { left: 64, top: 64, right: 1000, bottom: 700 };

// At left 800 the right side would end at 836 + 12 + 320 = 1168, beyond 1000, so the box goes to
// 800 - 12 - 320 = 468.
test.each([
  ['to the right', [500, 300], [548, 300]],
  ['to the left where the right has no room', [800, 300], [468, 300]],
  ['higher, near the lower edge', [500, 690], [548, 400]],
  ['at the upper edge, when the marker is above it', [500, -200], [548, 64]],
  ['at the edge, when the marker has left to the right', [1500, 300], [680, 300]],
  ['at the edge, when the marker has left to the left', [-900, 300], [64, 300]],
] as const)('stands %s', (_, [left, top], expected) => {
  const marker = { left, top, right: left + 36, bottom: top + 36 };
  expect(beside(marker, [320, 300], within)).toEqual(expected);
});

test('shows the beginning of what has no room at all', () => {
  const marker = { left: 200, top: 200, right: 236, bottom: 236 };
  // The largest x would be 300 - 320 = -20, below the smallest, 8. The smallest wins.
  const narrow = { left: 8, top: 64, right: 300, bottom: 200 };
  expect(beside(marker, [320, 300], narrow)).toEqual([8, 64]);
});
