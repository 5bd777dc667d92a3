/*
 * Checks where a menu is put around a selection, within a view and clear of bars, and when it may
 * stay where it was before. Bars are known to the code under test only through a function that
 * tells whether a point is covered.
 */
import { expect, test } from 'vitest';
import type { Rect } from '#drawing';
import { freePlace, placeFor } from './free-place';

const rect = (left: number, top: number, right: number, bottom: number): Rect => ({
  left,
  top,
  right,
  bottom,
});
const VIEW = rect(0, 0, 800, 600);
const BAR = rect(0, 0, 80, 600);
const TOP_BAR = rect(0, 0, 800, 60);

// In the first case the middle of the selection, 400, less half the menu's width gives 300, and
// its top, 300, less the height of 40 and a gap of 12 gives 248.
test.each([
  ['above the selection', rect(300, 300, 500, 400), [], [300, 248]],
  ['below it where there is no room above', rect(300, 20, 500, 100), [], [300, 112]],
  ['below it where a bar is above', rect(300, 100, 500, 200), [TOP_BAR], [300, 212]],
  ['beside a bar that covers its place', rect(90, 300, 130, 400), [BAR], [96, 248]],
  ['upon a selection that fills the view', rect(-10, -10, 900, 700), [TOP_BAR], [345, 76]],
])('the menu stands %s', (_, around, bars, expected) => {
  const isCovered = (x: number, y: number) =>
    bars.some((bar) => x >= bar.left && x < bar.right && y >= bar.top && y < bar.bottom);
  // Expected places beside a bar are 16 past its edge, as 96 is past 80, so a deviation below 16
  // still keeps the menu off it.
  const [x, y] = freePlace([200, 40], around, VIEW, isCovered);
  // Bars are only felt for.
  expect(Math.abs(x - (expected[0] ?? 0))).toBeLessThan(16);
  expect(Math.abs(y - (expected[1] ?? 0))).toBeLessThan(16);
});

test('the menu stays while its selection does, though it grows and is covered', () => {
  const never = () => false;
  const place = { around: rect(300, 300, 500, 400), within: VIEW };
  const first = placeFor([200, 40], place, never);
  // The area is a new object with equal numbers, so staying must depend on its values, not its
  // identity.
  const grown = placeFor([240, 40], { ...place, around: { ...place.around } }, () => true, first);
  expect(grown.at).toEqual(first.at);
  // From 300 a width of 560 would reach 860, beyond the view, so the menu moves left until 12
  // remain at the edge.
  expect(placeFor([560, 40], place, never, grown).at[0]).toBe(800 - 12 - 560);
  const moved = { ...place, around: rect(100, 300, 300, 400) };
  expect(placeFor([200, 40], moved, never, grown).at[0]).toBe(100);
});
