import * as pb from '#protocol';
import { type Marker, THREAD } from './marker';

const { CommentFilter } = pb.AnnotationFilter;

/** Which markers the user wants to see. At first there are none. */
export class MarkerFilter {
  #areThreadsShown = false;
  #areStickersShown = false;
  #threads: pb.AnnotationFilter.CommentFilter = CommentFilter.ALL;
  #sticker = '';

  /** The list of stickers opens with all kinds, and doesn't say so. */
  show(threads: boolean, stickers: boolean): void {
    this.#areThreadsShown = threads;
    this.#areStickersShown = stickers;
    if (!stickers) this.#sticker = '';
  }

  /** One message is about threads, another about stickers: it leaves the others as they are. */
  take(filter: pb.AnnotationFilter): void {
    if (filter.hasComment()) this.#threads = filter.getComment();
    const sticker = filter.getSticker();
    if (sticker) this.#sticker = sticker.getMessage();
  }

  showsKindOf({ subject }: Marker): boolean {
    return subject.type === THREAD ? this.#areThreadsShown : this.#areStickersShown;
  }

  lets(marker: Marker): boolean {
    const { subject } = marker;
    if (!this.showsKindOf(marker)) return false;
    if (subject.type !== THREAD) return !this.#sticker || this.#sticker === subject.message;
    const isHidden =
      (this.#threads === CommentFilter.UNRESOLVED && subject.isResolved) ||
      (this.#threads === CommentFilter.UNREAD && subject.isRead);
    return !isHidden;
  }
}
