import type { View } from './view';

/** More would only cost time and memory: nobody sees it. */
const MOST_PIXELS_FOR_POINT = 2;

/**
 * What an element shows, from the lowest to the highest. Everything in it is placed in pixels, and
 * all but the live strokes from the page's origin.
 */
export class Surface {
  readonly overview = layer();
  readonly tiles = layer();
  readonly lifted = layer();
  readonly live: CanvasRenderingContext2D;
  readonly #page = layer();
  readonly #all = layer();
  readonly #watcher: ResizeObserver;

  constructor(element: HTMLElement, resized: () => void) {
    const live = document.createElement('canvas').getContext('2d');
    if (!live) throw new Error('This browser gives no canvas to paint on.');
    this.live = live;
    live.canvas.style.position = 'absolute';
    this.#page.append(this.overview, this.tiles, this.lifted);
    this.#all.append(this.#page, live.canvas);
    this.#all.style.pointerEvents = 'none';
    this.#all.style.overflow = 'hidden';
    element.append(this.#all);
    this.#watcher = new ResizeObserver(() => {
      this.#fill(element);
      resized();
    });
    this.#watcher.observe(element);
    this.#fill(element);
  }

  /** Pixels for each point of the window. */
  get density(): number {
    return Math.min(devicePixelRatio, MOST_PIXELS_FOR_POINT);
  }

  get width(): number {
    return this.live.canvas.width;
  }

  get height(): number {
    return this.live.canvas.height;
  }

  get isInPage(): boolean {
    return this.#all.isConnected;
  }

  set color(color: string) {
    this.#all.style.backgroundColor = color;
  }

  look({ left, top }: View): void {
    this.#page.style.transform = `translate(${-left}px, ${-top}px)`;
  }

  remove(): void {
    this.#watcher.disconnect();
    this.#all.remove();
    this.live.canvas.width = 0;
  }

  #fill({ clientWidth, clientHeight }: HTMLElement) {
    const { density } = this;
    const width = Math.ceil(clientWidth * density);
    const height = Math.ceil(clientHeight * density);
    Object.assign(this.live.canvas, { width, height });
    Object.assign(this.#all.style, {
      width: `${width}px`,
      height: `${height}px`,
      transform: `scale(${1 / density})`,
      imageRendering: density === devicePixelRatio ? 'pixelated' : 'auto',
    });
  }
}

function layer(): HTMLElement {
  const element = document.createElement('div');
  element.style.cssText =
    'position: absolute; left: 0; top: 0; transform-origin: 0 0; will-change: transform';
  return element;
}
