import type { BackgroundGrid } from '#core';
import { greyPicture } from './png';

const STEP = 20;

const isLine = (at: number, step = STEP) => at % step >= step - 2;
const distance = (at: number) => Math.abs(((at + 1.5 + STEP / 2) % STEP) - STEP / 2);

/** How much of a grid's grey is at a place, by the grid. */
const grids: Readonly<Record<BackgroundGrid, (x: number, y: number) => number>> = {
  solid: () => 0,
  square: (x, y) => (isLine(x) || isLine(y) ? 1 : 0),
  dot: (x, y) => Math.min(1, Math.max(0, 2.5 - Math.hypot(distance(x), distance(y)))),
  graph(x, y) {
    if (isLine(x, 5 * STEP) || isLine(y, 5 * STEP)) return 1;
    return isLine(x) || isLine(y) ? 0.4 : 0;
  },
};

const drawn = new Map<BackgroundGrid, string>();

function picture(grid: BackgroundGrid): string {
  const known = drawn.get(grid) ?? greyPicture(220, 140, grids[grid]);
  drawn.set(grid, known);
  return known;
}

/** Pictures of the grids that boards can have, as base64 text. Each is drawn when it is needed. */
export const backgrounds: Readonly<Record<BackgroundGrid, string>> = {
  get solid() {
    return picture('solid');
  },
  get dot() {
    return picture('dot');
  },
  get square() {
    return picture('square');
  },
  get graph() {
    return picture('graph');
  },
};

/** Boards of other versions may have a grid that is not known here. */
export const backgroundOf = (grid = ''): string =>
  grid in backgrounds ? backgrounds[grid as BackgroundGrid] : backgrounds.solid;
