import { type Item, isInside, type Point, pointsIn } from '#drawing';
import * as pb from '#protocol';
import { frameAround, outOf } from '../selection/frame';
import type { Desk } from './desk';
import { Select } from './select';
import type { Tool, Touch } from './tool';

/** In points of the view: a smaller loop was a tap. */
const SHORTEST = 16;
/** This much of something must lie in the loop for it to be meant. */
const SHARE = 0.6;

/** Selects everything around which a line is drawn. */
export class Lasso implements Tool {
  readonly #desk: Desk;
  readonly #path = document.createElementNS('http://www.w3.org/2000/svg', 'path');
  readonly #loop: Point[] = [];
  #start: Touch | undefined;

  constructor(desk: Desk) {
    this.#desk = desk;
  }

  begin(touch: Touch): boolean {
    this.#start = touch;
    this.#desk.sketch.append(this.#path);
    this.#desk.selection.clear();
    this.move([touch]);
    return true;
  }

  move(touches: readonly Touch[]): void {
    this.#loop.push(...touches.map(({ point }) => point));
    const { camera } = this.#desk.viewport;
    const places = this.#loop.map(([x, y]) =>
      [(x - camera.x) * camera.zoom, (y - camera.y) * camera.zoom].join(),
    );
    this.#path.setAttribute('d', `M${places.join('L')}Z`);
  }

  end(): void {
    this.cancel();
    const { page, selection, viewport } = this.#desk;
    const [xs, ys] = [0, 1].map((side) => this.#loop.map((point) => point[side] ?? 0));
    const reach = Math.max(spread(xs), spread(ys)) * viewport.camera.zoom;
    if (reach < SHORTEST) {
      this.#selectOne();
      return;
    }
    const meant = page.content
      .stacked()
      .filter((item) => page.isOpen(item) && this.#encircles(item));
    selection.choose(meant.map(({ key }) => key));
  }

  cancel(): void {
    this.#path.remove();
  }

  #selectOne() {
    const select = new Select(this.#desk);
    if (this.#start && select.begin(this.#start)) select.end();
  }

  #encircles(item: Item): boolean {
    const points = pointsOf(item);
    const inside = points.filter((point) => isInside(point, this.#loop));
    return inside.length > 0 && inside.length >= points.length * SHARE;
  }
}

const spread = (numbers: readonly number[] = []) => Math.max(...numbers) - Math.min(...numbers);

function pointsOf(item: Item): readonly Point[] {
  const { content } = item;
  if (!(content instanceof pb.Magnet)) return pointsIn(content.getPointsXYList());
  const frame = frameAround([item]);
  const [x, y] = [frame.width / 2, frame.height / 2];
  const places: readonly Point[] = [
    [0, 0],
    [x, y],
    [-x, y],
    [-x, -y],
    [x, -y],
  ];
  return places.map((place) => outOf(frame, place));
}
