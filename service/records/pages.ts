import type { PageLog, Rect } from '#drawing';
import type { Sticker, Thread } from './annotations';

export interface Page {
  readonly id: string;
  name: string;
  /** Stands in the address of its picture: whoever knows it sees the picture. */
  pictureId: string;
  /** Counts changes of the picture, so that its address changes with it. */
  version: number;
  readonly log: PageLog;
  /** By how many bytes the log has grown since it was last shortened. */
  logGrowth: number;
  landing: Rect;
  /** The first one stands for the whole page. */
  readonly frames: Frame[];
  readonly threads: Thread[];
  readonly stickers: Sticker[];
  /** When it was deleted, and which page stood behind it. */
  deletion?: { readonly at: number; readonly nextId: string | undefined } | undefined;
}

export const PAGE_LIMIT = 100;
export const TOO_MANY_PAGES = `a board has at most ${PAGE_LIMIT} pages`;

export const OVERVIEW = 'overview';

export const Transition = {
  NONE: 'none',
  DISSOLVE: 'dissolve',
  MOVE_IN: 'move_in',
  MOVE_OUT: 'move_out',
  PUSH: 'push',
  SLIDE_IN: 'slide_in',
  SLIDE_OUT: 'slide_out',
} as const;
export type Transition = (typeof Transition)[keyof typeof Transition];

export const Direction = { LEFT: 'left', RIGHT: 'right', TOP: 'top', BOTTOM: 'bottom' } as const;
export type Direction = (typeof Direction)[keyof typeof Direction];

export interface Frame {
  readonly id: string;
  rect: Rect;
  skip: boolean;
  transition: Transition;
  direction: Direction | '';
}
