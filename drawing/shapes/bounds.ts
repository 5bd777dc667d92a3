import type { Item } from '../page/item';
import { extentOf } from './extent';
import { NO_RECT, type Rect } from './geometry';

/** The smallest rectangle around an item with all its ink. */
export const boundsOf = ({ content }: Item): Rect => extentOf(content).bounds;

/** The smallest rectangle around all of them; an empty one where nothing is to be seen. */
export function boundsOfAll(items: Iterable<Item>): Rect {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const item of items) {
    const bounds = boundsOf(item);
    if (bounds.right <= bounds.left && bounds.bottom <= bounds.top) continue;
    if (bounds.left < left) left = bounds.left;
    if (bounds.top < top) top = bounds.top;
    if (bounds.right > right) right = bounds.right;
    if (bounds.bottom > bottom) bottom = bounds.bottom;
  }
  return left <= right ? { left, top, right, bottom } : NO_RECT;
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
