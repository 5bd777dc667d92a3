/** The list with its items updated; the very same list when no item became another. */
export function updateItems<Item>(items: Item[], update: (item: Item) => Item): Item[] {
  const updated = items.map(update);
  return updated.some((item, index) => item !== items[index]) ? updated : items;
}

/** The list without the items that pass the test; the very same list when none does. */
export function removeItems<Item>(items: Item[], isGone: (item: Item) => boolean): Item[] {
  const kept = items.filter((item) => !isGone(item));
  return kept.length < items.length ? kept : items;
}

/** The items as the service numbers them: the news of them may come in another order. */
export const sortByOrder = <Item extends { order: number }>(items: Item[]): Item[] =>
  [...items].sort((one, other) => one.order - other.order);
