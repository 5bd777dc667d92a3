/*
 * Follows areas of the page through `usualArea` and `fitted` to what the view finally shows, and
 * checks the areas for lists directly.
 */
import { expect, test } from 'vitest';
import { listedArea, usualArea } from './areas';
import { areaSeen, fitted } from './camera';

const view = { left: 0, top: 0, right: 1000, bottom: 800 };
const endless = { top: Number.NEGATIVE_INFINITY, bottom: Number.POSITIVE_INFINITY };

test('a long board that only ends at its sides is read from its beginning', () => {
  const board = { left: 0, right: 2000, ...endless };
  const seenOf = (bottom: number) => {
    const content = { left: 100, top: 50, right: 1900, bottom };
    return areaSeen(fitted(usualArea(content, board, view), view), view);
  };
  expect(seenOf(20_000)).toMatchObject({ left: 0, right: 2000 });
  // At zoom 0.5 the view shows 1600 units of height; a tenth of that, 160, is left free above the
  // content.
  expect(seenOf(20_000).top).toBeCloseTo(50 - 160);
  // What can be seen at once stands in the middle.
  expect(seenOf(1050)).toMatchObject({ top: -250, bottom: 1350 });
});

test('lists show what is high or wide in the shape of a screen, and so whole', () => {
  const high = { left: 0, top: 0, right: 100, bottom: 1500 };
  // The height of 1500 gets 50 of air at both ends, and 1600 × 1.6 gives the width of 2560.
  expect(listedArea(high, undefined)).toEqual({ left: -1230, top: -50, right: 1330, bottom: 1550 });
  const empty = { left: 0, top: 0, right: 0, bottom: 0 };
  const onBoard = listedArea(empty, { left: 0, right: 2000, ...endless });
  // An empty page is centred on the middle of the board, x = 1000, and on 0 where the board has no
  // end.
  expect(onBoard).toEqual({ left: 600, top: -250, right: 1400, bottom: 250 });
});
