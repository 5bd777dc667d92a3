import { type Point, pictureArea, type Rect } from '#drawing';

/** As a part of the longer side: enough for the bars at the edges of a tablet. */
const AIR = 0.1;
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
  return withAir(content);
}

/** The same in lists, whose places have the shape of a screen. */
export function listedArea(content: Rect, board: Rect | undefined): Rect {
  if (isFixed(board)) return board;
  return pictureArea(isEmpty(content) ? around(middleOf(board), 0) : content);
}

function withAir({ left, top, right, bottom }: Rect): Rect {
  const air = Math.max(right - left, bottom - top) * AIR;
  return { left: left - air, top: top - air, right: right + air, bottom: bottom + air };
}

/** The same in a view, where one also wants to see the edges of a board. */
export const wholeView = (content: Rect, board: Rect | undefined): Rect =>
  isFixed(board) ? withAir(board) : wholeArea(content, board);

/**
 * What a page is shown with: on boards that end at two sides, from one of them to the other. The
 * part of the view in which that is to be seen tells how much of the rest there is room for.
 */
export function usualArea(content: Rect, board: Rect | undefined, part: Rect): Rect {
  if (!board || isFixed(board)) return wholeView(content, board);
  const [width, height] = [part.right - part.left, part.bottom - part.top];
  const { left, top, right, bottom } = board;
  if (Number.isFinite(left)) {
    const seen = height * Math.max((right - left) / width, 1);
    const y = firstMiddle(content.top, content.bottom, seen);
    return { left, right, top: y, bottom: y };
  }
  const seen = width * Math.max((bottom - top) / height, 1);
  const x = firstMiddle(content.left, content.right, seen);
  return { left: x, right: x, top, bottom };
}

/** What is too long to be seen at once is read from its beginning. */
const firstMiddle = (start: number, end: number, seen: number): number =>
  Math.min((start + end) / 2, start + seen * (0.5 - AIR));

function middleOf(board: Rect | undefined): Point {
  const middle = (from = 0, to = 0) => (Number.isFinite(from) ? (from + to) / 2 : 0);
  return [middle(board?.left, board?.right), middle(board?.top, board?.bottom)];
}
