import type { Rect } from '#drawing';

/** A change of place, size and angle, as a `DOMMatrix` has it. */
export type Matrix = Readonly<Record<'a' | 'b' | 'c' | 'd' | 'e' | 'f', number>>;

/** A picture that the browser lays on the page by itself: to move it, nothing has to be painted. */
export class Plate {
  readonly element = document.createElement('canvas');
  readonly #width: number;
  readonly #height: number;

  /** What lies beneath an opaque one costs nothing. */
  constructor(picture: ImageBitmap, { alpha }: { readonly alpha: boolean }) {
    this.#width = picture.width;
    this.#height = picture.height;
    Object.assign(this.element, { width: picture.width, height: picture.height });
    this.element.style.cssText =
      'position: absolute; left: 0; top: 0; transform-origin: 0 0; will-change: transform';
    this.element.getContext('bitmaprenderer', { alpha })?.transferFromImageBitmap(picture);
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
  }
}

const UNMOVED: Matrix = { a: 1, b: 0, c: 0, d: 1, e: 0, f: 0 };
