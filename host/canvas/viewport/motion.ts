import type { Point } from '#drawing';
import { type Camera, panned } from './camera';

/** Where the camera is so many milliseconds after it set out; `rests` once it has arrived. */
export type Motion = (elapsed: number) => { readonly camera: Camera; readonly rests: boolean };

const FLIGHT = 280;

/** Swift at first, then ever slower. One point of the page stands still if one can. */
export function flight(from: Camera, to: Camera): Motion {
  return (elapsed) => {
    if (elapsed >= FLIGHT) return { camera: to, rests: true };
    const part = 1 - (1 - elapsed / FLIGHT) ** 3;
    // Equal factors in equal times, or zooming out would seem to race at its end.
    const zoom = from.zoom * (to.zoom / from.zoom) ** part;
    const way =
      Math.abs(to.zoom / from.zoom - 1) < 0.001
        ? part
        : (1 / from.zoom - 1 / zoom) / (1 / from.zoom - 1 / to.zoom);
    const x = from.x + (to.x - from.x) * way;
    const y = from.y + (to.y - from.y) * way;
    return { camera: { x, y, zoom }, rests: false };
  };
}

/** Time in which a page that was let go loses most of its speed. */
const FRICTION = 325;

/** Lets the page run out. The speed is in points of the view for each millisecond. */
export function glide(from: Camera, speed: Point): Motion {
  return (elapsed) => {
    const left = Math.exp(-elapsed / FRICTION);
    const way = FRICTION * (1 - left);
    const remaining = Math.hypot(...speed) * FRICTION * left;
    return { camera: panned(from, [speed[0] * way, speed[1] * way]), rests: remaining < 0.5 };
  };
}
