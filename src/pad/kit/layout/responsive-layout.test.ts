/*
 * Checks column count, width type and item width of the board grid.
 */
import { expect, test } from 'vitest';
import { boardGrid } from './responsive-layout';

// For 2000: 1644 available, 6.5 rounds to 7, capped at 5; 1644 / 5 - 12 = 316.8.
test.each([
  [2000, 5, 'wide', 316.8],
  [1366, 4, 'wide', 240.5],
  [1024, 3, 'wide', 210.67],
  [768, 2, 'wide', 194],
  [694, 1, 'medium', 326],
  [439, 1, 'narrow', 391],
])('a window of %i has %i columns', (windowWidth, numColumns, widthType, width) => {
  const grid = boardGrid(windowWidth);
  expect(grid).toMatchObject({ numColumns, widthType });
  expect(grid.boardsGridItemWidth).toBeCloseTo(width, 1);
});
