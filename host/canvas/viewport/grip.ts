import type { Point } from '#drawing';
import { type Camera, placed, toPage, withinLimits } from './camera';

/** How much farther apart or closer two fingers must come before they zoom, in points. */
const SLACK = 12;

/**
 * Takes hold of the page with one or two fingers: what they touched stays under them. Fingers that
 * only push the page along don't change its size by trembling.
 */
export function grip(camera: Camera, fingers: readonly Point[]): (now: readonly Point[]) => Camera {
  const held = toPage(camera, centreOf(fingers));
  const first = spreadOf(fingers);
  let spread = 0;
  return (now) => {
    if (spread === 0 && Math.abs(spreadOf(now) - first) > SLACK) spread = spreadOf(now);
    const factor = spread === 0 ? 1 : spreadOf(now) / spread;
    return placed(held, centreOf(now), withinLimits(camera.zoom * factor));
  };
}

const centreOf = ([first = [0, 0], second = first]: readonly Point[]): Point => [
  (first[0] + second[0]) / 2,
  (first[1] + second[1]) / 2,
];

const spreadOf = ([first = [0, 0], second = first]: readonly Point[]) =>
  Math.hypot(second[0] - first[0], second[1] - first[1]);
