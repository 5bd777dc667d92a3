import type { Point } from '#drawing';
import { type Camera, panned, zoomedAbout } from './camera';
import { grip } from './grip';
import { glide } from './motion';
import type { Viewport } from './viewport';

export interface NavigationRules {
  /** Whether this pointer alone moves the page, instead of drawing on it. */
  pans(event: PointerEvent): boolean;
  /** Whether a second finger may join the first one to take hold of the page. */
  mayPinch?(): boolean;
  /** Two fingers have taken hold of the page: what the first of them had begun does not count. */
  onPinch?(): void;
  /** The page has been moved by hand, not by the application. */
  onMoved?(): void;
}

/** Lets fingers, mouse and trackpad move the page in an element; gives back what ends it. */
export function navigate(
  element: HTMLElement,
  viewport: Viewport,
  rules: NavigationRules,
): () => void {
  const hand = new Hand(viewport, rules);
  const placeOf = ({ clientX, clientY }: MouseEvent): Point => {
    const { left, top } = element.getBoundingClientRect();
    return [clientX - left, clientY - top];
  };
  const ended = new AbortController();
  const listen = <Name extends 'pointerdown' | 'pointermove' | 'pointerup' | 'pointercancel'>(
    name: Name,
    take: (event: PointerEvent, at: Point) => void,
  ) =>
    element.addEventListener(name, (event) => take(event, placeOf(event)), {
      signal: ended.signal,
    });

  listen('pointerdown', (event, at) => {
    if (hand.down(event, at)) element.setPointerCapture(event.pointerId);
  });
  listen('pointermove', (event, at) => hand.move(event, at));
  listen('pointerup', (event) => hand.up(event));
  listen('pointercancel', (event) => hand.up(event));
  element.addEventListener(
    'wheel',
    (event) => {
      // The browser would zoom its whole page.
      event.preventDefault();
      turnWheel(viewport, event, placeOf(event));
      rules.onMoved?.();
    },
    { passive: false, signal: ended.signal },
  );
  return () => ended.abort();
}

/** The fingers, or the mouse, that hold the page. */
class Hand {
  readonly #viewport: Viewport;
  readonly #rules: NavigationRules;
  readonly #holding = new Map<number, Point>();
  #pull: ReturnType<typeof grip> | undefined;
  #trail: readonly Passed[] = [];
  #pen: number | undefined;

  constructor(viewport: Viewport, rules: NavigationRules) {
    this.#viewport = viewport;
    this.#rules = rules;
  }

  /** Tells whether the page is held now. */
  down(event: PointerEvent, at: Point): boolean {
    this.#viewport.halt();
    const pans = this.#rules.pans(event);
    if (event.pointerType === 'pen' && !pans) {
      // What else touches the page while somebody writes is the ball of the hand.
      this.#pen = event.pointerId;
      this.#holding.clear();
      this.#pull = undefined;
    }
    if (this.#pen !== undefined || !(pans || event.pointerType === 'touch')) return false;
    const joins = this.#holding.size === 1 && !this.#pull;
    if (joins && this.#rules.mayPinch?.() === false) return false;
    this.#holding.set(event.pointerId, at);
    if (this.#holding.size === 2) this.#rules.onPinch?.();
    if (!pans && this.#holding.size === 1) return false;
    this.#trail = [];
    this.#takeHold();
    return true;
  }

  move(event: PointerEvent, at: Point): void {
    if (!this.#holding.has(event.pointerId)) return;
    this.#holding.set(event.pointerId, at);
    if (!this.#pull) return;
    this.#viewport.jump(this.#pull(this.#fingers));
    this.#rules.onMoved?.();
    const passed = { time: event.timeStamp, camera: this.#viewport.camera };
    this.#trail = [...this.#trail.filter(({ time }) => passed.time - time < RECENTLY), passed];
  }

  up(event: PointerEvent): void {
    if (event.pointerId === this.#pen) this.#pen = undefined;
    if (!this.#holding.delete(event.pointerId) || !this.#pull) return;
    if (this.#holding.size > 0) {
      // The finger that is left did not come to draw.
      this.#takeHold();
      return;
    }
    this.#pull = undefined;
    const speed = speedAfter(this.#trail, event.timeStamp);
    if (event.pointerType === 'touch' && Math.hypot(...speed) > SLOWEST_GLIDE) {
      this.#viewport.play(glide(this.#viewport.camera, speed));
    }
  }

  get #fingers() {
    return [...this.#holding.values()].slice(0, 2);
  }

  #takeHold() {
    this.#pull = grip(this.#viewport.camera, this.#fingers);
  }
}

interface Passed {
  readonly time: number;
  readonly camera: Camera;
}

const RECENTLY = 80;
/** In points for each millisecond; slower fingers have put the page where it belongs. */
const SLOWEST_GLIDE = 0.15;

/** How fast the page was when it was let go. A page that was being zoomed stays where it is. */
function speedAfter(trail: readonly Passed[], now: number): Point {
  const first = trail.find(({ time }) => now - time < RECENTLY);
  const last = trail.at(-1);
  if (!first || !last || first === last || first.camera.zoom !== last.camera.zoom) return [0, 0];
  const scale = last.camera.zoom / (now - first.time);
  return [(first.camera.x - last.camera.x) * scale, (first.camera.y - last.camera.y) * scale];
}

const LINE = 16;

function turnWheel(viewport: Viewport, event: WheelEvent, at: Point): void {
  const unit = event.deltaMode === event.DOM_DELTA_LINE ? LINE : 1;
  const [right, down] = [event.deltaX * unit, event.deltaY * unit];
  const { camera } = viewport;
  // Browsers tell a pinch on the trackpad as a wheel with this key. Its steps are small; those of a
  // mouse's wheel are some ten times as large.
  if (event.ctrlKey || event.metaKey) {
    const step = Math.min(Math.max(down, -WHEEL_STEP), WHEEL_STEP);
    viewport.jump(zoomedAbout(camera, at, camera.zoom * Math.exp(-step / 100)));
  } else {
    viewport.jump(panned(camera, [-right, -down]));
  }
}

const WHEEL_STEP = 20;
