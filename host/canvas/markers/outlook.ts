import { NO_RECT, type Point, type Rect } from '#drawing';
import { type Camera, toView } from '../viewport/camera';

export interface Sight {
  readonly camera: Camera;
  /** The upper left corner of the canvas in the window. */
  readonly corner: Point;
  /** The part of the window that no panel covers; empty where nothing is known of panels. */
  readonly clear: Rect;
}

/** Tells what lies above the canvas how to go along with the page. */
export class Outlook {
  readonly #listeners = new Set<(sight: Sight) => void>();
  #sight: Sight = { camera: { x: 0, y: 0, zoom: 1 }, corner: [0, 0], clear: NO_RECT };

  get sight(): Sight {
    return this.#sight;
  }

  look(sight: Sight): void {
    this.#sight = sight;
    for (const listener of [...this.#listeners]) listener(sight);
  }

  /** Calls the listener now and whenever the page moves. */
  follow(listener: (sight: Sight) => void): () => void {
    this.#listeners.add(listener);
    listener(this.#sight);
    return () => this.#listeners.delete(listener);
  }

  /** Where a point of the page stands in the window. */
  toWindow(at: Point): Point {
    const [x, y] = toView(this.#sight.camera, at);
    return [x + this.#sight.corner[0], y + this.#sight.corner[1]];
  }
}
