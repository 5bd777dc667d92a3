import type { Item, PageContent, PageState } from '#drawing';

/** A page on which some things are not yet as others are just making them. */
export class SettledPage implements PageState {
  readonly #page: PageContent;
  readonly #settled: ReadonlyMap<string, Item | undefined>;

  /** Takes those things under their keys; nothing for what is only just being made. */
  constructor(page: PageContent, settled: ReadonlyMap<string, Item | undefined>) {
    this.#page = page;
    this.#settled = settled;
  }

  get layers() {
    return this.#page.layers;
  }

  get background() {
    return this.#page.background;
  }

  get items(): readonly Item[] {
    const others = this.#page.items.filter(({ key }) => !this.#settled.has(key));
    return [...others, ...[...this.#settled.values()].flatMap((item) => item ?? [])];
  }

  get(key: string): Item | undefined {
    return this.#settled.has(key) ? this.#settled.get(key) : this.#page.get(key);
  }

  onLayer(layerId: string): readonly Item[] {
    return this.items.filter(({ content }) => content.getLayerId() === layerId);
  }

  nextOrder(layerId: string): number {
    return this.#page.nextOrder(layerId);
  }
}
