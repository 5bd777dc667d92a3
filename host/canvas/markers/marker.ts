import type { Footing } from './footing';

export const THREAD = 0;
export const STICKER = 1;

export type MarkerType = typeof THREAD | typeof STICKER;

export interface Thread {
  readonly type: typeof THREAD;
  /** The thread's number on its board; -1 as long as it has none. */
  readonly order: number;
  readonly isRead: boolean;
  readonly isResolved: boolean;
}

export interface Sticker {
  readonly type: typeof STICKER;
  /** One emoji. */
  readonly message: string;
  readonly creatorName: string;
  readonly isOwn: boolean;
}

/** Stands on a page for a comment thread or a sticker. */
export interface Marker {
  /** Empty while the user is still placing it. */
  readonly id: string;
  readonly subject: Thread | Sticker;
  readonly footing: Footing;
}

/** Marks where the user wants to comment or to put a sticker. */
export const pendingMarker = (type: MarkerType, footing: Footing): Marker => ({
  id: '',
  subject:
    type === THREAD
      ? { type, order: -1, isRead: true, isResolved: false }
      : { type, message: '', creatorName: '', isOwn: true },
  footing,
});
