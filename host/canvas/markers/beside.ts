import type { Point, Rect } from '#drawing';

/** Between a marker and what belongs to it, in points. */
const GAP = 12;

/**
 * Where something of this size stands beside a marker: to the right if there is room, else to the
 * left, and always inside the given part. Where it is larger than that, its beginning is seen.
 */
export function beside(marker: Rect, [width, height]: Point, within: Rect): Point {
  const right = marker.right + GAP;
  const left = marker.left - GAP - width;
  const isRight = right + width <= within.right || left < within.left;
  return [
    between(isRight ? right : left, within.left, within.right - width),
    between(marker.top, within.top, within.bottom - height),
  ];
}

const between = (wanted: number, least: number, most: number) =>
  Math.round(Math.max(Math.min(wanted, most), least));
