import type * as pb from '#protocol';
import { type Content, keyOf } from './item';
import { findLayer, hasRoomFor, withLayer, withLayerDeleted } from './layers';
import type { PageState } from './page-state';
import { perform } from './perform';

/** What a step is about to change on a page. */
export class Draft {
  /** Under their keys; nothing where something is deleted. */
  readonly contents = new Map<string, Content | undefined>();
  /** The keys of all that the step has to do with, be it there or not. */
  readonly concerned = new Set<string>();
  layers;
  background;
  /** There was no room for another layer, which is left out. */
  isOverfull = false;
  readonly #page: PageState;
  #isAboutAll = false;

  constructor(page: PageState) {
    this.#page = page;
    this.layers = page.layers;
    this.background = page.background;
  }

  /** What comes of the step depends on more than single things, or all of them on it. */
  get isBroad(): boolean {
    const { layers, background } = this.#page;
    return this.#isAboutAll || this.layers !== layers || this.background !== background;
  }

  find(key: string): Content | undefined {
    this.concerned.add(key);
    const content = this.contents.has(key) ? this.contents.get(key) : this.#page.get(key)?.content;
    return content && findLayer(this.layers, content.getLayerId()) ? content : undefined;
  }

  add(content: Content): void {
    this.#put(keyOf(content), content);
  }

  addOnTop(content: Content): void {
    this.#isAboutAll = true;
    this.add(content.setOrder(this.#page.nextOrder(content.getLayerId())));
  }

  /** Nothing changes what somebody else has deleted meanwhile. */
  change(content: Content): void {
    const key = keyOf(content);
    if (this.find(key)) this.contents.set(key, content);
  }

  delete(key: string): void {
    this.#put(key, undefined);
  }

  deleteAll(isMeant: (content: Content) => boolean): void {
    this.#isAboutAll = true;
    for (const { key, content } of this.#page.items) if (isMeant(content)) this.delete(key);
  }

  addLayer(layer: pb.CanvasLayer): void {
    if (hasRoomFor(this.layers, layer)) this.layers = withLayer(this.layers, layer);
    else this.isOverfull = true;
  }

  changeLayer(layer: pb.CanvasLayer): void {
    if (findLayer(this.layers, layer.getId())) this.layers = withLayer(this.layers, layer);
  }

  deleteLayer(id: string): void {
    this.layers = withLayerDeleted(this.layers, id);
  }

  #put(key: string, content: Content | undefined) {
    this.concerned.add(key);
    this.contents.set(key, content);
  }
}

/** What these steps would make of the page, which stays as it is. */
export function draftOf(steps: readonly pb.PageEvent[], page: PageState): Draft {
  const draft = new Draft(page);
  for (const step of steps) perform(step, draft);
  return draft;
}
