import type { Camera } from '../viewport/camera';
import type { LiftedItems } from './lifted-items';
import { LiveStrokes } from './live-strokes';
import type { Background } from './messages';
import { Overview } from './overview';
import { Surface } from './surface';
import { PageTiles } from './tiles/page-tiles';
import { type View, viewFrom } from './view';
import type { PaintingWorkers } from './workers';

/** Milliseconds without zooming after which the page is painted at its new size. */
const REST = 100;
/** Paintings that a frame takes in; each keeps it busy for up to a millisecond. */
const MOST_NEW = 4;

/** Puts together, frame by frame, what the workers have painted and what moves above it. */
export class Screen {
  readonly tiles: PageTiles;
  readonly overview: Overview;
  readonly live = new LiveStrokes();
  readonly lifted = new Set<LiftedItems>();
  background: Background = { color: '#ffffff', grid: 'none' };
  /** Keys of what is not to be seen on the page. */
  without: readonly string[] = [];
  readonly #workers: PaintingWorkers;
  #surface: Surface | undefined;
  #camera: Camera = { x: 0, y: 0, zoom: 1 };
  #zooming: ReturnType<typeof setTimeout> | undefined;
  #frame = 0;
  /** The page need not be put together again when only something above it moves. */
  #isPageLaid = false;
  #awaiting: (() => void)[] = [];
  readonly #whenSeen = new Set<() => void>();

  constructor(workers: PaintingWorkers) {
    this.#workers = workers;
    this.tiles = new PageTiles(workers, () => this.draw());
    this.overview = new Overview(workers, () => this.draw());
  }

  attach(element: HTMLElement): () => void {
    const surface = new Surface(element, () => this.draw());
    this.#surface = surface;
    return () => {
      surface.remove();
      if (this.#surface !== surface) return;
      this.#surface = undefined;
      this.tiles.close();
    };
  }

  look(camera: Camera): void {
    if (camera.zoom !== this.#camera.zoom) {
      clearTimeout(this.#zooming);
      this.#zooming = setTimeout(() => {
        this.#zooming = undefined;
        this.draw();
      }, REST);
    }
    this.#camera = camera;
    this.draw();
  }

  /** Everything anew, in the next frame. */
  draw(): void {
    this.#isPageLaid = false;
    this.drawAbove();
  }

  /** Only what lies above the page, as long as that has not changed. */
  drawAbove(): void {
    this.#frame ||= requestAnimationFrame(() => {
      this.#frame = 0;
      if (this.#surface) this.#drawOn(this.#surface);
    });
  }

  /** Does this in the next frame in which the page can be seen, once however often it was asked for. */
  whenSeen(work: () => void): void {
    this.#whenSeen.add(work);
    this.drawAbove();
  }

  /** Leaves nothing to be seen of any page. */
  wipe(): void {
    this.tiles.close();
    this.overview.clear();
    if (this.#surface) this.#surface.color = '';
  }

  /** Resolves in the very frame in which the page comes to be seen. */
  laid(): Promise<void> {
    this.draw();
    return new Promise((resolve) => this.#awaiting.push(resolve));
  }

  #drawOn(surface: Surface) {
    if (this.#workers.handOut(MOST_NEW)) this.drawAbove();
    if (surface.width === 0 || surface.height === 0) {
      this.live.settleUnseen();
      this.live.takeChanged();
      surface.live.close();
      // Where it is only hidden, it is to be there again at once.
      if (!surface.isInPage) this.tiles.close();
      return;
    }
    const due = [...this.#whenSeen];
    this.#whenSeen.clear();
    for (const work of due) work();
    const view = viewFrom(this.#camera, surface);
    const isZooming = this.#zooming !== undefined;
    const areLifted = () => [...this.lifted].every(({ isReady, matrix }) => isReady || !matrix);
    const { background, without } = this;
    this.tiles.renew(view, { background, without }, isZooming, areLifted);
    if (!this.#isPageLaid) this.#isPageLaid = this.#layPage(surface, view);
    this.#layLifted(surface.lifted, view, isZooming);
    const { live, tiles } = this;
    live.settle(tiles.shown);
    surface.live.draw(view, live.areas, live.takeChanged(), (context, part) =>
      live.draw(context, view, part, tiles.shown),
    );
    if (!this.#isPageLaid) return;
    for (const resolve of this.#awaiting.splice(0)) resolve();
  }

  /** Not yet if there is nothing of the page, as the former one is better than that. */
  #layPage(surface: Surface, view: View): boolean {
    const isThere = this.overview.isReady || this.tiles.shown?.isComplete(view);
    if (!isThere) return false;
    surface.color = this.background.color;
    surface.look(view);
    surface.overview.hidden = this.tiles.shown?.covers(view) === true;
    this.overview.lay(surface.overview, view.scale);
    this.tiles.lay(surface.tiles, view);
    return true;
  }

  #layLifted(place: HTMLElement, view: View, isZooming: boolean) {
    for (const lifted of this.lifted) {
      const isOffPage = lifted.keys.some((key) => this.tiles.shown?.look.without.includes(key));
      if (isOffPage) lifted.lay(place, view.scale);
      if (!lifted.isDropped && !isZooming) lifted.order(view, this.#workers, () => this.draw());
      if (!lifted.isDropped || isOffPage) continue;
      lifted.close();
      this.lifted.delete(lifted);
    }
  }
}
