import type { Page } from '../records/pages';
import { bytesOf, pinnedTo } from '../records/pinned';

/** Far less than a slow client is cut off for. */
const MOST_BYTES = 8 * 1024 * 1024;

/**
 * The pages with as much of what is pinned to them as one message can hold. The first words of
 * everybody come before the many of a few.
 */
export function fittingPages(pages: readonly Page[]): readonly Page[] {
  const written = new Map<string, number>();
  const pinned = pinnedTo(pages).map((each) => {
    const upTo = (written.get(each.creatorId) ?? 0) + bytesOf(each);
    written.set(each.creatorId, upTo);
    return { each, upTo };
  });
  let bytes = 0;
  const fitting = new Set<unknown>();
  for (const { each } of pinned.sort((one, other) => one.upTo - other.upTo)) {
    bytes += bytesOf(each);
    if (bytes <= MOST_BYTES) fitting.add(each);
  }
  if (bytes <= MOST_BYTES) return pages;

  const fits = (each: unknown) => fitting.has(each);
  return pages.map((page) => ({
    ...page,
    threads: page.threads
      .filter(fits)
      .map((thread) => ({ ...thread, comments: thread.comments.filter(fits) })),
    stickers: page.stickers.filter(fits),
  }));
}
