import type { Rect } from '#drawing';
import { Lull } from '../lull';
import { common, meet } from './rects';
import { placesIn, TILE, tileView } from './tiles/places';
import { areaOf, type View } from './view';

/** Milliseconds without a stroke after which they let go of their memory. */
const REST = 10_000;

/**
 * They lie above the page like tiles, only where something is being drawn: browsers keep several copies
 * of each canvas, and take long to make and to fill one that is as large as the screen.
 */
export class LiveCanvases {
  readonly #layer: HTMLElement;
  readonly #all: CanvasRenderingContext2D[] = [];
  readonly #unused = new Lull(REST, Infinity);

  constructor(layer: HTMLElement) {
    this.#layer = layer;
  }

  /** Draws anew what lies in these areas of the page. */
  draw(
    view: View,
    areas: readonly Rect[],
    draw: (context: CanvasRenderingContext2D, part: View) => void,
  ): void {
    const parts = partsOf(view, areas);
    while (this.#all.length < parts.length) this.#all.push(newCanvas(this.#layer));
    const wasDrawnOn = this.#all.some(({ canvas }) => !canvas.hidden);
    for (const [index, context] of this.#all.entries()) {
      const part = parts[index];
      context.canvas.hidden = !part;
      if (!part) continue;
      const [x, y] = [part.left - view.left, part.top - view.top];
      context.canvas.style.transform = `translate(${x}px, ${y}px)`;
      context.resetTransform();
      context.clearRect(0, 0, TILE, TILE);
      draw(context, part);
    }
    if (parts.length > 0) this.#unused.cancel();
    else if (wasDrawnOn) this.#unused.await(() => this.close());
  }

  close(): void {
    this.#unused.cancel();
    for (const { canvas } of this.#all.splice(0)) {
      canvas.remove();
      // Some browsers keep the memory of canvases that are long gone.
      canvas.width = 0;
    }
  }
}

function partsOf(view: View, areas: readonly Rect[]): View[] {
  const seen = areaOf(view);
  const places = areas
    .filter((area) => meet(area, seen))
    .flatMap((area) => placesIn(common(area, seen), view.scale));
  const parts = places.map((place) => tileView(place, view.scale));
  return [...new Map(parts.map((part) => [`${part.left} ${part.top}`, part])).values()];
}

function newCanvas(layer: HTMLElement): CanvasRenderingContext2D {
  const context = document.createElement('canvas').getContext('2d');
  if (!context) throw new Error('This browser gives no canvas to paint on.');
  const { canvas } = context;
  Object.assign(canvas, { width: TILE, height: TILE });
  canvas.style.cssText = 'position: absolute; left: 0; top: 0; will-change: transform';
  layer.append(canvas);
  return context;
}
