import * as pb from '#protocol';
import type { StickerAnnotation } from './sticker-annotation';
import type { ThreadAnnotation } from './thread-annotation';

/** The numbers are those of the native view's filter. */
export const threadFilterState = { All: 0, Unresolved: 1, Unread: 2 } as const;
export type ThreadFilterState = (typeof threadFilterState)[keyof typeof threadFilterState];

/** Which comment threads the lists and the canvas show. */
export class ThreadFilter {
  readonly filterState: ThreadFilterState;

  constructor(filterState: ThreadFilterState) {
    this.filterState = filterState;
  }

  isAll(): boolean {
    return this.filterState === threadFilterState.All;
  }

  toPbFilter(): pb.AnnotationFilter {
    return new pb.AnnotationFilter().setComment(this.filterState);
  }

  apply(thread: ThreadAnnotation): boolean {
    switch (this.filterState) {
      case threadFilterState.All:
        return true;
      case threadFilterState.Unresolved:
        return !thread.resolved;
      case threadFilterState.Unread:
        return !thread.isRead;
    }
  }
}

/** Which stickers the lists and the canvas show: those of one emoji, or all. */
export class StickerFilter {
  readonly filterMessage: string;

  constructor(filterMessage: string) {
    this.filterMessage = filterMessage;
  }

  isAll(): boolean {
    return this.filterMessage === '';
  }

  toPbFilter(): pb.AnnotationFilter {
    const sticker = new pb.AnnotationFilter.StickerFilter().setMessage(this.filterMessage);
    return new pb.AnnotationFilter().setSticker(sticker);
  }

  apply(sticker: StickerAnnotation): boolean {
    return this.isAll() || sticker.message === this.filterMessage;
  }
}
