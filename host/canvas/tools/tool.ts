import type { Point } from '#drawing';

/** A place where a finger, pen or mouse has been on the page. */
export interface Touch {
  readonly point: Point;
  /** How far from there something may lie that is meant, in the page's units. */
  readonly reach: number;
  /** 0 to 1, from pens that can tell. */
  readonly pressure: number | undefined;
  readonly isFinger: boolean;
  readonly isPencil: boolean;
  /** The end of a pencil that takes ink away. */
  readonly isEraser: boolean;
  /** The key is held that adds to a selection and keeps sides equal. */
  readonly withShift: boolean;
}

/**
 * What is done from the moment when something touches the page until it leaves it again. Each time
 * begins with a new one.
 */
export interface Tool {
  /** Says whether the tool takes the touch. If not, the touch moves the page. */
  begin(touch: Touch): boolean;
  /** All places since the last time. */
  move(touches: readonly Touch[]): void;
  end(): void;
  /** Leaves the page as it was: the touch was not meant, such as the first finger of two. */
  cancel(): void;
  /** What the tool did not take went nowhere and has already left. Here a keyboard may be opened. */
  tap?(touch: Touch): void;
}
