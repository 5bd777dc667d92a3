/*
 * Checks the frames that flow works out, with numbers that can be followed by hand: first how many
 * items fit into a row and where they begin, then how sections stack.
 */
import { expect, test } from 'vitest';
import type { CollectionSection, ItemsLayout } from '#native/views/collection';
import { flow } from './flow';

const items = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ itemId: `${index}`, nextViewsData: {} }));

const layoutOf = (layout: Partial<ItemsLayout>): ItemsLayout => ({
  contentInset: { top: 64 },
  itemSize: { width: 100, height: 50 },
  minimumInteritemSpacing: 0,
  minimumLineSpacing: 16,
  sectionInset: { left: 16, right: 16, top: 16, bottom: 16 },
  ...layout,
});

const places = (sections: CollectionSection[], layout: ItemsLayout, width: number) =>
  flow(sections, layout, width, ({ itemId }) => ({
    ...layout.itemSize,
    height: itemId === 'low' ? 40 : layout.itemSize.height,
  }));

// For the five pages, 1024 less two insets of 16 leaves 992, and (992 + 16) / 201.6 is 5, so the
// gap is (992 - 928) / 4 = 16. The single column gives the same left twice because the second item
// is in the next row.
test.each([
  // Worked out from the width, with parts of a point.
  [
    'five pages side by side',
    1024,
    { width: 185.6, spacing: 16 },
    [16, 217.6, 419.2, 620.8, 822.4],
  ],
  [
    'five with room for buttons',
    1024,
    { width: 140.8, spacing: 48, inset: 64 },
    [64, 252.8, 441.6],
  ],
  [
    'four frames that say nothing of the room between them',
    1024,
    { width: 236 },
    [16, 268, 520, 772],
  ],
  ['a single column', 1024, { width: 288, inset: 368 }, [368, 368]],
  ['one that is wider than its view', 200, { width: 288 }, [16, 16]],
])('a row holds %s', (_, width, { width: itemWidth, spacing = 0, inset = 16 }: Row, lefts) => {
  const layout = layoutOf({
    itemSize: { width: itemWidth, height: 50 },
    minimumInteritemSpacing: spacing,
    sectionInset: { left: inset, right: inset },
  });
  const [place] = places([{ items: items(12) }], layout, width).sections;
  const found = place?.items.slice(0, lefts.length).map(([, frame]) => frame.left) ?? [];
  // Sums of fractions can be off in the last digits, so tenths are compared.
  expect(found.map((left) => Math.round(left * 10) / 10)).toEqual(lefts);
});

interface Row {
  width: number;
  spacing?: number;
  inset?: number;
}

test('sections follow each other, each below its header', () => {
  const header = { nextViewsData: {} };
  const low = { itemId: 'low', nextViewsData: {} };
  const { sections, height } = places(
    [{ header, items: [low, ...items(1)] }, { items: items(1) }],
    layoutOf({ headerSize: { height: 40 } }),
    132,
  );
  expect(sections.map((place) => place.header?.top)).toEqual([64, undefined]);
  // The first section starts at 64: 40 of header and 16 of inset lead to 120, the low item and the
  // line spacing to 176, then 50 of item and 16 of inset to its end at 242. The second has no
  // header, so its item is at 258 and it ends at 324.
  const tops = sections.map((place) => place.items.map(([, frame]) => frame.top));
  expect(tops).toEqual([[120, 176], [258]]);
  expect(height).toBe(324);
});
