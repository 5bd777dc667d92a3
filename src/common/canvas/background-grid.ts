/*
 * Translates the grid names of the application into those of the native canvas, falling back to no
 * grid.
 */
import type { BackgroundGrid } from '#core';
import type { NativeBackgroundGrid } from '#native/canvas/view';

export const NativeBackgroundGrids: Readonly<Record<BackgroundGrid, NativeBackgroundGrid>> = {
  solid: 'kNone',
  dot: 'kDots',
  square: 'kLines',
  graph: 'kGraph',
};

/**
 * Looks at own keys only, so an inherited name such as "toString" is no grid.
 */
const isGrid = (grid: string): grid is BackgroundGrid => Object.hasOwn(NativeBackgroundGrids, grid);

export const getNativeBackgroundGrid = (grid = ''): NativeBackgroundGrid =>
  isGrid(grid) ? NativeBackgroundGrids[grid] : 'kNone';
