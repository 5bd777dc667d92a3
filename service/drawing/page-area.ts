import { boundsOfMost, type Rect } from '#drawing';
import type { Board } from '../records/boards';
import type { Page } from '../records/pages';

const ASPECT = 16 / 10;
const SMALLEST = { width: 800, height: 500 };
const MARGIN = 50;

/** The part of a page that its pictures show: the content, in the shape of a screen. */
export function pageArea(board: Board, page: Page): Rect {
  if (board.restriction?.type === 'fixed') {
    const { width, height } = board.restriction;
    return { left: 0, top: 0, right: width, bottom: height };
  }
  const { left, top, right, bottom } = boundsOfMost(page.log.content.stacked());
  const width = Math.max(SMALLEST.width, right - left + 2 * MARGIN);
  const height = Math.max(SMALLEST.height, bottom - top + 2 * MARGIN, width / ASPECT);
  const wide = Math.max(width, height * ASPECT);
  const [x, y] = [(left + right) / 2, (top + bottom) / 2];
  return { left: x - wide / 2, top: y - height / 2, right: x + wide / 2, bottom: y + height / 2 };
}
