import type { Rect } from '#drawing';
import { Lull } from '../lull';
import { common, grown, meet } from './rects';
import { placesIn, TILE } from './tiles/places';
import { areaOf, type View } from './view';

/** Milliseconds without a stroke after which they let go of their memory. */
const REST = 10_000;
/** In pixels: smaller than tiles, as all of one is painted anew wherever a stroke grows. */
const SIDE = TILE / 2;
/** In pixels: ink changes a little beyond what is new of it. */
const BESIDE = 24;

interface LiveCanvas {
  readonly context: CanvasRenderingContext2D;
  /** The part of the page that it shows; none while it is hidden. */
  part?: string | undefined;
}

/**
 * They lie above the page like tiles, only where something is being drawn: browsers keep several copies
 * of each canvas, and take long to make and to fill one that is as large as the screen.
 */
export class LiveCanvases {
  readonly #layer: HTMLElement;
  readonly #all: LiveCanvas[] = [];
  readonly #unused = new Lull(REST, Infinity);

  constructor(layer: HTMLElement) {
    this.#layer = layer;
  }

  /** Shows what lies in these areas of the page, and draws it where it is new in sight or has changed. */
  draw(
    view: View,
    areas: readonly Rect[],
    changed: readonly Rect[],
    draw: (context: CanvasRenderingContext2D, part: View) => void,
  ): void {
    const parts = partsOf(view, areas);
    const free = this.#all.filter(({ part }) => part === undefined || !parts.has(part));
    const wasDrawnOn = free.length < this.#all.length || free.some(({ part }) => part);
    const stale = changed.map((area) => grown(area, BESIDE / view.scale));
    for (const [name, part] of parts) {
      const known = this.#all.find((canvas) => canvas.part === name);
      const canvas = known ?? free.pop() ?? this.#add();
      canvas.part = name;
      const { context } = canvas;
      const [x, y] = [part.left - view.left, part.top - view.top];
      context.canvas.style.transform = `translate(${x}px, ${y}px)`;
      if (known && !stale.some((area) => meet(area, areaOf(part)))) continue;
      context.canvas.hidden = false;
      context.resetTransform();
      context.clearRect(0, 0, SIDE, SIDE);
      draw(context, part);
    }
    for (const canvas of free) {
      canvas.part = undefined;
      canvas.context.canvas.hidden = true;
    }
    if (parts.size > 0) this.#unused.cancel();
    else if (wasDrawnOn) this.#unused.await(() => this.close());
  }

  close(): void {
    this.#unused.cancel();
    for (const { context } of this.#all.splice(0)) {
      context.canvas.remove();
      // Some browsers keep the memory of canvases that are long gone.
      context.canvas.width = 0;
    }
  }

  #add(): LiveCanvas {
    const canvas = { context: newCanvas(this.#layer) };
    this.#all.push(canvas);
    return canvas;
  }
}

/** By their scale and place. */
function partsOf(view: View, areas: readonly Rect[]): Map<string, View> {
  const seen = areaOf(view);
  const places = areas
    .filter((area) => meet(area, seen))
    .flatMap((area) => placesIn(common(area, seen), view.scale * (TILE / SIDE)));
  const parts = places.map(({ column, row }) => ({
    scale: view.scale,
    left: column * SIDE,
    top: row * SIDE,
    width: SIDE,
    height: SIDE,
  }));
  return new Map(parts.map((part) => [`${part.scale} ${part.left} ${part.top}`, part]));
}

function newCanvas(layer: HTMLElement): CanvasRenderingContext2D {
  const context = document.createElement('canvas').getContext('2d');
  if (!context) throw new Error('This browser gives no canvas to paint on.');
  const { canvas } = context;
  Object.assign(canvas, { width: SIDE, height: SIDE });
  canvas.style.cssText = 'position: absolute; left: 0; top: 0; will-change: transform';
  layer.append(canvas);
  return context;
}
