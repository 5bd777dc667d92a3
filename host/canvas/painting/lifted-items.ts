import type { Matrix, Rect } from '#drawing';
import { Plate } from './plate';
import { around, common, grown, isWithin } from './rects';
import { areaOf, pixelsAt, type View, viewOf } from './view';
import type { Paints } from './workers';

/** What is kept ready beyond the edges of the view, in pixels. */
const AHEAD = 512;

/** Items that were taken off the page together, as one picture. */
export class LiftedItems {
  readonly keys: readonly string[];
  /** Until it is moved, the page itself goes on showing them. */
  matrix: Matrix | undefined;
  /** They stand on the page again, but are not yet painted there. */
  isDropped = false;
  /** There is all of them that can be had. */
  isReady = false;
  /** Where they stood. */
  readonly #area: Rect;
  #ordered: View | undefined;
  #shown: { readonly plate: Plate; readonly view: View } | undefined;
  #lacksImages = false;
  #isOver = false;

  constructor(keys: readonly string[], area: Rect) {
    this.keys = keys;
    this.#area = area;
  }

  /** Orders the picture, and again when another part or size of it comes in sight. */
  order(view: View, workers: Paints, arrived: () => void): void {
    const seen = seenThrough(areaOf(view), this.matrix);
    const isEnough = this.#ordered && isWithin(common(this.#area, seen), areaOf(this.#ordered));
    if (isEnough && this.#ordered?.scale === view.scale) return;
    const part = viewOf(common(this.#area, grown(seen, AHEAD / view.scale)), view.scale);
    this.#ordered = part;
    const isWanted = () => !this.#isOver && this.#ordered === part;
    workers.paint({ ...part, only: this.keys }, 'now', isWanted, (painting) => {
      if (!isWanted()) return painting?.picture.close();
      this.isReady = true;
      this.#shown?.plate.remove();
      this.#shown = painting && { plate: new Plate(painting.picture, { alpha: true }), view: part };
      this.#lacksImages = painting?.isUnfinished === true;
      arrived();
    });
  }

  /** Images have come that may be missing. */
  completeImages(): void {
    if (this.#lacksImages) this.#ordered = undefined;
  }

  lay(place: HTMLElement, scale: number): void {
    if (!this.#shown || !this.matrix) return;
    const { plate, view } = this.#shown;
    const { a, b, c, d, e, f } = this.matrix;
    // What is only moved stays sharp at whole pixels.
    const matrix = { a, b, c, d, e: Math.round(e * scale), f: Math.round(f * scale) };
    plate.lay(pixelsAt(view, scale), matrix);
    plate.putIn(place);
  }

  close(): void {
    this.#isOver = true;
    this.#shown?.plate.remove();
  }
}

/** Where what is seen in an area stood before it was moved. */
function seenThrough({ left, top, right, bottom }: Rect, matrix: Matrix | undefined): Rect {
  if (!matrix) return { left, top, right, bottom };
  const { a, b, c, d, e, f } = matrix;
  const back = new DOMMatrix([a, b, c, d, e, f]).inverse();
  const corners = [
    [left, top],
    [right, top],
    [left, bottom],
    [right, bottom],
  ].map(([x, y]) => back.transformPoint({ x, y }));
  return around(corners.map(({ x, y }) => ({ left: x, top: y, right: x, bottom: y })));
}
