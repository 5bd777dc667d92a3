/*
 * Gathers the places of a hand into one growing stroke and streams each stretch as it comes.
 * Coordinates lie flat in one list, x before y, and pressures in a second. `add` sends only what
 * is new, while `stroke` gives the whole line so far; `end` and `cancel` send a closing state
 * without points.
 */
import { strokeKey } from '#drawing';
import * as pb from '#protocol';
import { onBoard } from '../editing/bounds';
import { newNumber } from '../pages';
import type { Desk } from './desk';
import type { Touch } from './tool';

const { NORMAL, END, CANCEL } = pb.StreamUpdate.State;

/** In points of the view. A hand that rests would tremble otherwise. */
const LEAST_WAY = 0.6;

/** A line while it is drawn: the others see it grow. */
export class DrawnLine {
  readonly key: string;
  readonly #desk: Desk;
  /** All but the points. */
  readonly #style: pb.DrawPath.Stroke;
  /**
   * Two numbers for each point, so its length is always even.
   */
  readonly #points: number[] = [];
  readonly #pressures: number[] = [];

  constructor(desk: Desk, style: pb.DrawPath.Stroke) {
    this.#desk = desk;
    // The number must be set before the key is taken from it, and every later clone carries it.
    this.#style = style.setId(newNumber());
    this.key = strokeKey(style.getId());
  }

  get stroke(): pb.DrawPath.Stroke {
    return this.#with(this.#points, this.#pressures);
  }

  add(touches: readonly Touch[]): void {
    const [known, pressed] = [this.#points.length, this.#pressures.length];
    for (const touch of touches) this.#take(touch);
    // If the hand hardly moved, nothing is sent.
    if (this.#points.length === known) return;
    this.#stream(NORMAL, this.#points.slice(known), this.#pressures.slice(pressed));
  }

  end(): void {
    this.#stream(END);
  }

  cancel(): void {
    this.#stream(CANCEL);
  }

  #take({ point, pressure }: Touch) {
    const [x, y] = onBoard(this.#desk.bounds, point);
    // The first point has no predecessor: its distance becomes infinite, so it is always kept.
    const [lastX = Infinity, lastY = Infinity] = this.#points.slice(-2);
    // At a zoom of 2, steps below 0.3 of the page's units are dropped.
    if (Math.hypot(x - lastX, y - lastY) * this.#desk.viewport.camera.zoom < LEAST_WAY) return;
    this.#points.push(x, y);
    if (pressure !== undefined) this.#pressures.push(pressure);
  }

  #stream(state: pb.StreamUpdate.State, points: number[] = [], pressures: number[] = []) {
    const path = new pb.DrawPath().setStrokesList([this.#with(points, pressures)]);
    const update = new pb.StreamUpdate().setUpdateCanvas(new pb.UpdateCanvas().setDrawPath(path));
    this.#desk.page.page.stream(update.setState(state));
  }

  #with(points: number[], pressures: number[]) {
    return this.#style
      .clone()
      .setPointsXYList([...points])
      .setPressuresList([...pressures]);
  }
}
