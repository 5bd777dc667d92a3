/*
 * Changes the width and height of one object by a handle, where an enlargement would change its
 * scale. Each move starts from the original magnet and frame: it reckons the new sides in the
 * frame's own axes, gives them to a copy, measures that copy and shifts its centre so that the
 * opposite side stays.
 */
import type { Point } from '#drawing';
import type * as pb from '#protocol';
import { onBoard } from '../../editing/bounds';
import type { Desk } from '../../tools/desk';
import { HeldObject } from '../../tools/objects/held-object';
import type { Tool, Touch } from '../../tools/tool';
import { type Frame, frameAround, into, outOf } from '../frame';

/**
 * In units of the page, whatever the zoom.
 */
const LEAST_SIDE = 24;

/** Objects whose sides can be of any length, and how they take one. */
const stretched = (magnet: pb.Magnet, width: number, height: number): pb.Magnet => {
  const copy = magnet.clone();
  const text = copy.getText();
  // A text takes only the width; how high it becomes is measured afterwards.
  if (text) text.setWidth(width).setHeight(0);
  else
    (copy.getShape() ?? copy.getPostIt() ?? copy.getSection())?.setWidth(width).setHeight(height);
  return copy;
};

/** Draws a single object out by a corner or side, while the opposite one stays. */
export class Stretch implements Tool {
  readonly #desk: Desk;
  readonly #magnet: pb.Magnet;
  readonly #frame: Frame;
  readonly #handle: Point;
  readonly #held: HeldObject;
  #grip: Point = [0, 0];

  /** The handle is given by its signs: [1, 1] is the lower right corner, [1, 0] the right side. */
  constructor(desk: Desk, magnet: pb.Magnet, frame: Frame, handle: Point) {
    this.#desk = desk;
    this.#magnet = magnet;
    this.#frame = frame;
    this.#handle = handle;
    this.#held = new HeldObject(desk, magnet);
  }

  begin({ point }: Touch): boolean {
    const { width, height } = this.#frame;
    const [x, y] = into(this.#frame, point);
    // How far the finger is from the handle, so that the object does not jump: a touch at [53, 31]
    // on the corner [50, 30] gives [3, 1].
    this.#grip = [x - (width / 2) * this.#handle[0], y - (height / 2) * this.#handle[1]];
    return true;
  }

  move(touches: readonly Touch[]): void {
    const now = touches.at(-1);
    if (!now) return;
    const [x, y] = into(this.#frame, onBoard(this.#desk.bounds, now.point));
    const width = this.#length(0, this.#frame.width, x - this.#grip[0]);
    const height = this.#length(1, this.#frame.height, y - this.#grip[1]);
    // An unset scale reads as 0 and must not divide. The magnet holds its sides unscaled: 200 on
    // the page is 100 at a scale of 2.
    const scale = this.#magnet.getScale() || 1;
    const magnet = stretched(this.#magnet, width / scale, height / scale);
    const frame = frameAround([{ key: '', content: magnet, heard: 0 }]);
    // The centre goes half of the growth towards the handle: from 100 to 140 it moves by 20, and
    // the far side stays at -50. A side handle has no vertical sign, so a change in height goes
    // downwards and the top stays.
    const [centreX, centreY] = outOf(this.#frame, [
      ((frame.width - this.#frame.width) / 2) * this.#handle[0],
      ((frame.height - this.#frame.height) / 2) * (this.#handle[1] || 1),
    ]);
    magnet.setPositionX(centreX).setPositionY(centreY);
    this.#held.show(magnet);
    this.#desk.selection.hold({ ...frame, centre: [centreX, centreY] });
  }

  end(): void {
    this.#held.end();
    this.#desk.selection.release();
  }

  cancel(): void {
    this.#held.cancel();
    this.#desk.selection.release();
  }

  #length(side: 0 | 1, was: number, reached: number): number {
    const sign = this.#handle[side];
    // Measured from the opposite side: with a width of 100, the left handle at -70 gives 50 + 70 =
    // 120. The least length also keeps the handle from crossing over.
    return sign === 0 ? was : Math.max(was / 2 + reached * sign, LEAST_SIDE);
  }
}
