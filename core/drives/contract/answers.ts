/** Times come as ISO 8601 text; an absent one is 0. */
export const timeOf = (text?: string): number => (text ? Date.parse(text) || 0 : 0);

/**
 * Whoever takes a page without a list for an empty folder may believe that files are gone, and write
 * new ones in their place.
 */
export function listIn<Item>(items: readonly Item[] | undefined): readonly Item[] {
  if (!Array.isArray(items)) throw new TypeError('The drive answered without a list.');
  return items;
}

export function idIn(record: { id?: string } | undefined): string {
  if (!record?.id) throw new TypeError('The drive answered without an identifier.');
  return record.id;
}
