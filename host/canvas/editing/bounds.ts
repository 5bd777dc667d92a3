import { boundsOf, type Point, type Rect } from '#drawing';
import type * as pb from '#protocol';
import { sendEvent } from '../../events';

/* Some boards end. What is drawn or moved on them stays on them. */

export const isOnBoard = (board: Rect | undefined, [x, y]: Point): boolean =>
  !board || (x >= board.left && x <= board.right && y >= board.top && y <= board.bottom);

/** The nearest point on the board. */
export const onBoard = (board: Rect | undefined, [x, y]: Point): Point =>
  board
    ? [
        Math.min(Math.max(x, board.left), board.right),
        Math.min(Math.max(y, board.top), board.bottom),
      ]
    : [x, y];

/** How far something must be moved to lie on the board; what is larger than the board stays. */
export const wayOntoBoard = (board: Rect | undefined, { left, top, right, bottom }: Rect): Point =>
  board
    ? [way(left, right, board.left, board.right), way(top, bottom, board.top, board.bottom)]
    : [0, 0];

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
