import { use } from 'react';
import { DimensionContext, space } from '../../kit';

const WIDTH = 760;
const HEIGHT = 560;

/** The box in which files are looked for; in small windows it takes what there is. */
export function useFinderBox(): { width: number; height: number } {
  const { windowWidth, windowHeight } = use(DimensionContext);
  return {
    width: Math.min(WIDTH, windowWidth - 2 * space.l),
    height: Math.min(HEIGHT, windowHeight - 2 * space.l),
  };
}
