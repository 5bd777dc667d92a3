import { FARTHEST, type Point, type Rect } from '#drawing';
import {
  areaSeen,
  type Camera,
  fitted,
  middle,
  panned,
  placed,
  toPage,
  withinLimits,
  zoomedAbout,
} from './camera';
import { flight, type Motion } from './motion';

/** Holds the camera of a view and moves it, at once or smoothly. */
export class Viewport {
  #camera: Camera = { x: 0, y: 0, zoom: 1 };
  #size: Point = [0, 0];
  #clear: Rect | undefined;
  #stop = () => {};
  /** How far the view has grown in all, to the right and below, by half. */
  #growth: Point = [0, 0];
  #moves = 0;
  readonly #moved: (camera: Camera) => void;

  constructor(moved: (camera: Camera) => void) {
    this.#moved = moved;
  }

  get camera(): Camera {
    return this.#camera;
  }

  /** The part of the view that no panel covers, in the view's own points. */
  get clear(): Rect {
    const [right, bottom] = this.#size;
    return this.#clear ?? { left: 0, top: 0, right, bottom };
  }

  set clear(part: Rect | undefined) {
    this.#clear = part;
  }

  /** The part of the page that can be seen, also beneath panels. */
  get seen(): Rect {
    const [right, bottom] = this.#size;
    return areaSeen(this.#camera, { left: 0, top: 0, right, bottom });
  }

  /** The same without what panels cover. */
  get seenClearly(): Rect {
    return areaSeen(this.#camera, this.clear);
  }

  /** Another number once anything has moved the camera or a hand has held it. */
  get moves(): number {
    return this.#moves;
  }

  /** What stood in the middle stays there, and what is on its way there arrives. */
  resize(width: number, height: number): void {
    const [before, after]: Point[] = [this.#size, [width, height]];
    this.#size = [width, height];
    if (!before || !after || before[0] === 0) return;
    const by: Point = [(after[0] - before[0]) / 2, (after[1] - before[1]) / 2];
    this.#growth = [this.#growth[0] + by[0], this.#growth[1] + by[1]];
    this.#take(panned(this.#camera, by));
  }

  jump(camera: Camera): void {
    this.halt();
    this.#take(camera);
  }

  fly(camera: Camera): void {
    this.play(flight(this.#camera, camera));
  }

  /** Moves until the motion rests or something else moves the camera. */
  play(motion: Motion): void {
    this.halt();
    const start = performance.now();
    const [right, down] = this.#growth;
    const step = (now: number) => {
      const { camera, rests } = motion(Math.max(0, now - start));
      if (!rests) frame = requestAnimationFrame(step);
      this.#take(panned(camera, [this.#growth[0] - right, this.#growth[1] - down]));
    };
    let frame = requestAnimationFrame(step);
    this.#stop = () => cancelAnimationFrame(frame);
  }

  /** Ends what moves by itself, as a touch does. */
  halt(): void {
    this.#moves += 1;
    this.#stop();
  }

  show(area: Rect, { animated = false } = {}): void {
    this.#go(fitted(area, this.clear), animated);
  }

  /** Puts a point of the page in the middle. */
  centre(point: Point, zoom: number, { animated = false } = {}): void {
    this.#go(placed(point, middle(this.clear), withinLimits(zoom)), animated);
  }

  /** Zooms about the middle. */
  zoomTo(zoom: number, { animated = false } = {}): void {
    this.#go(zoomedAbout(this.#camera, middle(this.clear), zoom), animated);
  }

  toPage(point: Point): Point {
    return toPage(this.#camera, point);
  }

  #go(camera: Camera, animated: boolean) {
    if (animated) this.fly(camera);
    else this.jump(camera);
  }

  /** Where no page is, nobody could draw or find back. */
  #take({ x, y, zoom }: Camera) {
    const [width, height] = this.#size;
    this.#camera = { x: onPage(x, width / zoom), y: onPage(y, height / zoom), zoom };
    this.#moved(this.#camera);
  }
}

/** A little before the end: whoever adds up what is seen may be off by a hair. */
const END = FARTHEST - 1;

/** Where something so long can begin; in the middle if that can't be said. */
const onPage = (start: number, length: number) =>
  Math.min(Math.max(start, -END), END - length) || 0;
