/*
 * Dragging rotates the selection here: begin notes the direction from the frame's centre to the
 * touch, and move turns the held selection by how far that direction has swung since. So begin has
 * to come before move, while end and cancel go straight on to the held selection.
 */
import { type Point, STILL } from '#drawing';
import type { Desk } from '../../tools/desk';
import type { Tool, Touch } from '../../tools/tool';
import type { Frame } from '../frame';
import { HeldSelection } from './held-selection';

/** Upright, level and halfway between hold a little, so that they are easily found. */
const HOLD = { every: 45, within: 3 };

const angleFrom = ([x, y]: Point, to: Point) => (Math.atan2(to[1] - y, to[0] - x) * 180) / Math.PI;

/** Turns what is selected around its middle. */
export class Turn implements Tool {
  readonly #held: HeldSelection;
  #start = 0;

  constructor(desk: Desk, frame: Frame) {
    this.#held = new HeldSelection(desk, frame);
  }

  begin({ point }: Touch): boolean {
    this.#start = angleFrom(this.#held.frame.centre, point);
    return true;
  }

  move(touches: readonly Touch[]): void {
    const now = touches.at(-1);
    if (!now) return;
    const { centre, angle } = this.#held.frame;
    const wanted = angle + angleFrom(centre, now.point) - this.#start;
    // With the frame at 10 and a swing of 33, wanted is 43, which is within 3 of 45, so the turn
    // handed on is 35; at 42 it would stay 42.
    const nearest = Math.round(wanted / HOLD.every) * HOLD.every;
    const held = Math.abs(wanted - nearest) < HOLD.within ? nearest : wanted;
    this.#held.reshape({ ...STILL, about: centre, turn: held - angle });
  }

  end(): void {
    this.#held.end();
  }

  cancel(): void {
    this.#held.cancel();
  }
}
