import type { Item } from '#drawing';
import * as pb from '#protocol';
import { type EditedPage, takesEdits } from './edited-page';

/** Takes away all strokes of the page, except those that are locked away or hidden. */
export function wipeStrokes(page: EditedPage): void {
  if (!page.newPlace()) return;
  const { content } = page;
  const wiped = content.layers
    .filter(takesEdits)
    .flatMap((layer) => content.onLayer(layer.getId()))
    .filter((item) => !(item.content instanceof pb.Magnet));
  wipe(page, wiped);
}

export function wipePage(page: EditedPage): void {
  const { items } = page.content;
  if (items.length > 0 && page.newPlace()) wipe(page, items);
}

/** Names all that the user sees go: others may have drawn more by the time the service hears of it. */
const wipe = (page: EditedPage, items: readonly Item[]) =>
  page.changeAll(
    items.map(({ content }) => content),
    () => undefined,
  );
