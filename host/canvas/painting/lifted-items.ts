import type { Rect } from '#drawing';
import { areaOf, enter, type View, viewOf } from './view';
import type { Paints } from './workers';

/** A change of place, size and angle in the page's units, as a `DOMMatrix` has it. */
export type Matrix = Readonly<Record<'a' | 'b' | 'c' | 'd' | 'e' | 'f', number>>;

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
  #painted: { readonly picture: ImageBitmap; readonly area: Rect } | undefined;
  #scale = 0;
  #isOver = false;

  constructor(keys: readonly string[], area: Rect) {
    this.keys = keys;
    this.area = area;
  }

  get isReady(): boolean {
    return this.#painted !== undefined;
  }

  /** Orders the picture anew if the page is seen at another scale now. */
  order(view: View, workers: Paints, arrived: () => void): void {
    const { scale } = view;
    if (this.#scale === scale) return;
    this.#scale = scale;
    const part = viewOf(near(this.area, areaOf(view)), scale);
    const isWanted = () => !this.#isOver && this.#scale === scale;
    workers.paint({ ...part, only: this.keys }, 'now', isWanted, ({ picture }) => {
      if (isWanted()) {
        this.#painted?.picture.close();
        this.#painted = { picture, area: areaOf(part) };
        arrived();
      } else {
        picture.close();
      }
    });
  }

  draw(context: CanvasRenderingContext2D, view: View): void {
    if (!this.#painted || !this.matrix) return;
    const { picture, area } = this.#painted;
    const { a, b, c, d, e, f } = this.matrix;
    enter(context, view);
    // What is only moved stays sharp at whole pixels.
    const whole = (way: number) => Math.round(way * view.scale) / view.scale;
    context.transform(a, b, c, d, whole(e), whole(f));
    const [width, height] = [area.right - area.left, area.bottom - area.top];
    context.drawImage(picture, area.left, area.top, width, height);
  }

  close(): void {
    this.#isOver = true;
    this.#painted?.picture.close();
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
