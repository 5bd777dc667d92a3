/*
 * Works out where things stand from sizes alone, without the DOM. One running height goes through
 * the sections in order, so each begins where the one before ends, and the total becomes the
 * height of the content. The resulting flow is then read for the frames of items and headers,
 * found by their objects, and for the ground of a whole section.
 */
import type {
  CollectionItem,
  CollectionSection,
  ItemsLayout,
  Size,
} from '#native/views/collection';

export interface Frame extends Size {
  readonly left: number;
  readonly top: number;
}

export interface Place {
  readonly section: CollectionSection;
  readonly header: Frame | undefined;
  /** Each with where it stands. */
  readonly items: readonly (readonly [CollectionItem, Frame])[];
  /**
   * From above the header to below the bottom inset, so that sections meet with nothing between
   * them.
   */
  readonly top: number;
  readonly bottom: number;
}

export interface Flow {
  readonly sections: readonly Place[];
  readonly height: number;
}

/**
 * Puts the items of each section into rows, as many side by side as there is room for. The room that
 * is left goes between them.
 */
export function flow(
  sections: readonly CollectionSection[],
  layout: ItemsLayout,
  width: number,
  sizeOf: (item: CollectionItem) => Size,
): Flow {
  const { contentInset = {}, sectionInset, headerSize } = layout;
  const left = (contentInset.left ?? 0) + (sectionInset.left ?? 0);
  const room = width - left - (contentInset.right ?? 0) - (sectionInset.right ?? 0);
  const columns = columnsIn(room, layout);
  // Four items 236 wide in a room of 992 get (992 - 944) / 3 = 16 between them. A single column
  // has no gap and would divide by zero.
  const gap = columns > 1 ? (room - columns * layout.itemSize.width) / (columns - 1) : 0;
  let top = contentInset.top ?? 0;

  const places = sections.map((section): Place => {
    const start = top;
    const headerHeight = section.header ? (headerSize?.height ?? 0) : 0;
    const header = headerHeight > 0 ? { left: 0, top, width, height: headerHeight } : undefined;
    top += headerHeight + (sectionInset.top ?? 0);
    const items: [CollectionItem, Frame][] = [];
    for (let first = 0; first < section.items.length; first += columns) {
      if (first > 0) top += layout.minimumLineSpacing;
      const row = section.items.slice(first, first + columns);
      const sizes = row.map(sizeOf);
      row.forEach((item, column) => {
        const size = sizes[column] ?? layout.itemSize;
        // Columns are as far apart as itemSize says, even if this item has a width of its own.
        items.push([item, { left: left + column * (layout.itemSize.width + gap), top, ...size }]);
      });
      // The tallest item makes the height of the row. A row has at least one item here, so there
      // is a maximum to find.
      top += Math.max(...sizes.map(({ height }) => height));
    }
    top += sectionInset.bottom ?? 0;
    return { section, header, items, top: start, bottom: top };
  });
  return { sections: places, height: top + (contentInset.bottom ?? 0) };
}

/** Sizes are worked out from the room: a hair's breadth must not cost a column. */
const TOLERANCE = 0.01;

function columnsIn(room: number, { itemSize, minimumInteritemSpacing }: ItemsLayout): number {
  // Columns have one spacing fewer than their number, so one more is added to the room before
  // dividing: 320 with items of 100 and spacing of 10 gives 330 / 110 = 3.
  const step = itemSize.width + minimumInteritemSpacing;
  // A room narrower than one item still gets a column. Math.max passes NaN on, which the last part
  // turns into one.
  return Math.max(1, Math.floor((room + minimumInteritemSpacing + TOLERANCE) / step)) || 1;
}

/** Where each item and each header stands. */
export const framesIn = ({ sections }: Flow): ReadonlyMap<unknown, Frame> =>
  new Map(
    sections.flatMap(({ section, header, items }): (readonly [unknown, Frame])[] =>
      header ? [[section.header, header], ...items] : [...items],
    ),
  );

/** What a section covers with its items. */
export function groundOf({ sections }: Flow, index: number): Frame | undefined {
  const place = sections[index];
  if (!place) return undefined;
  const frames = place.items.map(([, frame]) => frame);
  const left = Math.min(...frames.map((frame) => frame.left));
  const right = Math.max(...frames.map((frame) => frame.left + frame.width));
  // The items set the width, and the section sets the height, with its header and insets included.
  return { left, top: place.top, width: right - left, height: place.bottom - place.top };
}
