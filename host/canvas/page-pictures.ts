import { boundsOfAll, type PageChange } from '#drawing';
import type { CanvasFrame } from '#native/canvas/module';
import * as pb from '#protocol';
import { note } from '../log';
import type { EditedPage } from './editing/edited-page';
import { textOfMessage, textOfPicture } from './message-text';
import type { OpenPage } from './pages';
import type { Background } from './painting/messages';
import type { Painter } from './painting/painter';
import type { ViewEvents } from './view-events';
import { wholeArea } from './viewport/areas';

/** Milliseconds without a change after which a page counts as settled. */
const REST = 500;
/** In pixels. */
const LAYER_WIDTH = 240;
const FRAME_WIDTH = 400;
const PAGE_WIDTH = 640;

interface Place {
  readonly painter: Painter;
  readonly events: ViewEvents;
  background(page: OpenPage): Background;
}

/** Paints what the panels and lists of the application show of pages, their layers and frames. */
export class PagePictures {
  readonly #place: Place;
  #rest: ReturnType<typeof setTimeout> | undefined;
  #layerIds = new Set<string>();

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
    clearTimeout(this.#rest);
    this.#rest = setTimeout(
      () => this.#paint(page, change !== undefined).catch(note('canvas')),
      REST,
    );
  }

  /** Another page is on show, with layers of its own. */
  leave(): void {
    clearTimeout(this.#rest);
    this.#layerIds.clear();
  }

  async tellFrames(page: OpenPage, frames: readonly CanvasFrame[]): Promise<void> {
    const { painter, events } = this.#place;
    const background = this.#place.background(page);
    const whole = this.#areaOf(page);
    const infos = await Promise.all(
      frames.map(async (frame) => {
        const area = frame.isOverview || frame.right <= frame.left ? whole : frame;
        const picture = await painter.picture(page.content, {
          area,
          width: FRAME_WIDTH,
          background,
        });
        return new pb.FrameInfo()
          .setFrameId(frame.frameId)
          .setThumbnail(await textOfPicture(picture));
      }),
    );
    const frameInfos = textOfMessage(new pb.FrameInfos().setFramesList(infos));
    events.send('onUpdateFramesThumbnail', { pageId: page.pageId, frameInfos });
  }

  async #paint({ page }: EditedPage, hasChanged: boolean) {
    const { painter, events } = this.#place;
    const layerIds = [...this.#layerIds];
    this.#layerIds.clear();
    const area = this.#areaOf(page);
    for (const layerId of layerIds) {
      const picture = await painter.picture(page.content, { area, width: LAYER_WIDTH, layerId });
      const thumbnail = await textOfPicture(picture);
      events.send('onUpdateLayerThumbnail', { layerId, thumbnail });
    }
    if (!hasChanged) return;
    if (page.needsPicture) {
      const background = this.#place.background(page);
      const picture = await painter.picture(page.content, { area, width: PAGE_WIDTH, background });
      await page.keepPicture({ picture, area, content: boundsOfAll(page.content.stacked()) });
    }
    events.send('onPagePreviewChanged', { pageId: page.pageId });
  }

  #areaOf({ content }: OpenPage) {
    return wholeArea(boundsOfAll(content.stacked()), undefined);
  }
}
