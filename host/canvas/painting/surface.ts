import { LiveCanvases } from './live-canvases';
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
  readonly live: LiveCanvases;
  /** In pixels. */
  width = 0;
  height = 0;
  readonly #page = layer();
  readonly #all = layer();
  readonly #watcher: ResizeObserver;

  constructor(element: HTMLElement, resized: () => void) {
    this.#page.append(this.overview, this.tiles, this.lifted);
    this.#all.append(this.#page);
    this.live = new LiveCanvases(this.#all);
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
    this.live.close();
  }

  #fill({ clientWidth, clientHeight }: HTMLElement) {
    const { density } = this;
    this.width = Math.ceil(clientWidth * density);
    this.height = Math.ceil(clientHeight * density);
    Object.assign(this.#all.style, {
      width: `${this.width}px`,
      height: `${this.height}px`,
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
