import type { Matrix, Rect } from '#drawing';
import { Lull } from '../lull';

type Canvas = ImageBitmapRenderingContext & { readonly canvas: HTMLCanvasElement };

/** Opaque canvases that are not in use: browsers take long to make one, and to forget it. */
const spare: Canvas[] = [];
const MOST_SPARE = 32;
/** They keep their memory. After so many milliseconds without another one none is needed soon. */
const quiet = new Lull(10_000, Infinity);

/** A picture that the browser lays on the page by itself: to move it, nothing has to be painted. */
export class Plate {
  readonly element: HTMLCanvasElement;
  readonly #canvas: Canvas;
  readonly #isOpaque: boolean;
  readonly #width: number;
  readonly #height: number;

  /** What lies beneath an opaque one costs nothing. */
  constructor(picture: ImageBitmap, { alpha }: { readonly alpha: boolean }) {
    this.#width = picture.width;
    this.#height = picture.height;
    this.#isOpaque = !alpha;
    this.#canvas = (this.#isOpaque && spare.pop()) || newCanvas(alpha);
    this.element = this.#canvas.canvas;
    Object.assign(this.element, { width: picture.width, height: picture.height });
    this.#canvas.transferFromImageBitmap(picture);
  }

  putIn(place: HTMLElement): void {
    if (this.element.parentNode !== place) place.append(this.element);
  }

  /** Fills an area, which may then be moved, stretched or turned. */
  lay({ left, top, right, bottom }: Rect, { a, b, c, d, e, f }: Matrix = UNMOVED): void {
    const x = (right - left) / this.#width;
    const y = (bottom - top) / this.#height;
    const numbers = [
      ...[a * x, b * x, c * y, d * y],
      ...[a * left + c * top + e, b * left + d * top + f],
    ];
    const { style } = this.element;
    style.transform = `matrix(${numbers.join()})`;
    // Where pixels lie on pixels, smoothing changes nothing but the time that it takes.
    style.imageRendering = a * x === 1 && d * y === 1 && b === 0 && c === 0 ? '' : 'auto';
  }

  remove(): void {
    this.element.remove();
    // Some browsers keep the memory of canvases that are long gone.
    this.element.width = 0;
    if (!this.#isOpaque || spare.length >= MOST_SPARE) return;
    spare.push(this.#canvas);
    quiet.await(() => spare.splice(0));
  }
}

function newCanvas(alpha: boolean): Canvas {
  const element = document.createElement('canvas');
  element.style.cssText =
    'position: absolute; left: 0; top: 0; transform-origin: 0 0; will-change: transform';
  const context = element.getContext('bitmaprenderer', { alpha });
  if (!context) throw new Error('This browser shows no painted pictures.');
  return context as Canvas;
}

const UNMOVED: Matrix = { a: 1, b: 0, c: 0, d: 1, e: 0, f: 0 };
