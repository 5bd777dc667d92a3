import type { Rect } from './geometry';

const SHAPE = 16 / 10;
const SMALLEST = { width: 800, height: 500 };
const MARGIN = 50;

/** What pictures show of a page that has no size of its own: the content, in the shape of a screen. */
export function pictureArea({ left, top, right, bottom }: Rect): Rect {
  const width = Math.max(SMALLEST.width, right - left + 2 * MARGIN);
  const height = Math.max(SMALLEST.height, bottom - top + 2 * MARGIN, width / SHAPE);
  const wide = Math.max(width, height * SHAPE);
  const [x, y] = [(left + right) / 2, (top + bottom) / 2];
  return { left: x - wide / 2, top: y - height / 2, right: x + wide / 2, bottom: y + height / 2 };
}
