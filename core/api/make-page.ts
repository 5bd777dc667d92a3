import type { PageInfo } from '../model/boards/page-info';
import { getApi } from './current-api';
import { orMade } from './or-made';

interface PagePlace {
  boardId: string;
  /** The page before which the new one goes; without one it comes last. */
  insertAtId: string;
  /** All pages that there were, as far as anybody knows. */
  known: readonly PageInfo[];
}

/** Adds a page, which the service lists in its place if only the answer got lost. */
export const makePage = (make: () => Promise<PageInfo>, place: PagePlace): Promise<PageInfo> =>
  orMade(make, async () => (await findMade(place, 1))?.[0]);

interface Originals extends Pick<PagePlace, 'boardId' | 'known'> {
  pageIds: readonly string[];
}

/** Copies pages; the copies come after the last of them. */
export function copyPages({ boardId, pageIds, known }: Originals): Promise<{ pages: PageInfo[] }> {
  const next = known.findIndex(({ pageId }) => pageId === pageIds.at(-1)) + 1;
  const place = { boardId, known, insertAtId: known[next]?.pageId ?? '' };
  return orMade(
    () => getApi().clonePages({ boardId, pageIds }),
    async () => {
      const pages = await findMade(place, pageIds.length);
      return pages && { pages };
    },
  );
}

async function findMade(
  { boardId, insertAtId, known }: PagePlace,
  count: number,
): Promise<PageInfo[] | undefined> {
  if (known.length === 0) return undefined;
  const { pages } = await getApi().listPages({ boardId });
  const next = insertAtId ? pages.findIndex(({ pageId }) => pageId === insertAtId) : pages.length;
  const made = pages.slice(Math.max(next - count, 0), Math.max(next, 0));
  const isNew = made.every(({ pageId }) => known.every((page) => page.pageId !== pageId));
  return isNew && made.length === count ? made : undefined;
}
