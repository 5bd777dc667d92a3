import type { BoardEntry } from './index-data';

/** Seconds that a board stays in the trash. */
const TRASH_LIFE = 30 * 24 * 3600;

export const trashed = () => ({ isDeleted: true, expireAt: Date.now() / 1000 + TRASH_LIFE });

export const restored = { isDeleted: false, expireAt: 0 };

/** Whether a board had been thrown away by then, in milliseconds. */
export const wasInTrash = ({ isDeleted, expireAt }: BoardEntry, time: number): boolean =>
  isDeleted && expireAt - TRASH_LIFE < time / 1000;
