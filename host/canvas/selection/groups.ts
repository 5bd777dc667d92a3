import { boundsOf, type Item, type PageContent } from '#drawing';
import * as pb from '#protocol';
import type { EditedPage } from '../editing/edited-page';

const sectionOf = ({ content }: Item) =>
  content instanceof pb.Magnet ? content.getSection() : undefined;

/** Adds all that is kept together with some of these in a group, or in a group of groups. */
export function withGroups(page: PageContent, keys: readonly string[]): readonly string[] {
  const groups = page.items.flatMap((item) => {
    const members = item.content instanceof pb.Magnet ? item.content.getMemberIdsList() : [];
    return members.length > 0 && !sectionOf(item) ? [[item.key, ...members]] : [];
  });
  const chosen = new Set(keys);
  for (let count = -1; count !== chosen.size; ) {
    count = chosen.size;
    for (const group of groups.filter((ids) => ids.some((id) => chosen.has(id)))) {
      for (const id of group) chosen.add(id);
    }
  }
  return [...chosen].filter((key) => page.get(key));
}

/** Adds what lies on the sections among these: it is moved along with them. */
export function withGathered(page: EditedPage, items: readonly Item[]): readonly Item[] {
  const areas = items.filter(sectionOf).map(boundsOf);
  if (areas.length === 0) return items;
  const gathered = page.content.stacked().filter((item) => {
    const { left, top, right, bottom } = boundsOf(item);
    const isOnOne = areas.some(
      (area) =>
        left >= area.left && top >= area.top && right <= area.right && bottom <= area.bottom,
    );
    return isOnOne && right > left && page.isOpen(item);
  });
  return [...new Set([...items, ...gathered])];
}
