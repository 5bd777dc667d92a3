import type { Rect } from '#drawing';
import { areaOf, type View } from '../view';

/** Width and height of a tile in pixels. */
export const TILE = 512;

/** A page is cut into tiles at each scale. */
export interface Place {
  readonly column: number;
  readonly row: number;
}

export const tileView = ({ column, row }: Place, scale: number): View => ({
  scale,
  left: column * TILE,
  top: row * TILE,
  width: TILE,
  height: TILE,
});

/** The columns and rows of a scale that an area of the page touches; the ends are not among them. */
function spanOf({ left, top, right, bottom }: Rect, scale: number) {
  const side = TILE / scale;
  const span = (from: number, to: number) =>
    [Math.floor(from / side), Math.ceil(to / side)] as const;
  return [span(left, right), span(top, bottom)] as const;
}

export function placesIn(area: Rect, scale: number): Place[] {
  const [columns, rows] = spanOf(area, scale).map(([from, to]) =>
    Array.from({ length: to - from }, (_, index) => from + index),
  );
  return (rows ?? []).flatMap((row) => (columns ?? []).map((column) => ({ column, row })));
}

/** As many as `placesIn` finds, which can be very many when the page has just been zoomed. */
export const countIn = (area: Rect, scale: number): number =>
  spanOf(area, scale).reduce((count, [from, to]) => count * (to - from), 1);

/**
 * Where a tile of one scale stands at another one, in whole pixels from the page's origin. There
 * would be gaps between stretched tiles otherwise.
 */
export function tileFrame({ column, row }: Place, scale: number, seenAt: number): Rect {
  const side = (TILE * seenAt) / scale;
  return {
    left: Math.round(column * side),
    top: Math.round(row * side),
    right: Math.round((column + 1) * side),
    bottom: Math.round((row + 1) * side),
  };
}

export const areaOfTile = (place: Place, scale: number): Rect => areaOf(tileView(place, scale));
