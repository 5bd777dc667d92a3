import { type Point, STILL } from '#drawing';
import type { Desk } from '../../tools/desk';
import type { Tool, Touch } from '../../tools/tool';
import { type Frame, into, outOf } from '../frame';
import { HeldSelection } from './held-selection';

/** In points of the view: what is smaller can no longer be taken hold of. */
const LEAST_SIDE = 12;

/** Enlarges what is selected by one of its corners, while the opposite one stays. */
export class Enlarge implements Tool {
  readonly #held: HeldSelection;
  readonly #corner: Point;
  readonly #least: number;
  #grip: Point = [0, 0];

  /** The corner is given by its signs: [1, 1] is the lower right one. */
  constructor(desk: Desk, frame: Frame, corner: Point) {
    this.#held = new HeldSelection(desk, frame);
    this.#corner = corner;
    const side = Math.max(frame.width, frame.height);
    this.#least = Math.min(1, LEAST_SIDE / desk.viewport.camera.zoom / side);
  }

  get #diagonal(): Point {
    const { width, height } = this.#held.frame;
    return [width * this.#corner[0], height * this.#corner[1]];
  }

  begin({ point }: Touch): boolean {
    const [x, y] = into(this.#held.frame, point);
    this.#grip = [x - this.#diagonal[0] / 2, y - this.#diagonal[1] / 2];
    return true;
  }

  move(touches: readonly Touch[]): void {
    const now = touches.at(-1);
    if (!now) return;
    const [wide, high] = this.#diagonal;
    const [x, y] = into(this.#held.frame, now.point);
    const reached = [x - this.#grip[0] + wide / 2, y - this.#grip[1] + high / 2] as const;
    const part = (reached[0] * wide + reached[1] * high) / (wide * wide + high * high);
    const about = outOf(this.#held.frame, [-wide / 2, -high / 2]);
    this.#held.reshape({ ...STILL, about, scale: Math.max(part, this.#least) });
  }

  end(): void {
    this.#held.end();
  }

  cancel(): void {
    this.#held.cancel();
  }
}
