import { boundsOf, FARTHEST, type Point, type Rect } from '#drawing';
import type * as pb from '#protocol';
import { sendEvent } from '../../events';

/* What is drawn or moved on a board stays on it. Those without an end end where nobody comes. */

const OUTERMOST = 0.9 * FARTHEST;

const edgesOf = (board: Rect | undefined): Rect => ({
  left: Math.max(board?.left ?? -OUTERMOST, -OUTERMOST),
  top: Math.max(board?.top ?? -OUTERMOST, -OUTERMOST),
  right: Math.min(board?.right ?? OUTERMOST, OUTERMOST),
  bottom: Math.min(board?.bottom ?? OUTERMOST, OUTERMOST),
});

/** Width and height. */
export function roomOn(board: Rect | undefined): Point {
  const { left, top, right, bottom } = edgesOf(board);
  return [right - left, bottom - top];
}

export function isOnBoard(board: Rect | undefined, point: Point): boolean {
  const [x, y] = onBoard(board, point);
  return x === point[0] && y === point[1];
}

/** The nearest point on the board. */
export function onBoard(board: Rect | undefined, [x, y]: Point): Point {
  const { left, top, right, bottom } = edgesOf(board);
  return [Math.min(Math.max(x, left), right), Math.min(Math.max(y, top), bottom)];
}

/** How far something must be moved to lie on the board; what is larger than the board stays. */
export function wayOntoBoard(board: Rect | undefined, area: Rect): Point {
  const { left, top, right, bottom } = edgesOf(board);
  return [way(area.left, area.right, left, right), way(area.top, area.bottom, top, bottom)];
}

/** An object where it lies on the board whole. */
export function keptOn(board: Rect | undefined, magnet: pb.Magnet): pb.Magnet {
  const [x, y] = wayOntoBoard(board, boundsOf({ key: '', content: magnet, heard: 0 }));
  return x === 0 && y === 0
    ? magnet
    : magnet
        .clone()
        .setPositionX(magnet.getPositionX() + x)
        .setPositionY(magnet.getPositionY() + y);
}

function way(from: number, to: number, start: number, end: number): number {
  if (to - from > end - start) return 0;
  return Math.max(start - from, 0) + Math.min(end - to, 0);
}

/** Says why something has stopped at the edge. */
export const tellOfEdge = (): void =>
  sendEvent('showForbidToast', { type: 'object_exceed_area_type' });
