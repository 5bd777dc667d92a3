import { NO_RECT, type Rect } from '#drawing';
import { Lull } from '../lull';
import { common, isWithin, meet } from './rects';
import { inPixels, type View } from './view';

/** In pixels: its smallest side, and the steps in which it is moved. */
const STEP = 512;
/** Milliseconds without a stroke after which it lets go of its memory. */
const REST = 10_000;

/**
 * Lies above the page, no larger than what is drawn there: browsers keep several copies of a canvas, and
 * take long to make and to fill each.
 */
export class LiveCanvas {
  readonly element: HTMLCanvasElement;
  readonly #context: CanvasRenderingContext2D;
  readonly #unused = new Lull(REST, Infinity);
  /** Its place in pixels of the view. */
  #frame = NO_RECT;

  constructor() {
    const context = document.createElement('canvas').getContext('2d');
    if (!context) throw new Error('This browser gives no canvas to paint on.');
    this.#context = context;
    this.element = context.canvas;
    this.element.style.cssText = 'position: absolute; will-change: transform';
    this.element.hidden = true;
  }

  /** Draws anew what lies in an area of the page. */
  draw(
    view: View,
    area: Rect,
    draw: (context: CanvasRenderingContext2D, part: View) => void,
  ): void {
    const seen = { left: 0, top: 0, right: view.width, bottom: view.height };
    const needed = common(inPixels(area, view), seen);
    const isEmpty = !meet(needed, needed);
    if (isEmpty && !this.element.hidden) this.#unused.await(() => this.close());
    this.element.hidden = isEmpty;
    if (isEmpty) return;
    this.#unused.cancel();
    if (!isWithin(needed, this.#frame)) this.#moveTo(needed, view);
    const { left, top } = this.#frame;
    const { width, height } = this.element;
    this.#context.resetTransform();
    this.#context.clearRect(0, 0, width, height);
    const { scale } = view;
    draw(this.#context, { scale, left: view.left + left, top: view.top + top, width, height });
  }

  close(): void {
    this.#unused.cancel();
    this.#frame = NO_RECT;
    Object.assign(this.element, { width: 0, height: 0 });
  }

  #moveTo(needed: Rect, view: View) {
    const { element } = this;
    const [left, width] = spanAround(needed.left, needed.right, element.width, view.width);
    const [top, height] = spanAround(needed.top, needed.bottom, element.height, view.height);
    this.#frame = { left, top, right: left + width, bottom: top + height };
    if (width !== element.width) element.width = width;
    if (height !== element.height) element.height = height;
    element.style.transform = `translate(${left}px, ${top}px)`;
  }
}

/** It never shrinks and grows by far, since another size takes longer than another place. */
function spanAround(from: number, to: number, former: number, whole: number) {
  const start = Math.floor(from / STEP) * STEP;
  let size = Math.max(former, STEP);
  while (start + size < to) size *= 2;
  return size < whole ? ([start, size] as const) : ([0, whole] as const);
}
