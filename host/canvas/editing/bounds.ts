import type { Point, Rect } from '#drawing';

const pushInto = (from: number, to: number, start: number, end: number): number => {
  if (to - from > end - start) return 0;
  return Math.max(start - from, 0) + Math.min(end - to, 0);
};

/** How far something must be moved to lie on the board; what is larger than the board stays. */
export const keptWithin = (board: Rect | undefined, { left, top, right, bottom }: Rect): Point =>
  board
    ? [
        pushInto(left, right, board.left, board.right),
        pushInto(top, bottom, board.top, board.bottom),
      ]
    : [0, 0];
