import type { Content, PageChange, PageContent, Rect } from '#drawing';
import * as pb from '#protocol';
import type { Camera } from '../viewport/camera';
import { LiftedItems } from './lifted-items';
import { LiveStrokes } from './live-strokes';
import type { Background, SceneChange } from './messages';
import { Overview } from './overview';
import { PageTiles } from './page-tiles';
import { paintedItem, paintedLayers } from './painted-items';
import type { Matrix } from './plate';
import { Surface } from './surface';
import { around, type View, viewFrom, viewOf } from './view';
import { PaintingWorkers } from './workers';

/** More would be a little faster, but each keeps a copy of the page. */
const WORKERS = 2;
/** Milliseconds without zooming after which the page is painted at its new size. */
const REST = 100;
/** Milliseconds without a change after which there is time for a new overview. */
const QUIET = 1000;
/**
 * Browsers show a canvas by turns in so many copies. Each is slow to make, so that is done before the
 * first stroke begins.
 */
const CANVAS_COPIES = 3;
/** Paintings that a frame takes in; each keeps it busy for up to a millisecond. */
const MOST_NEW = 8;
const EVERYWHERE: Rect = { left: -Infinity, top: -Infinity, right: Infinity, bottom: Infinity };

export interface Lifted {
  /** Shows the items moved, resized or turned; the page itself is not painted for it. */
  transform(matrix: Matrix): void;
  /** Ends it, once the page has what has become of them. */
  drop(): void;
}

export interface PictureWish {
  readonly area: Rect;
  /** In pixels. */
  readonly width: number;
  readonly layerId?: string;
  readonly background?: Background;
}

/**
 * Shows a page and paints pictures of any. Workers paint; this only puts together what they deliver,
 * so that whatever moves follows the finger however much there is on the page.
 */
export class Painter {
  readonly #workers = new PaintingWorkers(WORKERS, {
    onPainting: () => this.#drawMoving(),
    onImage: () => {
      this.#tiles.completeImages();
      for (const lifted of this.#lifted) lifted.completeImages();
      this.#draw();
    },
  });
  readonly #tiles = new PageTiles(this.#workers, () => this.#draw());
  readonly #overview = new Overview(this.#workers, () => this.#draw());
  readonly #live = new LiveStrokes();
  readonly #lifted = new Set<LiftedItems>();
  #surface: Surface | undefined;
  #camera: Camera = { x: 0, y: 0, zoom: 1 };
  #background: Background = { color: '#ffffff', grid: 'none' };
  #page: PageContent | undefined;
  /** Where everything stands. */
  readonly #areas = new Map<string, Rect>();
  #hidden: readonly string[] = [];
  /** The hidden and the lifted ones. */
  #without: readonly string[] = [];
  #zooming: ReturnType<typeof setTimeout> | undefined;
  #changing: ReturnType<typeof setTimeout> | undefined;
  #frame = 0;
  /** In which there was no live stroke. */
  #emptyFrames = 0;
  #awaiting: (() => void)[] = [];
  /** The page need not be put together again when only something above it moves. */
  #isPageLaid = false;

  constructor() {
    window.addEventListener('online', () => {
      this.#workers.retryImages();
      this.#tiles.completeImages();
      this.#draw();
    });
    // Texts that were measured before their font was there break at the wrong places.
    document.fonts.addEventListener('loadingdone', () => {
      const objects = [...(this.#page?.items ?? [])].filter(
        ({ content }) => content instanceof pb.Magnet,
      );
      this.change({ items: objects, removed: [], layers: false, background: false });
    });
  }

  /** Shows the page in an element, until the function is called that this gives back. */
  attach(element: HTMLElement): () => void {
    const surface = new Surface(element, () => this.#draw());
    this.#surface = surface;
    return () => {
      surface.remove();
      if (this.#surface !== surface) return;
      this.#surface = undefined;
      this.#tiles.close();
    };
  }

  /** Shows another page, or none. The former one stays in sight until there is something to see. */
  show(page: PageContent | undefined): void {
    this.#page = page;
    this.#live.clear();
    for (const lifted of this.#lifted) this.#close(lifted);
    this.#hidden = [];
    this.#leaveOut([]);
    this.#areas.clear();
    this.#tell(page ? wholePage(page) : { anew: true });
    this.#tiles.clear();
    this.#overview.clear();
    this.#renewOverview();
  }

  /** Follows a change of the page on show. */
  change({ items, removed, layers }: PageChange): void {
    if (!this.#page) return;
    const put = items.map(paintedItem);
    this.#tell({ put, removed, ...(layers && { layers: paintedLayers(this.#page) }) });
    if (layers) this.#tiles.touch([EVERYWHERE]);
    for (const { key } of put) this.#live.land(key, this.#workers.version);
    clearTimeout(this.#changing);
    this.#changing = setTimeout(() => this.#renewOverview(), QUIET);
  }

  /** Moves the camera. The page is only stretched as long as it is being zoomed. */
  look(camera: Camera): void {
    if (camera.zoom !== this.#camera.zoom) {
      clearTimeout(this.#zooming);
      this.#zooming = setTimeout(() => {
        this.#zooming = undefined;
        this.#draw();
      }, REST);
    }
    this.#camera = camera;
    this.#draw();
  }

  background(background: Background): void {
    this.#background = background;
    this.#renewOverview();
    this.#draw();
  }

  /**
   * Shows a stroke above the page while it is being drawn; without one, ends that. A stroke that the
   * page has got meanwhile stays until it is painted there.
   */
  live(key: string, stroke: Content | undefined): void {
    if (stroke) this.#live.set(key, stroke);
    else this.#live.end(key);
    this.#drawMoving();
  }

  /** Takes items off the page, as soon as they are moved, so that they can be moved with ease. */
  lift(keys: readonly string[]): Lifted {
    const lifted = new LiftedItems(keys, around(this.#areasOf(keys)));
    this.#lifted.add(lifted);
    this.#draw();
    return {
      transform: (matrix) => {
        const isFirst = !lifted.matrix;
        lifted.matrix = matrix;
        if (isFirst) this.#leaveOut(keys);
        else this.#drawMoving();
      },
      drop: () => {
        lifted.isDropped = true;
        this.#leaveOut(keys);
      },
    };
  }

  /** Leaves these items out, and shows those again that were hidden before. */
  hide(keys: readonly string[]): void {
    const changed = [...this.#hidden, ...keys];
    this.#hidden = keys;
    this.#leaveOut(changed);
  }

  /** Waits until all that is in sight is painted, and as it is now. */
  painted(): Promise<void> {
    this.#draw();
    return new Promise((resolve) => this.#awaiting.push(resolve));
  }

  /** A picture of a part of any page, as a file. */
  picture(page: PageContent, { area, width, layerId, background }: PictureWish): Promise<Blob> {
    const view = viewOf(area, width / (area.right - area.left));
    const other = page === this.#page ? undefined : wholePage(page);
    return this.#workers.save({ ...view, layerId, background }, other);
  }

  #tell(change: SceneChange) {
    this.#workers.change(change);
    const { put = [], removed = [] } = change;
    const keys = [...removed, ...put.map(({ key }) => key)];
    this.#tiles.touch(this.#areasOf(keys));
    for (const key of removed) this.#areas.delete(key);
    for (const { key, box } of put) this.#areas.set(key, box);
    this.#tiles.touch(this.#areasOf(keys));
    this.#draw();
  }

  #areasOf(keys: readonly string[]): Rect[] {
    return keys.flatMap((key) => this.#areas.get(key) ?? []);
  }

  /** After items were hidden or lifted, or no longer are. */
  #leaveOut(changed: readonly string[]) {
    const lifted = [...this.#lifted].filter(({ matrix, isDropped }) => matrix && !isDropped);
    this.#without = [...this.#hidden, ...lifted.flatMap(({ keys }) => keys)];
    this.#tiles.touch(this.#areasOf(changed));
    this.#draw();
  }

  #close(lifted: LiftedItems) {
    this.#lifted.delete(lifted);
    lifted.close();
  }

  #renewOverview() {
    if (this.#areas.size > 0) this.#overview.order(around(this.#areas.values()), this.#background);
  }

  #draw() {
    this.#isPageLaid = false;
    this.#drawMoving();
  }

  #drawMoving() {
    this.#frame ||= requestAnimationFrame(() => {
      this.#frame = 0;
      if (this.#surface) this.#drawOn(this.#surface);
    });
  }

  #drawOn(surface: Surface) {
    if (this.#workers.handOut(MOST_NEW)) this.#drawMoving();
    const view = viewFrom(this.#camera, surface);
    const wish = { background: this.#background, without: this.#without };
    const isZooming = this.#zooming !== undefined;
    this.#tiles.renew(view, wish, isZooming, () =>
      [...this.#lifted].every(({ isReady, matrix }) => isReady || !matrix),
    );
    if (!this.#isPageLaid) this.#isPageLaid = this.#layPage(surface, view);
    if (!isZooming && this.#tiles.areDone(view)) {
      for (const resolve of this.#awaiting.splice(0)) resolve();
    }

    for (const lifted of this.#lifted) {
      if (lifted.isDropped && !this.#isOffPage(lifted)) this.#close(lifted);
      else if (!isZooming) lifted.order(view, this.#workers, () => this.#draw());
    }
    this.#live.settle(this.#tiles.shown);
    for (const lifted of this.#lifted) {
      if (this.#isOffPage(lifted)) lifted.lay(surface.lifted, view.scale);
    }
    this.#drawLive(surface.live, view);
  }

  #drawLive(context: CanvasRenderingContext2D, view: View) {
    this.#emptyFrames = this.#live.isEmpty ? this.#emptyFrames + 1 : 0;
    if (this.#emptyFrames > CANVAS_COPIES) return;
    context.resetTransform();
    context.clearRect(0, 0, view.width, view.height);
    this.#live.draw(context, view, this.#tiles.shown);
  }

  /** The tiles in sight were painted without these items. */
  #isOffPage({ keys }: LiftedItems): boolean {
    return keys.some((key) => this.#tiles.shown?.look.without.includes(key));
  }

  /** Puts the page together; not yet if there is nothing of it, as the former one is better than that. */
  #layPage(surface: Surface, view: View): boolean {
    const isThere = this.#overview.isReady || this.#tiles.shown?.isComplete(view);
    if (!isThere) return false;
    surface.color = this.#background.color;
    surface.look(view);
    surface.overview.hidden = this.#tiles.shown?.covers(view) === true;
    this.#overview.lay(surface.overview, view.scale);
    this.#tiles.lay(surface.tiles, view);
    return true;
  }
}

const wholePage = (page: PageContent): SceneChange => ({
  anew: true,
  put: Array.from(page.items, paintedItem),
  layers: paintedLayers(page),
});
