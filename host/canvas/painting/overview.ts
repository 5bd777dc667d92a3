/*
 * Orders a small picture of an area from the workers, keeps it as a plate and lays that under a
 * view at whatever scale is asked for. The former plate stays until the new picture is there, and
 * a counter tells the latest order from older ones.
 */
import type { Rect } from '#drawing';
import type { Background } from './messages';
import { Plate } from './plate';
import { pixelsAt, type View, viewOf } from './view';
import type { Paints } from './workers';

const LONGEST_SIDE = 1024;

/** One small picture of the whole page, to be seen where there are no tiles yet. */
export class Overview {
  readonly #workers: Paints;
  readonly #arrived: () => void;
  #plate: Plate | undefined;
  #view: View | undefined;
  #latest = 0;

  constructor(workers: Paints, arrived: () => void) {
    this.#workers = workers;
    this.#arrived = arrived;
  }

  get isReady(): boolean {
    return this.#plate !== undefined;
  }

  order(area: Rect, background: Background): void {
    // At least 1, so that an empty area does not divide by zero.
    const longest = Math.max(area.right - area.left, area.bottom - area.top, 1);
    // A side of 4096 gives a scale of 0.25; one of 500 keeps 1, as nothing is enlarged.
    const view = viewOf(area, Math.min(1, LONGEST_SIDE / longest));
    this.#latest += 1;
    const mine = this.#latest;
    const isWanted = () => mine === this.#latest;
    const order = { ...view, background: { ...background, grid: 'none' as const } };
    this.#workers.paint(order, this.isReady ? 'later' : 'now', isWanted, (painting) => {
      // A picture that comes too late is closed, which frees its memory.
      if (!painting || !isWanted()) return painting?.picture.close();
      this.#plate?.remove();
      this.#plate = new Plate(painting.picture, { alpha: false });
      this.#view = view;
      this.#arrived();
    });
  }

  lay(place: HTMLElement, scale: number): void {
    if (!this.#plate || !this.#view) return;
    this.#plate.lay(pixelsAt(this.#view, scale));
    this.#plate.putIn(place);
  }

  clear(): void {
    // Makes orders still on their way unwanted, or they would bring back the former page.
    this.#latest += 1;
    this.#plate?.remove();
    this.#plate = undefined;
  }
}
