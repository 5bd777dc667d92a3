import {
  boundsOfMost,
  type Item,
  isLight,
  type PageChange,
  type Point,
  pointsIn,
  type Rect,
} from '#drawing';
import type { CanvasViewSettings } from '#native/canvas/view';
import * as pb from '#protocol';
import { Platform } from '../toolkit/platform';
import type { EditedPage } from './editing/edited-page';
import type { Guests } from './guests/guests';
import type { Markers } from './markers/markers';
import type { Painter } from './painting/painter';
import { Selection } from './selection/selection';
import type { CanvasSettings, PagePreview } from './settings';
import type { Stage } from './stage';
import { TextEntry } from './text/text-entry';
import type { Desk } from './tools';
import { Lasers } from './tools/ink/laser-traces';
import { isEmpty, usualArea, wholeView } from './viewport/areas';
import { type Camera, fitted, middle, placed, toPage, toView } from './viewport/camera';
import type { Viewport } from './viewport/viewport';

interface Place {
  readonly stage: Stage;
  readonly settings: CanvasSettings;
  readonly markers: Markers;
  readonly guests: Guests;
  readonly look: () => CanvasViewSettings;
  changed(change: PageChange): void;
  selectionChanged(): void;
  typing(isTyping: boolean): void;
}

const NO_CHANGE: PageChange = { items: [], removed: [], layers: false, background: false };
const PREVIEW = 'preview';
/** At the edges of the view, where the bars of the application stand; in points. */
const MARGIN = 64;
/** In milliseconds, for what others have done on a page while it couldn't be heard. */
const PATIENCE = 5000;

/** A picture of a page, to be seen below everything else. */
function asItem({ url, rect }: PagePreview): Item {
  const [x, y] = middle(rect);
  const image = new pb.Image()
    .setUri(url)
    .setWidth(rect.right - rect.left)
    .setHeight(rect.bottom - rect.top);
  const content = new pb.Magnet().setLayerId('-1').setPositionX(x).setPositionY(y).setImage(image);
  return { key: PREVIEW, content, heard: 0 };
}

/** The page on the stage, with all that the tools need to work on it. */
export class ShownPage implements Desk {
  readonly page: EditedPage;
  readonly selection: Selection;
  readonly texts: TextEntry;
  readonly lasers: Lasers;
  readonly #place: Place;
  readonly #leave: () => void;
  #isOpen = true;
  /** Brings into sight what has come to a page that was to be seen whole. */
  #lookAgain = () => {};

  constructor(page: EditedPage, place: Place) {
    const { element, painter, viewport } = place.stage;
    this.page = page;
    this.#place = place;
    this.selection = new Selection(page, () => place.selectionChanged());
    this.lasers = new Lasers(painter);
    this.texts = new TextEntry({
      ...{ element, painter, viewport, page },
      bounds: () => this.bounds,
      changed: place.typing,
    });
    this.#leave = page.page.subscribe({
      changed: (change) => this.#follow(change),
      caughtUp: () => this.#lookAgain(),
      drawn: (key, stroke, guestId) => {
        this.#showPassing(key, stroke);
        const tip = stroke && pointsIn(stroke.getPointsXYList()).at(-1);
        if (tip) place.guests.drew(guestId, tip);
      },
    });
    painter.show(page.content);
    if (!page.page.isKnown) void this.#showPreview();
  }

  get painter(): Painter {
    return this.#place.stage.painter;
  }

  get markers(): Markers {
    return this.#place.markers;
  }

  get viewport(): Viewport {
    return this.#place.stage.viewport;
  }

  get sketch(): SVGElement {
    return this.#place.stage.sketch;
  }

  get look(): CanvasViewSettings {
    return this.#place.look();
  }

  get toolbar(): pb.ToolbarConfigs {
    return this.#place.settings.toolbar;
  }

  get isPencilInUse(): boolean {
    return this.#place.settings.isPencilInUse ?? false;
  }

  get hasGuides(): boolean {
    return this.#place.settings.hasGuides;
  }

  get bounds(): Rect | undefined {
    return this.#place.settings.bounds;
  }

  /** Shows what the page is meant to be seen with first. */
  land(landing: Rect): void {
    if (isEmpty(landing)) this.#see(() => this.#usualArea);
    else this.viewport.show(landing);
  }

  /** "default" is the whole breadth of a board that ends at two sides, "fit" and "overview" are everything. */
  zoom(command: 'zoom_to_default' | 'zoom_to_fit' | 'zoom_to_overview', animated: boolean): void {
    this.#see(() => (command === 'zoom_to_default' ? this.#usualArea : this.#wholeArea), animated);
  }

  #see(area: () => Rect, animated = false) {
    const { viewport } = this;
    const camera = this.#cameraFor(area());
    if (animated) viewport.fly(camera);
    else viewport.jump(camera);
    const { moves } = viewport;
    const since = Date.now();
    this.#lookAgain = () => {
      // Whoever looks around, draws or reads by then is left alone.
      if (viewport.moves === moves && Date.now() - since < PATIENCE) this.#see(area, animated);
    };
  }

  /** Where others look. Their centre and scale grow old while the region does not. */
  showRegion(region: Rect, centre: Point, scale: number): void {
    if (!isEmpty(region)) this.viewport.show(region, { animated: true });
    else if (scale > 0) this.viewport.centre(centre, scale, { animated: true });
  }

  /**
   * Brings a place into sight that is out of it, or hardly in it. On phones, what is told of the place comes over
   * the lower half: what had to make room for it comes back afterwards.
   */
  reveal(place: Point): void {
    const { clear, camera } = this.viewport;
    const bottom = Platform.isPad ? clear.bottom : (clear.top + clear.bottom) / 2;
    const [x, y] = toView(camera, place);
    const isWithin = (end: number, margin: number) =>
      x > clear.left + margin &&
      x < clear.right - margin &&
      y > clear.top + margin &&
      y < end - margin;
    if (isWithin(bottom, MARGIN)) return;
    const room = middle({ ...clear, bottom });
    this.viewport.fly(placed(place, room, camera.zoom));
    if (Platform.isPad || !isWithin(clear.bottom, 0)) return;
    const centre = toPage(camera, middle(clear));
    this.#afterMarker(() => {
      const { viewport } = this;
      const [left, top] = toView(viewport.camera, place);
      const isWhereItWas = Math.hypot(left - room[0], top - room[1]) < MARGIN;
      // Whoever has looked around meanwhile stays there.
      if (!isWhereItWas || viewport.camera.zoom !== camera.zoom) return;
      viewport.fly(placed(centre, middle(viewport.clear), camera.zoom));
    });
  }

  /** Once no marker of this page is active any more. */
  #afterMarker(goOn: () => void) {
    const stop = this.markers.subscribe(() => {
      if (this.markers.active) return;
      stop();
      if (this.#isOpen) goOn();
    });
  }

  close(): void {
    this.#isOpen = false;
    this.page.history.finish();
    this.texts.close();
    this.lasers.clear();
    this.#leave();
  }

  get #contentArea(): Rect {
    const { pageId, isKnown } = this.page.page;
    const preview = isKnown ? undefined : this.#place.settings.previews.get(pageId)?.rect;
    return preview ?? boundsOfMost(this.page.content.stacked());
  }

  get #wholeArea(): Rect {
    return wholeView(this.#contentArea, this.bounds);
  }

  get #usualArea(): Rect {
    return usualArea(this.#contentArea, this.bounds, this.viewport.clear);
  }

  /** A few words on a page are not blown up to fill it. */
  #cameraFor(area: Rect): Camera {
    const { clear } = this.viewport;
    const camera = fitted(area, clear);
    return camera.zoom > 1 ? placed(middle(area), middle(clear), 1) : camera;
  }

  /** Shows the page's picture until it is known what stands on the page. */
  async #showPreview() {
    const { pageId, whenKnown } = this.page.page;
    const preview = this.#place.settings.previews.get(pageId);
    if (!preview) return;
    this.painter.change({ ...NO_CHANGE, items: [asItem(preview)] });
    await whenKnown;
    if (this.#isOpen) this.painter.change({ ...NO_CHANGE, removed: [PREVIEW] });
  }

  #follow(change: PageChange) {
    const { history } = this.page;
    if (history.isAmidst) {
      this.painter.expectMore(true);
      // Not before the picture is gone that stood for it: else all would be painted twice.
      history.afterwards(() => queueMicrotask(() => this.painter.expectMore(history.isAmidst)));
    }
    this.texts.follow();
    this.painter.change(this.texts.veil(change));
    this.selection.follow(change);
    this.#place.changed(change);
  }

  /** What others draw, as far as it has come. */
  #showPassing(key: string, stroke: pb.DrawPath.Stroke | undefined) {
    if (stroke && isLight(stroke)) this.lasers.shine(key, stroke);
    else if (!stroke && this.lasers.has(key)) this.lasers.release(key);
    else this.painter.live(key, stroke);
  }
}
