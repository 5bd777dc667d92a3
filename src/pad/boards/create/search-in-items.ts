import { exactFuzzyMatchReg } from '../../accessors';

/**
 * The places of the items that the query finds: first those with a name that holds it, then those
 * with one that holds its characters in order but apart. Texts are compared as they stand.
 */
export function searchInItems<Item>(
  items: readonly Item[],
  namesOf: (item: Item) => readonly string[],
  query: string,
): number[] {
  if (!query) return [];
  const pattern = exactFuzzyMatchReg(query);
  const exact: number[] = [];
  const loose: number[] = [];
  for (const [position, item] of items.entries()) {
    const names = namesOf(item);
    if (names.some((name) => name.includes(query))) exact.push(position);
    else if (names.some((name) => pattern.test(name))) loose.push(position);
  }
  return [...exact, ...loose];
}

export const useSearchInItems = () => searchInItems;
