import type { Rect } from '#drawing';
import type { Background } from './messages';
import type { View } from './view';
import { enter, viewOf } from './view';
import type { Paints } from './workers';

const LONGEST_SIDE = 2048;

/** One small picture of the whole page, to be seen where there are no tiles yet. */
export class Overview {
  readonly #workers: Paints;
  readonly #arrived: () => void;
  #painted: { readonly picture: ImageBitmap; readonly area: Rect } | undefined;
  #latest = 0;

  constructor(workers: Paints, arrived: () => void) {
    this.#workers = workers;
    this.#arrived = arrived;
  }

  get isReady(): boolean {
    return this.#painted !== undefined;
  }

  order(area: Rect, background: Background): void {
    const longest = Math.max(area.right - area.left, area.bottom - area.top, 1);
    const view = viewOf(area, Math.min(1, LONGEST_SIDE / longest));
    this.#latest += 1;
    const mine = this.#latest;
    const isWanted = () => mine === this.#latest;
    const order = { ...view, background: { ...background, grid: 'none' as const } };
    this.#workers.paint(order, this.isReady ? 'later' : 'now', isWanted, ({ picture }) => {
      if (!isWanted()) return picture.close();
      this.#painted?.picture.close();
      this.#painted = { picture, area };
      this.#arrived();
    });
  }

  draw(context: CanvasRenderingContext2D, view: View): void {
    if (!this.#painted) return;
    const { picture, area } = this.#painted;
    enter(context, view);
    context.drawImage(
      picture,
      ...([area.left, area.top, area.right - area.left, area.bottom - area.top] as const),
    );
    context.resetTransform();
  }

  clear(): void {
    this.#latest += 1;
    this.#painted?.picture.close();
    this.#painted = undefined;
  }
}
