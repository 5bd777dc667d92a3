/** More would only cost time and memory: nobody sees it. */
const MOST_PIXELS_FOR_POINT = 2;

/** The two canvases in an element: the page, and above it what moves. */
export class Surface {
  readonly page: CanvasRenderingContext2D;
  readonly moving: CanvasRenderingContext2D;
  readonly #resized: () => void;
  readonly #watcher: ResizeObserver;

  constructor(element: HTMLElement, resized: () => void) {
    this.page = addCanvas(element, { alpha: false });
    this.moving = addCanvas(element, { alpha: true });
    this.#resized = resized;
    this.#watcher = new ResizeObserver(() => this.#fill(element));
    this.#watcher.observe(element);
    this.#fill(element);
  }

  /** Pixels for each point of the window. */
  get density(): number {
    return Math.min(devicePixelRatio, MOST_PIXELS_FOR_POINT);
  }

  get width(): number {
    return this.page.canvas.width;
  }

  get height(): number {
    return this.page.canvas.height;
  }

  remove(): void {
    this.#watcher.disconnect();
    for (const { canvas } of [this.page, this.moving]) {
      canvas.remove();
      // Some browsers keep the memory of canvases that are long gone.
      canvas.width = 0;
    }
  }

  #fill({ clientWidth, clientHeight }: HTMLElement) {
    const { density } = this;
    for (const { canvas } of [this.page, this.moving]) {
      canvas.width = Math.ceil(clientWidth * density);
      canvas.height = Math.ceil(clientHeight * density);
      // One pixel of the canvas is one of the screen, also where the element has a part of one.
      canvas.style.width = `${canvas.width / density}px`;
      canvas.style.height = `${canvas.height / density}px`;
    }
    this.#resized();
  }
}

function addCanvas(element: HTMLElement, settings: CanvasRenderingContext2DSettings) {
  const canvas = document.createElement('canvas');
  canvas.style.cssText = 'position: absolute; left: 0; top: 0; pointer-events: none';
  element.append(canvas);
  const context = canvas.getContext('2d', settings);
  if (!context) throw new Error('This browser gives no canvas to paint on.');
  return context;
}
