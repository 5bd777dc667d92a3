import { expect, test } from 'vitest';
import type { Painting, PictureOrder } from '../messages';
import type { View } from '../view';
import { PageTiles } from './page-tiles';

const background = { color: '#ffffff', grid: 'none' } as const;
const nothing: readonly string[] = [];
const view = (scale = 1, left = 0): View => ({ scale, left, top: 0, width: 1024, height: 512 });

/** Tiles whose painting waits until the test delivers it. */
function open() {
  const orders: { order: PictureOrder; deliver(): void }[] = [];
  let [version, closed] = [1, 0];
  const tiles = new PageTiles(
    {
      paint(order, urgency, isWanted, done) {
        // What is only prepared beyond the edges is none of these tests' business.
        if (urgency !== 'now') return;
        const deliver = () => {
          if (!isWanted()) return;
          const picture = { close: () => closed++ } as unknown as ImageBitmap;
          done({ picture, version, isUnfinished: false } satisfies Painting);
        };
        orders.push({ order, deliver });
      },
    },
    () => {},
  );
  const renew = (at = view(), without = nothing, isZooming = false) =>
    tiles.renew(at, { background, without }, isZooming, () => true);
  return {
    tiles,
    renew,
    closed: () => closed,
    /** Where the tiles begin that were ordered since the last time. */
    ordered: () => orders.map(({ order }) => order.left),
    deliver(count = orders.length) {
      for (const { deliver } of orders.splice(0, count)) deliver();
    },
    change(left: number, right: number) {
      version += 1;
      tiles.touch([{ left, top: 0, right, bottom: 10 }]);
    },
    /** The changes of the page that the tiles in sight show. */
    shown: (at = view()) =>
      tiles.shown
        ?.tilesIn({ left: at.left / at.scale, top: 0, right: 1024, bottom: 1 })
        .map(({ painting }) => painting?.version),
  };
}

test('only what has changed is painted anew, and is seen to change at once', () => {
  const { tiles, renew, deliver, change, ordered, shown, closed } = open();
  renew();
  expect(ordered()).toEqual([0, 512]);
  deliver();
  change(600, 610);
  renew();
  expect(ordered()).toEqual([512]);
  deliver();
  renew();
  expect(shown()).toEqual([1, 2]);

  change(500, 520);
  renew();
  deliver(1);
  renew();
  expect(shown()).toEqual([1, 2]);
  // What changes meanwhile is not forgotten.
  change(10, 20);
  renew();
  deliver();
  renew();
  expect(ordered()).toEqual([0]);
  deliver();
  renew();
  expect(shown()).toEqual([4, 4]);
  expect(closed()).toBe(4);

  tiles.isAwaitingMore = true;
  change(10, 20);
  renew();
  change(600, 610);
  renew();
  expect(ordered()).toEqual([]);
  tiles.isAwaitingMore = false;
  renew();
  expect(ordered()).toEqual([0, 512]);
  deliver();
  renew();

  // What changes out of sight is taken at once.
  const former = tiles.shown;
  change(5000, 5010);
  renew();
  expect(ordered()).toEqual([]);
  expect(tiles.shown).not.toBe(former);
});

test('a page is never shown without things that are no longer to be left out', () => {
  const { tiles, renew, deliver, change } = open();
  renew();
  deliver();
  change(0, 10);
  renew(view(), ['lifted']);
  // They are put down again before the page is there without them.
  change(0, 10);
  renew();
  deliver();
  renew();
  expect(tiles.shown?.look.without).toBe(nothing);
});

test('tiles are stretched while the page is zoomed, and what is overtaken is given up', () => {
  const { tiles, renew, deliver, ordered, change } = open();
  renew();
  deliver();
  renew(view(1.5), nothing, true);
  expect(ordered()).toEqual([]);
  renew(view(2.5), nothing, true);
  expect(ordered()).toHaveLength(2);
  change(0, 1);
  renew(view(2));
  deliver();
  renew(view(2));
  expect(tiles.shown?.look.scale).toBe(2);
  expect(ordered()).toEqual([]);
});
