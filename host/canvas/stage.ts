import type { Point, Rect } from '#drawing';
import { Painter } from './painting/painter';
import { guardFromSecondTaps } from './second-taps';
import { SelectionView } from './selection/selection-view';
import { isEmpty } from './viewport/areas';
import { Viewport } from './viewport/viewport';

/**
 * What a view shows, from the page to the marks of the tools above it. There is one for the process:
 * it moves into the view that is mounted.
 */
export class Stage {
  readonly element = document.createElement('div');
  /** What is painted of the page, without anything above it. */
  readonly ground = document.createElement('div');
  readonly painter = new Painter();
  readonly viewport: Viewport;
  readonly selection: SelectionView;
  /** Takes lines in the view's points that belong to no page. */
  readonly sketch = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  readonly #listener: { moved(): void; resized(): void };

  constructor(listener: { moved(): void; resized(): void }) {
    this.#listener = listener;
    this.viewport = new Viewport((camera) => {
      this.painter.look(camera);
      listener.moved();
    });
    this.element.className = 'canvas-stage';
    this.ground.className = 'canvas-ground';
    this.element.append(this.ground, this.sketch);
    this.painter.attach(this.ground);
    this.selection = new SelectionView(this.element);
    // A long touch is no wish for the browser's menu.
    this.element.addEventListener('contextmenu', (event) => event.preventDefault());
    // The browser would take a stroke for the wish to drag what is marked of the interface's words.
    this.element.addEventListener('dragstart', (event) => event.preventDefault());
    new ResizeObserver(() => this.#measure()).observe(this.element);
  }

  /** Nothing can be put in its place before. */
  get hasSize(): boolean {
    return this.element.clientWidth > 0 && this.element.clientHeight > 0;
  }

  /** Where the upper left corner stands in the window. */
  get corner(): Point {
    const { left, top } = this.element.getBoundingClientRect();
    return [left, top];
  }

  /** Something of the application lies above it, such as a dialog or the home. */
  get isCovered(): boolean {
    const { left, top, width, height } = this.element.getBoundingClientRect();
    const inMiddle = document.elementFromPoint(left + width / 2, top + height / 2);
    return !inMiddle || !this.element.parentElement?.contains(inMiddle);
  }

  enter(place: HTMLElement): () => void {
    place.prepend(this.element);
    this.#measure();
    const passOn = (event: WheelEvent) => this.#passOn(event);
    place.addEventListener('wheel', passOn, { passive: false });
    const endGuard = guardFromSecondTaps(place, this.element);
    return () => {
      endGuard();
      place.removeEventListener('wheel', passOn);
      if (this.element.parentElement === place) this.element.remove();
    };
  }

  /** The part of the window that no panel covers; an empty one if nothing is known of panels. */
  set clear(part: Rect) {
    const { left, top, right, bottom } = this.element.getBoundingClientRect();
    const clear = {
      left: Math.max(part.left - left, 0),
      top: Math.max(part.top - top, 0),
      right: Math.min(part.right, right) - left,
      bottom: Math.min(part.bottom, bottom) - top,
    };
    this.viewport.clear = isEmpty(part) || isEmpty(clear) ? undefined : clear;
  }

  /** Markers stand above the page, yet the wheel moves it also from there. */
  #passOn(event: WheelEvent) {
    const isOnMarker = event.target instanceof Element && event.target.closest('.markers');
    if (!isOnMarker) return;
    event.preventDefault();
    this.element.dispatchEvent(new WheelEvent(event.type, event));
  }

  #measure() {
    if (!this.hasSize) return;
    this.viewport.resize(this.element.clientWidth, this.element.clientHeight);
    this.#listener.resized();
  }
}
