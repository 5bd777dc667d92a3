import { isRefusal } from '../base/errors';
import type { PageInfo } from '../model/boards/page-info';
import { fromHere, getApi } from './current-api';

interface PagePlace {
  boardId: string;
  /** The page before which the new one goes; without one it comes last. */
  insertAtId: string;
  /** All pages that there were, as far as anybody knows. */
  known: readonly PageInfo[];
}

/** Adds a page. If no answer comes the service may have done so: then it lists a new page in that place. */
export async function makePage(make: () => Promise<PageInfo>, place: PagePlace): Promise<PageInfo> {
  const find = fromHere(() => findMade(place));
  try {
    return await make();
  } catch (error) {
    const made = isRefusal(error) ? undefined : await find().catch(() => undefined);
    if (made) return made;
    throw error;
  }
}

async function findMade({ boardId, insertAtId, known }: PagePlace): Promise<PageInfo | undefined> {
  if (known.length === 0) return undefined;
  const { pages } = await getApi().listPages({ boardId });
  const next = insertAtId ? pages.findIndex(({ pageId }) => pageId === insertAtId) : pages.length;
  const made = pages[next - 1];
  return known.some(({ pageId }) => pageId === made?.pageId) ? undefined : made;
}
