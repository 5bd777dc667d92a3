import * as pb from '#protocol';
import type { Call } from './host-modules.ts';
import type { Screen } from './screen.ts';

const VIEW = 'NativeCanvasView';

/** The least that a native canvas does with the calls it gets: it says that its page is there. */
export class Canvas {
  readonly #screen: Screen;
  /** What was called since the page was loaded. */
  #heard: Set<string> | undefined;

  constructor(screen: Screen) {
    this.#screen = screen;
  }

  hear([method, ...given]: Call): void {
    this.#heard?.add(method);
    const [pageId] = given;
    if (method === 'setActivePageId' && pageId) setTimeout(() => this.#load());
  }

  /** Whether comments and stickers have followed a page, as they do once it is told to be loaded. */
  get showsBoard(): boolean {
    return this.#heard?.has('loadAnnotations') ?? false;
  }

  #load() {
    this.#heard = new Set();
    const layer = new pb.CanvasLayer().setId('1').setIsVisible(true);
    const infos = new pb.LayerInfos().setLayersList([
      new pb.LayerInfo().setLayer(layer).setIsActive(true),
    ]);
    const layers = Buffer.from(infos.serializeBinary()).toString('base64');
    const events: [string, object?][] = [
      ['topSetLayers', { layers }],
      ['topUndoStateChanged', { canUndo: false, canRedo: false }],
      ['topEmptyStateChanged', { isEmpty: true }],
      ['topCanvasViewPortChanged', { left: 0, top: 0, right: 100, bottom: 100, zoomScale: 1 }],
      ['topPageLoaded'],
    ];
    for (const [event, payload] of events) this.#screen.sendTo(VIEW, event, payload);
  }
}
