import { boundsOfAll, boundsOfMost, type PageChange, type Rect } from '#drawing';
import type { CanvasFrame } from '#native/canvas/module';
import * as pb from '#protocol';
import { note } from '../log';
import type { EditedPage } from './editing/edited-page';
import { Lull } from './lull';
import { textOfMessage, textOfPicture } from './message-text';
import type { OpenPage } from './pages';
import type { Background } from './painting/messages';
import type { Painter } from './painting/painter';
import type { ViewEvents } from './view-events';
import { listedArea, wholeArea } from './viewport/areas';

/** Milliseconds without a change after which a page counts as settled. */
const REST = 500;
/** Others may never cease to draw. */
const PATIENCE = 3000;
/** Of the place that lists have for a layer: its width by its height. */
const LAYER_SHAPE = 11 / 7;
/** In pixels. */
const LAYER_WIDTH = 240;
const FRAME_WIDTH = 400;
const PAGE_WIDTH = 640;

interface Place {
  readonly painter: Painter;
  readonly events: ViewEvents;
  background(page: OpenPage): Background;
}

/** What waits for its images may be done after a newer picture of the same thing: the last order counts. */
class Orders {
  readonly #last = new Map<string, symbol>();

  /** The function given back tells whether the picture of a thing still counts. */
  place(things: readonly string[]): (thing: string) => boolean {
    const order = Symbol();
    for (const thing of things) this.#last.set(thing, order);
    return (thing) => this.#last.get(thing) === order;
  }

  cancel(): void {
    this.#last.clear();
  }
}

/** Paints what the panels and lists of the application show of pages, their layers and frames. */
export class PagePictures {
  readonly #place: Place;
  readonly #rest = new Lull(REST, PATIENCE);
  #shown: EditedPage | undefined;
  readonly #layerIds = new Set<string>();
  /** Those that have changed since they were last painted, and were not only opened. */
  readonly #changed = new Map<OpenPage, Background>();
  readonly #frameOrders = new Orders();
  readonly #layerOrders = new Orders();
  readonly #pageOrders = new Orders();

  constructor(place: Place) {
    this.#place = place;
  }

  /** Paints anew what has changed, once nothing has changed for a while. */
  follow(page: EditedPage, change?: PageChange): void {
    const { content } = page;
    const isWhole = !change || change.removed.length > 0 || change.layers;
    const touched = isWhole
      ? content.layers.map((layer) => layer.getId())
      : change.items.map((item) => item.content.getLayerId());
    for (const layerId of touched) this.#layerIds.add(layerId);
    this.#shown = page;
    this.renew(change ? [page.page] : []);
  }

  /** Paints these pages anew once nothing has changed for a while. */
  renew(pages: readonly OpenPage[]): void {
    // By the time when they are painted, another board may be open.
    for (const page of pages) this.#changed.set(page, this.#place.background(page));
    this.#rest.await(() => {
      // Layers are listed beside the page only, pages also where boards are chosen.
      this.#place.painter.whenSeen(this.#renewLayers);
      this.#paintPages().catch(note('canvas'));
    });
  }

  /** The next page has layers of its own, but lists still wait for what was done on this one. */
  leave(): void {
    this.#shown = undefined;
    this.#layerIds.clear();
    this.#layerOrders.cancel();
    this.renew([]);
  }

  async tellFrames(page: OpenPage, frames: readonly CanvasFrame[]): Promise<void> {
    const { painter, events } = this.#place;
    const background = this.#place.background(page);
    const whole = areaOf(page, background);
    const nameOf = ({ frameId }: CanvasFrame) => `${page.pageId} ${frameId}`;
    const counts = this.#frameOrders.place(frames.map(nameOf));
    const pictures = await painter.pictures(
      page.content,
      frames.map((frame) => {
        const area = frame.isOverview || frame.right <= frame.left ? whole : frame;
        return { area, width: FRAME_WIDTH, background };
      }),
    );
    const thumbnails = await Promise.all(pictures.map(textOfPicture));
    const infos = frames.flatMap((frame, index) =>
      counts(nameOf(frame))
        ? new pb.FrameInfo().setFrameId(frame.frameId).setThumbnail(thumbnails[index] ?? '')
        : [],
    );
    const frameInfos = textOfMessage(new pb.FrameInfos().setFramesList(infos));
    events.send('onUpdateFramesThumbnail', { pageId: page.pageId, frameInfos });
  }

  readonly #renewLayers = () => {
    if (this.#shown) this.#paintLayers(this.#shown).catch(note('canvas'));
  };

  async #paintLayers({ page }: EditedPage) {
    const { painter, events } = this.#place;
    const layerIds = [...this.#layerIds];
    this.#layerIds.clear();
    const counts = this.#layerOrders.place(layerIds);
    // What lies on a layer would hardly be seen on the whole of a large page.
    const whole = wholeArea(boundsOfMost(page.content.stacked()), undefined);
    const area = inShape(whole, LAYER_SHAPE);
    const pictures = await painter.pictures(
      page.content,
      layerIds.map((layerId) => ({ area, width: LAYER_WIDTH, layerId })),
    );
    const thumbnails = await Promise.all(pictures.map(textOfPicture));
    for (const [index, layerId] of layerIds.entries()) {
      const thumbnail = thumbnails[index];
      if (thumbnail === undefined || !counts(layerId)) continue;
      events.send('onUpdateLayerThumbnail', { layerId, thumbnail });
    }
  }

  async #paintPages() {
    const { painter, events } = this.#place;
    const changed = [...this.#changed];
    this.#changed.clear();
    const counts = this.#pageOrders.place(changed.map(([{ pageId }]) => pageId));
    for (const [page, background] of changed) {
      if (page.needsPicture) {
        const area = areaOf(page, background);
        const wish = { area, width: PAGE_WIDTH, background };
        const [picture] = await painter.pictures(page.content, [wish]);
        const content = boundsOfAll(page.content.stacked());
        if (picture && counts(page.pageId)) await page.keepPicture({ picture, area, content });
      }
      events.send('onPagePreviewChanged', { pageId: page.pageId });
    }
  }
}

const areaOf = ({ content }: OpenPage, { bounds }: Background): Rect =>
  listedArea(boundsOfMost(content.stacked()), bounds);

/** The area with so much around it that it has the shape. */
function inShape({ left, top, right, bottom }: Rect, shape: number): Rect {
  const [width, height] = [right - left, bottom - top];
  const x = Math.max(0, height * shape - width) / 2;
  const y = Math.max(0, width / shape - height) / 2;
  return { left: left - x, top: top - y, right: right + x, bottom: bottom + y };
}
