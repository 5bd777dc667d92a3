import {
  type Content,
  isDark,
  type Matrix,
  type PageChange,
  type PageContent,
  pictureScale,
  type Rect,
} from '#drawing';
import * as pb from '#protocol';
import { Lull } from '../lull';
import { Turns } from '../turns';
import type { Camera } from '../viewport/camera';
import { LiftedItems } from './lifted-items';
import type { Background, SceneChange } from './messages';
import { paintedItems, paintedLayers } from './painted-items';
import { around } from './rects';
import { Screen } from './screen';
import { viewOf } from './view';
import { PaintingWorkers } from './workers';

/** More would be a little faster, but each keeps a copy of the page. */
const WORKERS = 2;
/** Milliseconds without a change after which there is time for a new overview. */
const QUIET = 1000;
/** Others may never cease to draw. */
const PATIENCE = 5000;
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
  /** For whoever ordered pictures: images are there now that some were made without. */
  onLateImages: () => void = () => {};
  readonly #workers = new PaintingWorkers(WORKERS, {
    onPainting: () => this.#screen.drawAbove(),
    onImage: () => this.#completeImages(),
    onLateImages: () => this.onLateImages(),
  });
  readonly #screen = new Screen(this.#workers);
  #page: PageContent | undefined;
  /** Where everything stands. */
  readonly #areas = new Map<string, Rect>();
  #hidden: readonly string[] = [];
  readonly #quiet = new Lull(QUIET, PATIENCE);
  readonly #turns = new Turns();
  readonly #awaiting = new Set<() => void>();

  constructor() {
    window.addEventListener('online', () => {
      this.#workers.retryImages();
      this.#completeImages();
    });
    // Texts that were measured before their font was there break at the wrong places.
    document.fonts.addEventListener('loadingdone', () => {
      this.#renewObjects();
    });
  }

  /** The colour on which everything stands. */
  get ground(): string {
    return this.#screen.background.color;
  }

  /** Shows the page in an element, until the function is called that this gives back. */
  attach(element: HTMLElement): () => void {
    return this.#screen.attach(element);
  }

  /** Shows another page, or none. The former one stays in sight until there is something to see. */
  show(page: PageContent | undefined): void {
    this.#page = page;
    this.#turns.clear();
    for (const go of this.#awaiting) go();
    const { tiles, overview, live, lifted } = this.#screen;
    live.clear();
    for (const each of lifted) each.close();
    lifted.clear();
    this.hide([]);
    this.#areas.clear();
    this.#tell(page ? wholePage(page, this.ground) : { anew: true });
    tiles.clear();
    overview.clear();
    this.#renewOverview();
  }

  /** Shows no page any more, and at once nothing but what lies behind the canvas. */
  wipe(): void {
    this.show(undefined);
    this.#screen.wipe();
  }

  /** This is the image at that address: it need not be fetched. */
  keepImage(address: string, file: Blob): void {
    this.#workers.images.keep(address, file);
  }

  /** Follows a change of the page on show. */
  change(change: PageChange): void {
    const page = this.#page;
    if (page) this.#turns.do(() => this.#follow(page, change));
  }

  /** As long as more of a large change is to follow, nothing of it is painted: all is seen at once. */
  expectMore(isExpected: boolean): void {
    this.#turns.do(() => {
      this.#screen.tiles.isAwaitingMore = isExpected;
      this.#screen.draw();
    });
  }

  /** Moves the camera. The page is only stretched as long as it is being zoomed. */
  look(camera: Camera): void {
    this.#screen.look(camera);
  }

  background(background: Background): void {
    const former = this.#screen.background;
    if (isSame(background, former)) return;
    this.#screen.background = background;
    if (isDark(background.color) !== isDark(former.color)) this.#renewObjects();
    this.#renewOverview();
    this.#screen.draw();
  }

  /**
   * Shows a stroke above the page while it is being drawn; without one, ends that. A stroke that the
   * page has got meanwhile stays until it is painted there.
   */
  live(key: string, stroke: Content | undefined): void {
    if (stroke) this.#screen.live.set(key, stroke, this.ground);
    else this.#screen.live.end(key);
    this.#screen.drawAbove();
  }

  /** Takes items off the page, as soon as they are moved, so that they can be moved with ease. */
  lift(keys: readonly string[]): Lifted {
    this.#turns.finish();
    const lifted = new LiftedItems(keys, around(this.#areasOf(keys)));
    this.#screen.lifted.add(lifted);
    this.#screen.draw();
    return {
      transform: (matrix) => {
        const isFirst = !lifted.matrix;
        lifted.matrix = matrix;
        if (isFirst) this.#leaveOut(keys);
        else this.#screen.drawAbove();
      },
      drop: () =>
        this.#turns.do(() => {
          lifted.isDropped = true;
          this.#leaveOut(keys);
        }),
    };
  }

  /** Leaves these items out, and shows those again that were hidden before. */
  hide(keys: readonly string[]): void {
    const changed = [...this.#hidden, ...keys];
    this.#hidden = keys;
    this.#leaveOut(changed);
  }

  /** For what is of use only to those who see the page: waits while it is hidden. */
  whenSeen(work: () => void): void {
    this.#screen.whenSeen(work);
  }

  /** Resolves in the very frame in which the page comes to be seen in the place of the former one. */
  laid(): Promise<void> {
    return this.#screen.laid();
  }

  /** Pictures of parts of any page, as files. */
  pictures(page: PageContent, wishes: readonly PictureWish[]): Promise<readonly Blob[]> {
    const orders = wishes.map(({ area, width, layerId, background }) => {
      const view = viewOf(area, pictureScale(area, width));
      return { ...view, layerId, background };
    });
    const ground = wishes[0]?.background?.color ?? this.ground;
    const getOther = () => (page === this.#page ? undefined : wholePage(page, ground));
    return this.#whenTold().then(() => this.#workers.save(orders, getOther));
  }

  /** Resolves once the workers know all that has changed, or the page that it was about is left. */
  #whenTold(): Promise<void> {
    return new Promise((resolve) => {
      const go = () => {
        this.#awaiting.delete(go);
        resolve();
      };
      this.#awaiting.add(go);
      this.#turns.do(go);
    });
  }

  #follow(page: PageContent, { items, removed, layers }: PageChange) {
    const put = paintedItems(items, this.ground);
    this.#tell({ put, removed, ...(layers && { layers: paintedLayers(page) }) });
    if (layers) this.#screen.tiles.touch([EVERYWHERE]);
    for (const { key } of put) this.#screen.live.land(key, this.#workers.version);
    this.#renewOverviewSoon();
  }

  /** Their texts have another form or colour now. */
  #renewObjects() {
    const items = [...(this.#page?.items ?? [])].filter(
      ({ content }) => content instanceof pb.Magnet,
    );
    if (items.length > 0) this.change({ items, removed: [], layers: false, background: false });
  }

  #tell(change: SceneChange) {
    this.#workers.change(change);
    const { put = [], removed = [] } = change;
    const keys = [...removed, ...put.map(({ key }) => key)];
    const former = this.#areasOf(keys);
    for (const key of removed) this.#areas.delete(key);
    for (const { key, box } of put) this.#areas.set(key, box);
    this.#screen.tiles.touch([...former, ...this.#areasOf(keys)]);
    this.#screen.draw();
  }

  #areasOf(keys: readonly string[]): Rect[] {
    return keys.flatMap((key) => this.#areas.get(key) ?? []);
  }

  /** After items were hidden or lifted, or no longer are. */
  #leaveOut(changed: readonly string[]) {
    const lifted = [...this.#screen.lifted].filter(({ matrix, isDropped }) => matrix && !isDropped);
    this.#screen.without = [...this.#hidden, ...lifted.flatMap(({ keys }) => keys)];
    this.#screen.tiles.touch(this.#areasOf(changed));
    this.#screen.draw();
  }

  #completeImages() {
    this.#screen.tiles.completeImages();
    for (const lifted of this.#screen.lifted) lifted.completeImages();
    this.#screen.draw();
    this.#renewOverviewSoon();
  }

  #renewOverviewSoon() {
    this.#quiet.await(() => this.whenSeen(this.#renewOverview));
  }

  readonly #renewOverview = () => {
    if (this.#areas.size === 0) return;
    this.#screen.overview.order(around(this.#areas.values()), this.#screen.background);
  };
}

const EDGES = ['left', 'top', 'right', 'bottom'] as const;

const isSame = (a: Background, b: Background): boolean =>
  a.color === b.color &&
  a.grid === b.grid &&
  EDGES.every((edge) => a.bounds?.[edge] === b.bounds?.[edge]);

const wholePage = (page: PageContent, ground: string): SceneChange => ({
  anew: true,
  put: paintedItems(page.items, ground),
  layers: paintedLayers(page),
});
