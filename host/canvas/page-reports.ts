/*
 * Sends the application events about the layers, the history and the emptiness of a page. tellAll
 * sends all of them, as a newly shown page needs; the other methods report one matter each after a
 * change.
 */
import * as pb from '#protocol';
import type { EditedPage } from './editing/edited-page';
import { textOfMessage } from './message-text';
import type { ViewEvents } from './view-events';

/** Tells the application what there is on the page on show. */
export class PageReports {
  readonly #events: ViewEvents;
  #wasEmpty: boolean | undefined;

  constructor(events: ViewEvents) {
    this.#events = events;
  }

  tellAll(page: EditedPage): void {
    this.tellLayers(page);
    this.tellHistory(page);
    // Forgets the last answer, so that emptiness is sent even if this page is as empty as the one
    // before.
    this.#wasEmpty = undefined;
    this.tellEmptiness(page);
  }

  /**
   * Sent in reverse order of the content. The active layer is found by identity, so an equal copy
   * would not count.
   */
  tellLayers({ content, activeLayer }: EditedPage): void {
    const infos = content.layers
      .map((layer) => new pb.LayerInfo().setLayer(layer).setIsActive(layer === activeLayer))
      .reverse();
    const layers = textOfMessage(new pb.LayerInfos().setLayersList(infos));
    this.#events.send('onSetLayers', { layers });
  }

  tellHistory({ history: { canUndo, canRedo } }: EditedPage): void {
    this.#events.send('onUndoStateChanged', { canUndo, canRedo });
  }

  /** Only when it has changed. */
  tellEmptiness({ content }: EditedPage): void {
    const { isEmpty } = content;
    if (isEmpty !== this.#wasEmpty) this.#events.send('onEmptyStateChanged', { isEmpty });
    this.#wasEmpty = isEmpty;
  }
}
