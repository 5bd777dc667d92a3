import type * as pb from '#protocol';

interface OnPage {
  getPageId(): string;
  setPageId(pageId: string): unknown;
}

const isOnPage = (value: unknown): value is OnPage =>
  typeof value === 'object' && value !== null && 'getPageId' in value;

/** The page that an edit, a batch of them, or a streamed one names. */
export const pageIdOf = (event: pb.ComposerEvent | pb.StreamUpdate): string =>
  event.values.find(isOnPage)?.getPageId() ?? '';

/** Lets a streamed edit name its page. */
export function onPage(pageId: string, update: pb.StreamUpdate): pb.StreamUpdate {
  update.values.find(isOnPage)?.setPageId(pageId);
  return update;
}
