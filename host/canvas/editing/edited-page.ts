import {
  type Content,
  type ContentChange,
  changeAlike,
  editOf,
  type Item,
  inPortions,
  keyOf,
  type PageContent,
  type PageState,
  stepsFor,
  withEndsSettled,
  withLines,
} from '#drawing';
import * as pb from '#protocol';
import type { OpenPage } from '../pages';
import { History } from './history';

const { CANCEL, END, NORMAL } = pb.StreamUpdate.State;
const { CONTENT } = pb.CanvasLayer.Type;

/** Where something new goes. */
export interface NewPlace {
  readonly layerId: string;
  readonly order: number;
}

export interface EditListener {
  historyChanged(page: EditedPage): void;
  /** The user tried to put something on a layer that is locked or hidden. */
  layerRefused(layer: pb.CanvasLayer): void;
}

export const takesEdits = (layer: pb.CanvasLayer | undefined): boolean =>
  layer?.getIsVisible() === true && !layer.getIsLocked();

/** A page as its user works on it: with the steps to take back, and the layer for what is new. */
export class EditedPage {
  readonly page: OpenPage;
  readonly history: History;
  readonly #listener: EditListener;
  /** The first that is still there is active: one that was deleted may come back. */
  #activeLayerIds: string[] = [];
  /** What the others see last of a change that is still being made. */
  #streamed: pb.StreamUpdate | undefined;

  constructor(page: OpenPage, listener: EditListener) {
    this.page = page;
    this.#listener = listener;
    this.history = new History(page, () => listener.historyChanged(this));
  }

  get content(): PageContent {
    return this.page.content;
  }

  /** Without what others are still changing: from this, one's own changes are reckoned. */
  get settled(): PageState {
    return this.page.settled;
  }

  /**
   * The one that takes what is new: the uppermost until another is chosen, or when that is gone. It stays
   * the same when somebody else puts a layer above it.
   */
  get activeLayer(): pb.CanvasLayer {
    const layers = this.content.layers.filter((layer) => layer.getType() === CONTENT);
    const used = this.#activeLayerIds.flatMap(
      (id) => layers.find((layer) => layer.getId() === id) ?? [],
    );
    const layer = used[0] ?? layers.at(-1) ?? new pb.CanvasLayer();
    // Until the page has come, its layers aren't those that the user will see.
    if (used.length === 0 && this.page.isKnown) this.#activeLayerIds.push(layer.getId());
    return layer;
  }

  activate(layerId: string): void {
    this.#activeLayerIds = [layerId];
  }

  /** Nothing where the active layer takes no edits, which the application then hears of. */
  newPlace(): NewPlace | undefined {
    this.history.finish();
    const layer = this.activeLayer;
    if (!takesEdits(layer)) {
      this.#listener.layerRefused(layer);
      return undefined;
    }
    return { layerId: layer.getId(), order: this.content.nextOrder(layer.getId()) };
  }

  /** Whether the item can be picked and changed. */
  isOpen({ content }: Item): boolean {
    const isLocked = content instanceof pb.Magnet && content.getIsLocked();
    return !isLocked && this.isLayerOpen(content.getLayerId());
  }

  /** Whether anything on this layer can be picked and changed. */
  isLayerOpen(layerId: string): boolean {
    return takesEdits(this.content.layers.find((each) => each.getId() === layerId));
  }

  change(edits: readonly ContentChange[], options?: { readonly continues?: boolean }): void {
    this.#do([() => this.#stepsFor(edits)], options);
  }

  /**
   * Makes of each of these things what is wanted of it, or takes it away. There may be so many that the
   * last ones follow some frames later.
   */
  changeAll(contents: readonly Content[], wanted: (content: Content) => Content | undefined): void {
    const isObject = (content: Content) => content instanceof pb.Magnet;
    const asChange = (from: Content): ContentChange => ({ from, to: from });
    const strokes = contents.filter((content) => !isObject(content)).map(asChange);
    const [first = [], ...others] = inPortions(strokes);
    // Lines hold on to objects, and must know of all that are changed.
    const objects = contents.filter(isObject).map(asChange);
    const stepsFor = (portion: readonly ContentChange[]) => () =>
      this.#stepsFor(portion.map(({ from }) => ({ from, to: from && wanted(from) })));
    this.#do([[...objects, ...first], ...others].map(stepsFor));
  }

  #do(...work: Parameters<History['doInTurns']>) {
    // The steps take its place. If the service refuses them, nothing does.
    this.#tellStreamed(END);
    if (!this.history.doInTurns(...work)) this.#tellStreamed(CANCEL);
    this.#streamed = undefined;
  }

  #stepsFor(edits: readonly ContentChange[]) {
    const { settled } = this;
    const current = edits.flatMap(
      (edit) => this.#upToDate(withEndsSettled(edit, this.content, settled), settled) ?? [],
    );
    return stepsFor(withLines(current, settled.items));
  }

  /** Brings a change up to date: others may have worked on the page since it was begun. */
  #upToDate(edit: ContentChange, settled: PageState): ContentChange | undefined {
    const { from, to } = edit;
    if (!to) return edit;
    if (from) {
      const present = settled.get(keyOf(from))?.content;
      const isSame = !present || present === from;
      return isSame ? edit : { from: present, to: changeAlike(present, from, to) };
    }
    if (this.content.layers.some((each) => each.getId() === to.getLayerId())) return edit;
    const place = this.newPlace();
    return place && { to: to.clone().setLayerId(place.layerId).setOrder(place.order) };
  }

  /** Lets the others see a change that is still being made. */
  stream(edits: readonly ContentChange[]): void {
    const [step] = stepsFor(withLines(edits, this.settled.items));
    if (step) {
      this.#streamed = pb.convert(editOf(this.page.pageId, step), pb.StreamUpdate);
      this.page.stream(this.#streamed.setState(NORMAL));
    } else this.stopStreaming();
  }

  /** Nothing comes of it: the others see again what is on the page. */
  stopStreaming(): void {
    this.#tellStreamed(CANCEL);
    this.#streamed = undefined;
  }

  #tellStreamed(state: pb.StreamUpdate.State) {
    if (this.#streamed) this.page.stream(this.#streamed.clone().setState(state));
  }
}
