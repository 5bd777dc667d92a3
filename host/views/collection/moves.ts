/*
 * Works out what a drag does to sections of items without changing its input. `moved` takes two
 * index positions and picks one of three outcomes: a whole section, a group of items within one
 * section, or a single item. It returns the new order together with an event that names both ends
 * by id. Indexes go stale when the data changes, so `placeAt` turns one into ids and `positionOf`
 * finds these again. For items both go through `placeOf`, where an item's own `sectionId` wins
 * over that of its section.
 */
import type {
  CollectionEvent,
  CollectionItem,
  CollectionPlace,
  CollectionSection,
} from '#native/views/collection';

/** What is dragged, or what stands where it is dropped: an item, or without one a whole section. */
export interface Position {
  readonly section: number;
  readonly item?: number;
}

/** What comes of dropping something somewhere. */
export interface Move {
  readonly sections: readonly CollectionSection[];
  readonly event: CollectionEvent;
}

/**
 * A section needs an id to be dragged, as its event has nothing else to name it by; an item can be
 * dragged unless it says `draggable: false`. An index with no item behind it also gives true, and
 * `moved` then returns undefined.
 */
export function canDrag(sections: readonly CollectionSection[], { section, item }: Position) {
  const at = sections[section];
  if (item === undefined) return at?.sectionId !== undefined;
  return at?.items[item]?.draggable !== false;
}

/** Says what stands somewhere, so that it can be found again. */
export function placeAt(
  sections: readonly CollectionSection[],
  { section, item }: Position,
): CollectionPlace | undefined {
  const at = sections[section];
  if (!at || item === undefined) return at && { sectionId: at.sectionId };
  const found = at.items[item];
  return found && placeOf(found, at);
}

/** Where that stands now. Nothing once it is gone. */
export function positionOf(
  sections: readonly CollectionSection[],
  { itemId, sectionId }: CollectionPlace,
): Position | undefined {
  for (const [section, at] of sections.entries()) {
    if (itemId === undefined) {
      if (at.sectionId === sectionId) return { section };
      continue;
    }
    const item = at.items.findIndex((each) => {
      const place = placeOf(each, at);
      return place.itemId === itemId && place.sectionId === sectionId;
    });
    if (item >= 0) return { section, item };
  }
  return undefined;
}

/** What is dropped takes the place of what stands there. Nothing comes of it where it may not go. */
export function moved(
  sections: readonly CollectionSection[],
  from: Position,
  to: Position,
): Move | undefined {
  const [source, target] = [sections[from.section], sections[to.section]];
  // Only the target's flag counts: items can leave a section with `droppable: false` but cannot be
  // reordered inside it.
  if (!source || !target || target.droppable === false) return undefined;
  if (from.item === undefined) {
    if (source === target || target.sectionId === undefined) return undefined;
    return {
      sections: inPlace(sections, from.section, to.section),
      event: eventOf('moveSection', { sectionId: source.sectionId }, target),
    };
  }
  // A target without an item index looks up -1, finds nothing and ends the move, so `to.item` is a
  // number from here on.
  const [dragged, met] = [source.items[from.item], target.items[to.item ?? -1]];
  if (!dragged || !met || dragged === met) return undefined;
  if (source === target && leadsGroup(source.items, dragged) && isApart(dragged, met)) {
    const items = groupInPlace(source.items, dragged, met);
    return {
      sections: sections.map((each) => (each === source ? { ...each, items } : each)),
      event: eventOf('moveItems', { sectionId: dragged.sectionId }, met),
    };
  }
  const without = source.items.filter((item) => item !== dragged);
  return {
    sections: sections.map((each) => {
      if (each === target) {
        const items = each === source ? without : each.items;
        return { ...each, items: items.toSpliced(to.item ?? 0, 0, dragged) };
      }
      return each === source ? { ...each, items: without } : each;
    }),
    event: eventOf('moveItem', placeOf(dragged, source), placeOf(met, target)),
  };
}

const placeOf = (item: CollectionItem, section: CollectionSection): CollectionPlace => ({
  itemId: item.itemId,
  sectionId: item.sectionId ?? section.sectionId,
});

const eventOf = (
  key: string,
  source: CollectionPlace,
  { itemId, sectionId }: CollectionPlace,
): CollectionEvent => ({
  key,
  source,
  destination: key === 'moveItem' ? { itemId, sectionId } : { sectionId },
});

/**
 * The target index counts in the full list, so moving on lands behind what stood there and moving
 * back lands before it: p q r from 0 to 2 gives q r p, from 2 to 0 gives r p q.
 */
const inPlace = <Value>(list: readonly Value[], from: number, to: number): readonly Value[] =>
  list.toSpliced(from, 1).toSpliced(to, 0, ...list.slice(from, from + 1));

/** Items of several groups may share a section. */
const isApart = (a: CollectionItem, b: CollectionItem) =>
  a.sectionId !== undefined && b.sectionId !== undefined && a.sectionId !== b.sectionId;

/** The first of a group takes it along to another one's place. */
const leadsGroup = (items: readonly CollectionItem[], item: CollectionItem) =>
  items.find(({ sectionId }) => sectionId === item.sectionId) === item;

function groupInPlace(
  items: readonly CollectionItem[],
  { sectionId: from }: CollectionItem,
  { sectionId: to }: CollectionItem,
): readonly CollectionItem[] {
  // A Set keeps the order of first appearance, so the groups keep theirs, and scattered items of
  // one group come out side by side.
  const ids = [...new Set(items.map(({ sectionId }) => sectionId))];
  const order = inPlace(ids, ids.indexOf(from), ids.indexOf(to));
  return order.flatMap((id) => items.filter(({ sectionId }) => sectionId === id));
}
