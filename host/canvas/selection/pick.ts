import { hits, type Item } from '#drawing';
import type { EditedPage } from '../editing/edited-page';
import type { Touch } from '../tools/tool';

/** What is meant by a touch: the uppermost thing under it, or else one close by. */
export function itemAt(page: EditedPage, { point, reach }: Touch): Item | undefined {
  const items = page.content.stacked().filter((item) => page.isOpen(item));
  return (
    items.findLast((item) => hits(item, point, reach / 4)) ??
    items.findLast((item) => hits(item, point, reach))
  );
}
