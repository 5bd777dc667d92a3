import { boundsOfMost, pictureArea, type Rect } from '#drawing';
import type { Board } from '../records/boards';
import type { Page } from '../records/pages';

/** The part of a page that its pictures show. */
export function pageArea(board: Board, page: Page): Rect {
  if (board.restriction?.type === 'fixed') {
    const { width, height } = board.restriction;
    return { left: 0, top: 0, right: width, bottom: height };
  }
  return pictureArea(boundsOfMost(page.log.content.stacked()));
}
