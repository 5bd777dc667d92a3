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

/** From one side to the other. Beside something that is farther away nothing could be made out. */
const FAR = 100_000;

/**
 * The same without what lies so far off that a page which shows it would seem empty, as after a slip of
 * the hand.
 */
export function boundsOfMost(items: readonly Item[]): Rect {
  const whole = boundsOfAll(items);
  if (Math.max(whole.right - whole.left, whole.bottom - whole.top) < FAR) return whole;
  const middleOf = (edge: 'left' | 'top') =>
    items.map((item) => boundsOf(item)[edge]).toSorted((a, b) => a - b)[items.length >>> 1] ?? 0;
  const [x, y] = [middleOf('left'), middleOf('top')];
  const near = items.filter((item) => {
    const { left, top, right, bottom } = boundsOf(item);
    return Math.max(x - left, right - x, y - top, bottom - y) < FAR / 2;
  });
  return near.length > 0 ? boundsOfAll(near) : whole;
}
