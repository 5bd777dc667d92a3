import * as pb from '#protocol';
import { type Draft, draftOf } from './draft';
import { compareItems, type Item } from './item';
import { FIRST_LAYERS, findLayer, type Layers } from './layers';
import { stepsFor } from './steps-for';

/** What is no longer as it was. */
export interface PageChange {
  /** New ones, and those that took the place of others of the same key. */
  readonly items: readonly Item[];
  /** Keys of what is gone. */
  readonly removed: readonly string[];
  readonly layers: boolean;
  readonly background: boolean;
}

/** What a page's steps make of it. */
export class PageContent {
  /** Also what stands on deleted layers: it comes back with its layer. */
  readonly #items = new Map<string, Item>();
  /** The same by layers, the lowest first. */
  readonly #stacks = new Map<string, Item[]>();
  /** Of deleted things, too: whatever comes back takes its old place. */
  readonly #heard = new Map<string, number>();
  #lastHeard = 0;
  #version = 0;
  #layers = FIRST_LAYERS;
  #background: pb.BackgroundMeta | undefined;
  /** Behind the last thing that was replaced in its stack. */
  #nextPlace = 0;
  #standing: readonly Item[] | undefined;
  #stacked: readonly Item[] | undefined;

  /** Another number after each change. */
  get version(): number {
    return this.#version;
  }

  /** The lowest first. */
  get layers(): Layers {
    return this.#layers;
  }

  /** The page's own, which takes the place of the board's. */
  get background(): pb.BackgroundMeta | undefined {
    return this.#background;
  }

  get(key: string): Item | undefined {
    const item = this.#items.get(key);
    return item && findLayer(this.#layers, item.content.getLayerId()) ? item : undefined;
  }

  /** Everything that stands on the page, seen or not. */
  get items(): readonly Item[] {
    this.#standing ??= this.#onLayers(this.#layers);
    return this.#standing;
  }

  /** Costs nothing, unlike a list of everything. */
  get isEmpty(): boolean {
    return this.#layers.every((layer) => this.onLayer(layer.getId()).length === 0);
  }

  /** What is to be seen, the lowest first. */
  stacked(): readonly Item[] {
    this.#stacked ??= this.#onLayers(this.#layers.filter((layer) => layer.getIsVisible()));
    return this.#stacked;
  }

  #onLayers(layers: Layers): readonly Item[] {
    const none: readonly Item[] = [];
    return none.concat(...layers.map((layer) => this.onLayer(layer.getId())));
  }

  /** What stands on a layer, even if that is hidden, the lowest first. */
  onLayer(layerId: string): readonly Item[] {
    return this.#stacks.get(layerId) ?? [];
  }

  /** The place for something new that is to cover everything on its layer. */
  nextOrder(layerId: string): number {
    const highest = this.onLayer(layerId).at(-1)?.content.getOrder() ?? 0;
    // Greater numbers would come to the others as smaller ones.
    return Math.min(highest + 1, Number.MAX_SAFE_INTEGER);
  }

  /** The fewest steps that make it what it is. */
  toSteps(): pb.PageEvent[] {
    const layers = this.#layers.map((layer) =>
      new pb.PageEvent().setAddLayer(new pb.PageEventAddLayer().setLayer(layer)),
    );
    const deleted = FIRST_LAYERS.filter((layer) => !findLayer(this.#layers, layer.getId())).map(
      (layer) =>
        new pb.PageEvent().setDeleteLayer(new pb.PageEventDeleteLayer().setLayerId(layer.getId())),
    );
    const background = new pb.PageEventSetBackground().setBackgroundMeta(this.#background);
    const items = [...this.#items.values()].sort((a, b) => a.heard - b.heard);
    return [
      ...layers,
      ...deleted,
      ...(this.#background ? [new pb.PageEvent().setSetBackground(background)] : []),
      ...stepsFor(items.map(({ content }) => ({ to: content }))),
    ];
  }

  /** The number of the last thing that was added. */
  get lastHeard(): number {
    return this.#lastHeard;
  }

  /** What the step adds is counted from `first` on. */
  apply(step: pb.PageEvent, first?: number): PageChange {
    return this.take(draftOf([step], this), first);
  }

  /** Makes of the page what was drafted on it. */
  take(draft: Draft, first = this.#lastHeard + 1): PageChange {
    this.#hear(draft.contents.keys(), first);
    const items = [...draft.contents].map(([key, content]): [string, Item | undefined] => [
      key,
      content && { key, content, heard: this.#heard.get(key) ?? first },
    ]);
    return this.#change(items, draft);
  }

  /** For a step that somebody took back: what it added keeps its place, should it come again. */
  pass(step: pb.PageEvent): void {
    this.#hear(draftOf([step], this).contents.keys(), this.#lastHeard + 1);
  }

  /** Nothing that was deleted keeps its place any longer. Gives back its keys. */
  forgetDeleted(): readonly string[] {
    const deleted = [...this.#heard.keys()].filter((key) => !this.#items.has(key));
    for (const key of deleted) this.#heard.delete(key);
    return deleted;
  }

  /** An empty page on which everything takes the places that it has here. */
  emptied(): PageContent {
    const page = new PageContent();
    for (const [key, heard] of this.#heard) page.#heard.set(key, heard);
    page.#lastHeard = this.#lastHeard;
    return page;
  }

  /**
   * Makes these things what they are in another content of the page, or everything; the layers and
   * the background in any case.
   */
  restore(
    from: PageContent,
    keys: Iterable<string> = [...this.#heard.keys(), ...from.#heard.keys()],
  ): PageChange {
    const items = [...new Set(keys)].map((key): [string, Item | undefined] => {
      const heard = from.#heard.get(key);
      if (heard === undefined) this.#heard.delete(key);
      else this.#heard.set(key, heard);
      return [key, from.#items.get(key)];
    });
    this.#lastHeard = from.#lastHeard;
    return this.#change(items, from);
  }

  #hear(keys: Iterable<string>, first: number) {
    let next = first;
    for (const key of keys) {
      if (this.#heard.has(key)) continue;
      this.#heard.set(key, next);
      this.#lastHeard = Math.max(this.#lastHeard, next);
      next += 1;
    }
  }

  #change(
    changes: readonly (readonly [string, Item | undefined])[],
    { layers, background }: Pick<PageContent, 'layers' | 'background'>,
  ): PageChange {
    const keys = new Set<string>();
    for (const [key, item] of changes) if (this.#put(key, item)) keys.add(key);
    const change = {
      layers: !pb.isSame(layers, this.#layers),
      background: !pb.isSame(background, this.#background),
    };
    if (change.layers) for (const key of this.#keysMovingWith(layers)) keys.add(key);
    this.#version += 1;
    this.#layers = layers;
    this.#background = background;
    this.#standing = undefined;
    this.#stacked = undefined;
    const present = [...keys].map((key) => this.get(key) ?? key);
    return {
      items: present.filter((each) => typeof each !== 'string'),
      removed: present.filter((each) => typeof each === 'string'),
      ...change,
    };
  }

  /** Says whether that changed anything. */
  #put(key: string, item: Item | undefined): boolean {
    const former = this.#items.get(key);
    const isSame = former?.heard === item?.heard && pb.isSame(former?.content, item?.content);
    if (isSame) return false;
    const from = former ? this.#stackOf(former) : [];
    const to = item ? this.#stackOf(item) : [];
    if (former && item && from === to && compareItems(former, item) === 0) {
      // Nothing behind it has to move, which would take long where there is much. What changes
      // together mostly stands together, and need not be looked for.
      const place = to[this.#nextPlace] === former ? this.#nextPlace : placeIn(to, item);
      to[place] = item;
      this.#nextPlace = place + 1;
    } else {
      if (former) from.splice(placeIn(from, former), 1);
      if (item) to.splice(placeIn(to, item), 0, item);
    }
    if (item) this.#items.set(key, item);
    else this.#items.delete(key);
    return true;
  }

  #stackOf({ content }: Item): Item[] {
    const layerId = content.getLayerId();
    const stack = this.#stacks.get(layerId) ?? [];
    this.#stacks.set(layerId, stack);
    return stack;
  }

  /** What comes or goes with its layer. */
  #keysMovingWith(layers: Layers): string[] {
    const layerIds = [...this.#layers, ...layers].map((layer) => layer.getId());
    return layerIds
      .filter((id) => !findLayer(layers, id) !== !findLayer(this.#layers, id))
      .flatMap((id) => this.onLayer(id).map((item) => item.key));
  }
}

/** Where an item stands in its stack, or would stand. */
function placeIn(stack: readonly Item[], item: Item): number {
  let [low, high] = [0, stack.length];
  while (low < high) {
    const middle = (low + high) >>> 1;
    const other = stack[middle];
    if (other && compareItems(other, item) < 0) low = middle + 1;
    else high = middle;
  }
  return low;
}
