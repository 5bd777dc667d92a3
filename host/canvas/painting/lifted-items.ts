import type { Rect } from '#drawing';
import { type Matrix, Plate } from './plate';
import { areaOf, pixelsAt, type View, viewOf } from './view';
import type { Paints } from './workers';

/** What is kept ready beyond each edge of the view, as a part of its size. */
const MARGIN = 0.25;

/** Items that were taken off the page together, as one picture. */
export class LiftedItems {
  readonly keys: readonly string[];
  /** Where they stood. */
  readonly area: Rect;
  /** Until it is moved, the page itself goes on showing them. */
  matrix: Matrix | undefined;
  /** They stand on the page again, but are not yet painted there. */
  isDropped = false;
  #plate: Plate | undefined;
  /** Which part of the page the picture shows, or will show. */
  #view: View | undefined;
  #isOver = false;

  constructor(keys: readonly string[], area: Rect) {
    this.keys = keys;
    this.area = area;
  }

  get isReady(): boolean {
    return this.#plate !== undefined;
  }

  /** Orders the picture anew if the page is seen at another scale now. */
  order(view: View, workers: Paints, arrived: () => void): void {
    if (this.#view?.scale === view.scale) return;
    const part = viewOf(near(this.area, areaOf(view)), view.scale);
    this.#view = part;
    const isWanted = () => !this.#isOver && this.#view === part;
    workers.paint({ ...part, only: this.keys }, 'now', isWanted, (painting) => {
      if (!painting || !isWanted()) return painting?.picture.close();
      this.#plate?.remove();
      this.#plate = new Plate(painting.picture, { alpha: true });
      arrived();
    });
  }

  lay(place: HTMLElement, scale: number): void {
    if (!this.#plate || !this.#view || !this.matrix) return;
    const { a, b, c, d, e, f } = this.matrix;
    // What is only moved stays sharp at whole pixels.
    const matrix = { a, b, c, d, e: Math.round(e * scale), f: Math.round(f * scale) };
    this.#plate.lay(pixelsAt(this.#view, scale), matrix);
    this.#plate.putIn(place);
  }

  close(): void {
    this.#isOver = true;
    this.#plate?.remove();
  }
}

/** The part of an area that lies in the view or not far from it. */
function near(area: Rect, seen: Rect): Rect {
  const x = (seen.right - seen.left) * MARGIN;
  const y = (seen.bottom - seen.top) * MARGIN;
  const left = Math.max(area.left, seen.left - x);
  const top = Math.max(area.top, seen.top - y);
  return {
    left,
    top,
    right: Math.max(left, Math.min(area.right, seen.right + x)),
    bottom: Math.max(top, Math.min(area.bottom, seen.bottom + y)),
  };
}
