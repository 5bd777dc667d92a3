import type { PageContent } from '#drawing';
import * as pb from '#protocol';

/** Adds all that is kept together with some of these in a group. */
export function withGroups(page: PageContent, keys: readonly string[]): readonly string[] {
  const chosen = new Set(keys);
  for (const { key, content } of page.items) {
    const members = content instanceof pb.Magnet ? content.getMemberIdsList() : [];
    const group = members.length > 0 ? [key, ...members] : [];
    if (group.some((id) => chosen.has(id))) for (const id of group) chosen.add(id);
  }
  return [...chosen].filter((key) => page.get(key));
}
