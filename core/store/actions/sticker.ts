import type { StickersReadRecord } from '../../model/annotations/sticker-annotation';
import { action } from './action';
import type { ActionCallback } from './callback';

export interface StickersRead {
  boardId: string;
  body: { read_until: number };
}

export const sticker = {
  setReadRecord: (readRecord: StickersReadRecord | null) =>
    action('STICKERS_SET_READ_RECORD', { readRecord }),
  /** How far the user had read when the sticker panel opened. */
  setActiveReadRecord: (activeReadRecord: StickersReadRecord | null) =>
    action('STICKERS_SET_ACTIVE_READ_RECORD', { activeReadRecord }),

  sagaRead: (stickersRead: StickersRead, callback?: ActionCallback) =>
    action('SAGA_STICKERS_READ', { stickersRead, callback }),
};
