export const MESSAGE_LENGTH = 5000;

/** A point of the page, or an offset from the canvas object that `magnetId` names. */
export interface Position {
  readonly x: number;
  readonly y: number;
  /** "0" when attached to nothing. */
  readonly magnetId: string;
  readonly offsetX: number;
  readonly offsetY: number;
}

export interface Comment {
  readonly id: string;
  readonly creatorId: string;
  readonly createdAt: number;
  editedAt: number;
  message: string;
  readonly order: number;
}

export interface Thread {
  readonly id: string;
  readonly creatorId: string;
  readonly createdAt: number;
  editedAt: number;
  updatedAt: number;
  position: Position;
  message: string;
  readonly order: number;
  resolved: boolean;
  readonly comments: Comment[];
  lastCommentOrder: number;
}

export interface Sticker {
  readonly id: string;
  /** By what its maker's device knows it. */
  readonly localId?: string;
  readonly creatorId: string;
  readonly createdAt: number;
  updatedAt: number;
  position: Position;
  readonly message: string;
  readonly order: number;
}

/** Numbers are given in turn, and never again. */
export const lastOrder = (things: readonly { readonly order: number }[]): number =>
  things.reduce((last, { order }) => Math.max(last, order), 0);

export interface ReadMark {
  /** The highest order that the user has seen. */
  readonly until: number;
  readonly at: number;
}
