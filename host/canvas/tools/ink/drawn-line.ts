import { LONGEST_WAY, MOST_POINTS, type Point, strokeKey } from '#drawing';
import * as pb from '#protocol';
import { onBoard } from '../../editing/bounds';
import { newNumber } from '../../pages';
import type { Desk } from '../desk';
import type { Touch } from '../tool';
import { distance, steadied } from './steady';

const { NORMAL, END, CANCEL } = pb.StreamUpdate.State;

/** In points of the view. A hand that rests would tremble otherwise. */
const LEAST_WAY = 0.6;
/** In points of the view: fingers and pencils are told in parts of a pixel, a mouse is not. */
const TREMBLING = { mouse: 8, other: 3 };
/** However long somebody dwells at a place, so much later a point is settled. */
const MOST_OPEN = 60;

/** A line while it is drawn: the others see it grow. */
export class DrawnLine {
  readonly key: string;
  readonly #desk: Desk;
  /** All but the points. */
  readonly #style: pb.DrawPath.Stroke;
  /** Where the hand was. */
  readonly #passed: Point[] = [];
  readonly #pressures: number[] = [];
  /** Points in their final place, as numbers: what comes later is too far away to matter. */
  readonly #settled: number[] = [];
  readonly #isSteady: boolean;
  #reach = 0;
  #way = 0;

  /** Light that points at something must be there at once; it is not seen long enough to tremble. */
  constructor(desk: Desk, style: pb.DrawPath.Stroke, { isSteady = true } = {}) {
    this.#desk = desk;
    this.#isSteady = isSteady;
    this.#style = style.setId(newNumber());
    this.key = strokeKey(style.getId());
  }

  get stroke(): pb.DrawPath.Stroke {
    const open = this.#passed.slice(this.#count).map((_, at) => this.#steadied(this.#count + at));
    return this.#with([...this.#settled, ...open.flat()], this.#pressures);
  }

  /** Others would not take more of one stroke. */
  get isFull(): boolean {
    return this.#passed.length > MOST_POINTS / 2 || this.#way > LONGEST_WAY / 2;
  }

  add(touches: readonly Touch[]): void {
    for (const touch of touches) this.#take(touch);
    const known = this.#count;
    const last = this.#passed.at(-1);
    for (let at = known; at < this.#passed.length; at += 1) {
      const point = this.#passed[at];
      const isOpen = !point || !last || distance(point, last) < this.#reach;
      if (isOpen && this.#passed.length - at < MOST_OPEN) break;
      this.#settled.push(...this.#steadied(at));
    }
    if (this.#count === known) return;
    const points = this.#settled.slice(2 * known);
    this.#stream(NORMAL, points, this.#pressures.slice(known, this.#count));
  }

  end(): void {
    this.#stream(END);
  }

  cancel(): void {
    this.#stream(CANCEL);
  }

  get #count(): number {
    return this.#settled.length / 2;
  }

  #steadied = (index: number) => steadied(this.#passed, index, this.#reach);

  #take({ point, pressure, isFinger, isPencil }: Touch) {
    const { bounds, viewport } = this.#desk;
    const { zoom } = viewport.camera;
    const place = onBoard(bounds, point);
    const last = this.#passed.at(-1);
    if (last && distance(place, last) * zoom < LEAST_WAY) return;
    const trembling = isFinger || isPencil ? TREMBLING.other : TREMBLING.mouse;
    this.#reach = this.#isSteady ? trembling / zoom : 0;
    this.#passed.push(place);
    if (last) this.#way += distance(place, last);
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
