import type { Rect } from '#drawing';
import { areaOf, type View } from './view';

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
 * Where a tile stands on a canvas, in whole pixels. Tiles that are stretched while the page is being
 * zoomed would show gaps between them otherwise.
 */
export function tileFrame(place: Place, scale: number, view: View) {
  const side = (TILE * view.scale) / scale;
  const left = Math.round(place.column * side) - view.left;
  const top = Math.round(place.row * side) - view.top;
  const right = Math.round((place.column + 1) * side) - view.left;
  const bottom = Math.round((place.row + 1) * side) - view.top;
  return [left, top, right - left, bottom - top] as const;
}

export const areaOfTile = (place: Place, scale: number): Rect => areaOf(tileView(place, scale));
