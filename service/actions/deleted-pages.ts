import type { Board } from '../records/boards';
import { PAGE_LIMIT, type Page } from '../records/pages';

export function deletePage({ pages, deletedPages }: Board, page: Page): void {
  const place = pages.indexOf(page);
  pages.splice(place, 1);
  page.deletion = { at: Date.now(), nextId: pages[place]?.id };
  deletedPages.push(page);
}

/**
 * A deleted page on which somebody has worked who came only afterwards. They did so without a network, and
 * whoever deleted the page couldn't know of it.
 */
export const findDeletedPage = (board: Board, pageId: string, cameAt: number): Page | undefined =>
  board.pages.length < PAGE_LIMIT
    ? board.deletedPages.find(
        ({ id, deletion }) => id === pageId && deletion && deletion.at <= cameAt,
      )
    : undefined;

/** Puts it back where it was. */
export function restorePage({ pages, deletedPages }: Board, page: Page): void {
  const next = pages.findIndex(({ id }) => id === page.deletion?.nextId);
  deletedPages.splice(deletedPages.indexOf(page), 1);
  page.deletion = undefined;
  pages.splice(next < 0 ? pages.length : next, 0, page);
}
