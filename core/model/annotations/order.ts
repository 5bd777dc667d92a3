import type { StickerAnnotation } from './sticker-annotation';
import type { ThreadAnnotation } from './thread-annotation';

interface Listed {
  resolved: boolean;
  isRead: boolean;
}

/** Open threads before resolved ones, unread before read among the open, then the newest. */
export const compareThreadsBy =
  <Thread extends Listed>(createdAt: (thread: Thread) => number) =>
  (a: Thread, b: Thread): number =>
    Number(a.resolved) - Number(b.resolved) ||
    (a.resolved ? 0 : Number(a.isRead) - Number(b.isRead)) ||
    createdAt(b) - createdAt(a);

const compareThreads = compareThreadsBy<ThreadAnnotation>((thread) => thread.createdAt.getTime());

export function sortCommentThreads(threads: ThreadAnnotation[]): void {
  threads.sort(compareThreads);
}

/** The newest first. */
export function sortStickers(stickers: StickerAnnotation[]): void {
  stickers.sort((a, b) => b.createdAt.getTime() - a.createdAt.getTime());
}
