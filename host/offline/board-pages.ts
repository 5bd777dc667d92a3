import type { PageRecord } from '#native/offline';
import type { Tables } from './board-database';

/** For boards and pages that are made on the device. */
export const newId = () => `OFFLINE__${crypto.randomUUID().replaceAll('-', '').slice(0, 20)}`;

/** The pages of a board as people see them. */
export async function pagesOf({ pages }: Tables, boardId: string): Promise<PageRecord[]> {
  const all = await pages.ofBoard(boardId);
  return all
    .filter(({ isPageDeleted }) => !isPageDeleted)
    .sort((a, b) => (a.order ?? 0) - (b.order ?? 0));
}

/** Copies for a board, with what is drawn on them. */
export async function copyPages(
  { contents }: Tables,
  originals: readonly PageRecord[],
  boardId: string,
): Promise<PageRecord[]> {
  const copies = originals.map((page) => ({ ...page, pageId: newId(), boardId }));
  for (const [index, { pageId }] of copies.entries()) {
    const drawn = await contents.find([originals[index]?.pageId ?? '']);
    contents.put(drawn.map((content) => ({ ...content, pageId })));
  }
  return copies;
}
