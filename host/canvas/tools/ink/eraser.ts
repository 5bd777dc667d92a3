/*
 * Removes the strokes under a round area while the hand moves, and spares magnets. Each `move`
 * fills the way since the last place with points, tests the open strokes against them and takes
 * those hit off the page at once. All removals of one touch continue the first, as `cancel` undoes
 * just once.
 */
import { hits, type Point } from '#drawing';
import * as pb from '#protocol';
import { toView } from '../../viewport/camera';
import type { Desk } from '../desk';
import type { Tool, Touch } from '../tool';

/** Takes away each stroke that it touches. */
export class Eraser implements Tool {
  readonly #desk: Desk;
  /** Half of what it covers, in the page's units. */
  readonly #radius: number;
  readonly #ring = document.createElementNS('http://www.w3.org/2000/svg', 'circle');
  #last: Point | undefined;
  #isOn = false;
  #hasErased = false;

  constructor(desk: Desk) {
    this.#desk = desk;
    // Fixed when the tool is made: a size of 20 at a zoom of 2 gives 5.
    this.#radius = (desk.look.eraserSize ?? 20) / 2 / desk.viewport.camera.zoom;
  }

  begin(touch: Touch): boolean {
    // Without a place for new strokes nothing is erased either, though the touch is still taken.
    this.#isOn = this.#desk.page.newPlace() !== undefined;
    // The mouse is a ring already.
    if (this.#isOn && (touch.isFinger || touch.isPencil)) this.#desk.sketch.append(this.#ring);
    this.move([touch]);
    return true;
  }

  move(touches: readonly Touch[]): void {
    const { page } = this.#desk;
    if (!this.#isOn) return;
    const now = touches.at(-1);
    if (now) this.#showRing(now.point);
    // Goes through the touches in order, since each one starts where the former ended.
    const way = touches.flatMap(({ point }) => this.#wayTo(point));
    const touched = page.content
      .stacked()
      .filter((item) => !(item.content instanceof pb.Magnet) && page.isOpen(item))
      .filter((item) => way.some((point) => hits(item, point, this.#radius)));
    if (touched.length === 0) return;
    page.change(
      touched.map(({ content }) => ({ from: content })),
      { continues: this.#hasErased },
    );
    this.#hasErased = true;
  }

  end(): void {
    this.#ring.remove();
  }

  cancel(): void {
    this.end();
    if (this.#hasErased) this.#desk.page.history.undo();
  }

  #showRing(point: Point) {
    const { camera } = this.#desk.viewport;
    const [cx, cy] = toView(camera, point);
    // The ring is drawn in the view's points, so the radius is scaled back by the zoom.
    const place = { cx, cy, r: this.#radius * camera.zoom };
    for (const [name, value] of Object.entries(place)) this.#ring.setAttribute(name, `${value}`);
  }

  /** A swift hand leaves room between two places, in which the eraser has been, too. */
  #wayTo(point: Point): Point[] {
    const from = this.#last ?? point;
    this.#last = point;
    // With a radius of 5, a way of 12 gives 3 steps, at 4, 8 and 12. A hand at rest would give 0,
    // so at least its own place is tested.
    const count = Math.ceil(Math.hypot(point[0] - from[0], point[1] - from[1]) / this.#radius) || 1;
    return Array.from({ length: count }, (_, index) => {
      const part = (index + 1) / count;
      return [from[0] + (point[0] - from[0]) * part, from[1] + (point[1] - from[1]) * part];
    });
  }
}
