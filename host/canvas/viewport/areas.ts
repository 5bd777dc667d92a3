import type { Point, Rect } from '#drawing';

/** As a part of the longer side. */
const AIR = 0.06;
/** From the middle of an empty page to the edges of what is to be seen, in the page's units. */
const EMPTY = 400;

export const isEmpty = ({ left, top, right, bottom }: Rect): boolean =>
  !(right > left && bottom > top);

const isFixed = (board: Rect | undefined): board is Rect =>
  board !== undefined && Object.values(board).every(Number.isFinite);

const around = ([x, y]: Point, reach: number): Rect => ({
  left: x - reach,
  top: y - reach,
  right: x + reach,
  bottom: y + reach,
});

/** Everything on a page, with some air around it. */
export function wholeArea(content: Rect, board: Rect | undefined): Rect {
  if (isFixed(board)) return board;
  if (isEmpty(content)) return around(middleOf(board), EMPTY);
  const { left, top, right, bottom } = content;
  const air = Math.max(right - left, bottom - top) * AIR;
  return { left: left - air, top: top - air, right: right + air, bottom: bottom + air };
}

/** What a page is shown with: on boards that end at two sides, from one of them to the other. */
export function usualArea(content: Rect, board: Rect | undefined, [x, y]: Point): Rect {
  if (!board || isFixed(board)) return wholeArea(content, board);
  const { left, top, right, bottom } = board;
  return Number.isFinite(left)
    ? { left, right, top: y, bottom: y }
    : { left: x, right: x, top, bottom };
}

function middleOf(board: Rect | undefined): Point {
  const middle = (from = 0, to = 0) => (Number.isFinite(from) ? (from + to) / 2 : 0);
  return [middle(board?.left, board?.right), middle(board?.top, board?.bottom)];
}
