import { boundsOf, type Item, type PageContent, type Rect } from '#drawing';
import * as pb from '#protocol';
import type { EditedPage } from '../editing/edited-page';

export const isSection = ({ content }: Item): boolean =>
  content instanceof pb.Magnet && content.hasSection();

/** Adds all that is kept together with some of these in a group, or in a group of groups. */
export function withGroups(page: PageContent, keys: readonly string[]): readonly string[] {
  const groupsWith = new Map<string, string[][]>();
  for (const item of page.items) {
    const members = item.content instanceof pb.Magnet ? item.content.getMemberIdsList() : [];
    if (members.length === 0 || isSection(item)) continue;
    const group = [item.key, ...members];
    for (const id of group) {
      const known = groupsWith.get(id);
      if (known) known.push(group);
      else groupsWith.set(id, [group]);
    }
  }
  const chosen = new Set(keys);
  // This comes to what is added meanwhile, too; each group is emptied the first time.
  for (const key of chosen) {
    for (const group of groupsWith.get(key) ?? []) for (const id of group.splice(0)) chosen.add(id);
  }
  return [...chosen].filter((key) => page.get(key));
}

/** With what lies on the sections among these: it goes where they go. The lowest comes first. */
export function withGathered(page: EditedPage, items: readonly Item[]): readonly Item[] {
  const chosen = new Set(items);
  const areas = items.filter(isSection).map(boundsOf);
  const isGathered = (item: Item) => {
    const { left, top, right, bottom } = boundsOf(item);
    const lies = (area: Rect) =>
      left >= area.left && top >= area.top && right <= area.right && bottom <= area.bottom;
    return right > left && areas.some(lies) && page.isOpen(item);
  };
  return page.content.items.filter((item) => chosen.has(item) || isGathered(item));
}
