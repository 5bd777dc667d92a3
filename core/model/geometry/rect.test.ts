/*
 * Checks the operations of Rect that change it in place, one table row each, and then its tests
 * for containment and emptiness. Each row gives the edges before, the change and the edges after.
 */
import { expect, it } from 'vitest';
import { Rect } from './rect';

const edges = ({ left, top, right, bottom }: Rect) => [left, top, right, bottom];

type Edges = [number, number, number, number];

// Rows about touching and empty rectangles pin down the special cases: intersect leaves the
// rectangle alone when nothing overlaps, and union takes over the new edges when the old rectangle
// is empty. Math.round sends halves upwards, so -2.5 becomes -2 and 2.5 becomes 3.
it.each<[string, Edges, (rect: Rect) => void, Edges]>([
  ['offsetTo keeps the size', [10, 20, 30, 60], (r) => r.offsetTo(0, 0), [0, 0, 20, 40]],
  ['inset', [0, 0, 10, 10], (r) => r.inset(1, 2), [1, 2, 9, 8]],
  ['outset', [0, 0, 10, 10], (r) => r.outset(1, 2), [-1, -2, 11, 12]],
  ['intersect', [0, 0, 10, 10], (r) => r.intersect(5, -5, 20, 5), [5, 0, 10, 5]],
  ['intersect of touching', [0, 0, 10, 10], (r) => r.intersect(10, 0, 20, 10), [0, 0, 10, 10]],
  ['union', [0, 0, 10, 10], (r) => r.union(5, -5, 20, 5), [0, -5, 20, 10]],
  ['union of an empty one', [9, 9, 9, 9], (r) => r.union(5, 5, 6, 6), [5, 5, 6, 6]],
  ['union with an empty one', [0, 0, 1, 1], (r) => r.union(5, 5, 5, 9), [0, 0, 1, 1]],
  ['round lifts halves', [-2.5, 2.5, 2.4, 2.6], (r) => r.round(), [-2, 3, 2, 3]],
  ['roundOut', [-2.5, 2.5, 2.1, 2.9], (r) => r.roundOut(), [-3, 2, 3, 3]],
])('%s', (_, before, change, after) => {
  const rect = new Rect(...before);
  change(rect);
  expect(edges(rect)).toEqual(after);
});

it('counts its edges as inside, and no area as empty', () => {
  const rect = Rect.createXYWH(0, 0, 10, 10);
  expect(rect.containPoint(10, 10)).toBe(true);
  expect(rect.containPoint(10, 10.1)).toBe(false);
  expect(rect.contains(rect)).toBe(true);
  expect(rect.isEmpty).toBe(false);
  // Zero width is enough to be empty, whatever the height.
  expect(new Rect(3, 0, 3, 10).isEmpty).toBe(true);
});
