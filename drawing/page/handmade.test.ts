/*
 * Feeds pages with absurd contents through painting, measuring, hitting and deleting, and asks
 * `areHandmade` which of them it would let in. The pages are built by `PageLog`, which does not
 * ask it, so they stand for what is on a board already. The last test follows the order numbers up
 * to the limit and past it.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { FARTHEST, HIGHEST_LEAP } from '../limits';
import { boundsOfAll } from '../shapes/bounds';
import { edgeOf, hits } from '../shapes/hits';
import { type Mark, marksOf } from '../shapes/marks';
import { poisonedPages } from '../testing/poisoned-pages';
import { areHandmade } from './handmade';
import { isMagnet } from './item';
import { PageContent } from './page-content';
import { PageLog } from './page-log';
import { stepsFor } from './steps-for';

/** What it takes to paint it. */
function lengthOf(mark: Mark): number {
  if (mark.kind === 'area') return mark.corners.length;
  // Strokes and lines count numbers, which are two for each point.
  return mark.kind === 'stroke' || mark.kind === 'line' ? mark.points.length : 1;
}

test.each(poisonedPages)('%s can be painted, found and deleted', (_, steps) => {
  const { content } = new PageLog(steps());
  expect(content.layers.length).toBeLessThan(30);
  const items = content.stacked();
  const marks = items.flatMap((item) => marksOf(item));
  expect(marks.reduce((sum, mark) => sum + lengthOf(mark), 0)).toBeLessThan(50_000);

  const edges = Object.values(boundsOfAll(items)).map(Math.abs);
  expect(Math.max(...edges)).toBeLessThanOrEqual(FARTHEST);
  for (const item of items) {
    const { left, top, right, bottom } = boundsOfAll([item]);
    const centre = [(left + right) / 2, (top + bottom) / 2] as const;
    // With half the width as reach, even something hollow should be hit from its centre.
    expect(hits(item, centre, (right - left) / 2)).toBe(true);
    if (isMagnet(item.content)) expect(edgeOf(item.content).length).toBeLessThan(5000);
    // A change with `from` and no `to` is a deletion, so the page must be empty in the end.
    for (const step of stepsFor([{ from: item.content }])) content.apply(step);
  }
  expect(content.items).toEqual([]);
});

test('nobody can add more to a page than hands make, but what is there may be changed', () => {
  // Judged against an empty page, where nothing excuses what goes too far.
  const taken = poisonedPages.filter(([, steps]) => areHandmade(steps(), new PageContent()));
  expect(taken.map(([name]) => name)).toEqual([
    'a note in a huge font',
    'a grid of an inherited name',
  ]);
  for (const [, steps] of poisonedPages) {
    const { content } = new PageLog(steps());
    // The copy is changed in place of the item's own content, which must stay as it was for the
    // comparison.
    const moved = content.items.map(({ content: from }) => ({
      from,
      to: from.clone().setOrder(from.getOrder() + 1),
    }));
    expect(areHandmade(stepsFor(moved), content)).toBe(true);
  }
});

test('nobody can take the last place above everything from what others draw next', () => {
  const onTop = (order: number) =>
    new pb.DrawPath.Stroke().setId(order).setLayerId('0').setOrder(order).setPointsXYList([1, 1]);
  const { content } = new PageLog(stepsFor([{ to: onTop(1) }]));
  // Whoever goes as far as that is taken in leaves room for the others.
  for (let time = 0; time < 100; time += 1) {
    // This is just the highest order that `areHandmade` accepts. A hundred such leaps come to
    // about 100,000,000,000, where whole numbers are still exact.
    const farthest = stepsFor([{ to: onTop(content.nextOrder('0') + HIGHEST_LEAP) }]);
    expect(areHandmade(farthest, content)).toBe(true);
    for (const step of farthest) content.apply(step);
  }
  const next = stepsFor([{ to: onTop(content.nextOrder('0')) }]);
  expect(areHandmade(next, content)).toBe(true);

  // Applied without asking, as if it were there already. 2 ** 63 is one more than a signed number
  // of 64 bits can hold, yet the next order must survive being written and read.
  for (const step of stepsFor([{ to: onTop(2 ** 63) }])) content.apply(step);
  const late = onTop(content.nextOrder('0'));
  expect(pb.DrawPath.Stroke.deserializeBinary(late.serializeBinary())).toEqual(late);
});
