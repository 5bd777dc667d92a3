import type { Comment, Sticker, Thread } from './annotations';
import type { Page } from './pages';

/** Stands for authors of whom only a file tells. */
export const NOBODY = '';

type Pinned = Thread | Comment | Sticker;

/** Each comment, reply and sticker of the pages. */
export function pinnedTo(pages: readonly Page[]): readonly Pinned[] {
  const threads = pages.flatMap((page) => page.threads);
  const comments = threads.flatMap((thread) => thread.comments);
  return [...threads, ...comments, ...pages.flatMap((page) => page.stickers)];
}

/** Besides the text: who wrote it, when and where. */
const FRAME = 150;

/** What it takes in a message, about. */
export const bytesOf = ({ message }: Pick<Pinned, 'message'>) => Buffer.byteLength(message) + FRAME;
