import type { Item } from '../page/item';
import { extentOf } from './extent';
import { type Rect, rectAround } from './geometry';

/** The smallest rectangle around an item with all its ink. */
export const boundsOf = ({ content }: Item): Rect => extentOf(content).bounds;

/** The smallest rectangle around all of them; an empty one where nothing is to be seen. */
export function boundsOfAll(items: Iterable<Item>): Rect {
  const corners: number[] = [];
  for (const item of items) {
    const { left, top, right, bottom } = boundsOf(item);
    if (right > left || bottom > top) corners.push(left, top, right, bottom);
  }
  return rectAround(corners);
}
