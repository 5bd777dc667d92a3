/*
 * Draws a closed loop after the hand and at the end selects the open items that lie mostly inside
 * it. The loop is kept in the page's units and turned into the view's points just for drawing. If
 * it stayed tiny, the first touch is handed to `Select` as if it had been a tap.
 */
import { boundsOf, type Item, isInside, type Point, pointsIn, rectAround } from '#drawing';
import * as pb from '#protocol';
import { meet } from '../painting/rects';
import { cornersOf, frameAround } from '../selection/frame';
import type { Desk } from './desk';
import { Select } from './select';
import type { Tool, Touch } from './tool';

/** In points of the view: a smaller loop was a tap. */
const SHORTEST = 16;
/** This much of something must lie in the loop for it to be meant. */
const SHARE = 0.6;
/** So many tell well enough where a stroke lies. */
const MOST_POINTS = 20;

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
    // Only the drawn path goes; the points of the loop are still needed below.
    this.cancel();
    const { page, selection, viewport } = this.#desk;
    const area = rectAround(this.#loop.flat());
    const side = Math.max(area.right - area.left, area.bottom - area.top);
    // At a zoom of 2, a loop 7 units wide measures 14 and counts as a tap.
    if (side * viewport.camera.zoom < SHORTEST) {
      this.#selectOne();
      return;
    }
    const meant = page.content
      .stacked()
      .filter((item) => meet(boundsOf(item), area))
      .filter((item) => page.isOpen(item) && this.#encircles(item));
    selection.choose(meant.map(({ key }) => key));
  }

  cancel(): void {
    this.#path.remove();
  }

  #selectOne() {
    const select = new Select(this.#desk);
    if (!this.#start) return;
    // `Select` may decline the touch at its beginning; then it gets it as a tap.
    if (select.begin(this.#start)) select.end();
    else select.tap(this.#start);
  }

  #encircles(item: Item): boolean {
    const points = pointsOf(item);
    const inside = points.filter((point) => isInside(point, this.#loop));
    // Of a magnet's four corners three must be inside, as 4 × 0.6 is 2.4. A stroke without points
    // would pass the share with 0 of 0, hence the first condition.
    return inside.length > 0 && inside.length >= points.length * SHARE;
  }
}

function pointsOf(item: Item): readonly Point[] {
  const { content } = item;
  if (content instanceof pb.Magnet) return cornersOf(frameAround([item]));
  const points = pointsIn(content.getPointsXYList());
  // 50 points give a step of 3, so 17 are tested.
  const step = Math.ceil(points.length / MOST_POINTS);
  return points.filter((_, index) => index % step === 0);
}
