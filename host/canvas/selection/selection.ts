import type { Item, PageChange } from '#drawing';
import type { EditedPage } from '../editing/edited-page';
import { type Frame, frameAround } from './frame';
import { withGroups } from './groups';

/** What is selected on a page. */
export class Selection {
  readonly #page: EditedPage;
  readonly #changed: () => void;
  #keys: ReadonlySet<string> = new Set();
  /** Asked for in each frame while the page or the selection is moved. */
  #items: readonly Item[] = [];
  /** The version of the page from which these are. */
  #itemsFrom: number | undefined;
  #frame: Frame | undefined;
  #isHeld = false;
  /** Somebody has changed what is in the hand, or deleted things out of it. */
  #isDisturbed = false;
  /** What it holds has changed since it was measured. */
  #isStale = false;
  #isTelling = false;

  constructor(page: EditedPage, changed: () => void) {
    this.#page = page;
    this.#changed = changed;
  }

  get keys(): readonly string[] {
    return [...this.#keys];
  }

  get items(): readonly Item[] {
    const { content } = this.#page;
    if (this.#itemsFrom !== content.version) {
      this.#items = this.keys.flatMap((key) => content.get(key) ?? []);
      this.#itemsFrom = content.version;
    }
    return this.#items;
  }

  /** Around all that is selected. */
  get frame(): Frame | undefined {
    if (this.#isStale) this.#measure();
    return this.#frame;
  }

  /** It is being moved or changed: whatever belongs to it besides its frame would be in the way. */
  get isHeld(): boolean {
    return this.#isHeld;
  }

  choose(keys: readonly string[]): void {
    this.#page.history.finish();
    this.#keys = new Set(withGroups(this.#page.content, keys));
    this.#itemsFrom = undefined;
    this.#measure();
    this.#changed();
  }

  clear(): void {
    if (this.#keys.size > 0) this.choose([]);
  }

  /** Shows the frame where a hand has brought it. */
  hold(frame: Frame): void {
    this.#setFrame(frame);
    this.#isHeld = true;
    this.#changed();
  }

  /** A frame that was turned stays so, until something else happens to what it holds. */
  release(frame?: Frame): void {
    this.#isHeld = false;
    if (frame && !this.#isDisturbed) this.#setFrame(frame);
    else this.#measure();
    this.#isDisturbed = false;
    this.#changed();
  }

  follow({ items, removed, layers }: PageChange): void {
    const mayBeLess = layers || removed.some((key) => this.#keys.has(key));
    const left = mayBeLess ? this.keys.filter((key) => this.#isInReach(key)) : [];
    const isLess = mayBeLess && left.length < this.#keys.size;
    if (!isLess && !items.some(({ key }) => this.#keys.has(key))) return;
    if (isLess) this.#keys = new Set(left);
    if (this.#isHeld) {
      this.#isDisturbed ||= isLess || !this.#page.history.isAtWork;
      return;
    }
    this.#isStale = true;
    // What is done in many steps is told once.
    const tell = () => this.#page.history.afterwards(() => this.#tell());
    if (!this.#isTelling) queueMicrotask(tell);
    this.#isTelling = true;
  }

  /** It is still there, and its layer neither locked nor hidden. */
  #isInReach(key: string): boolean {
    const item = this.#page.content.get(key);
    return item !== undefined && this.#page.isLayerOpen(item.content.getLayerId());
  }

  #tell() {
    this.#isTelling = false;
    this.#changed();
  }

  #measure() {
    this.#setFrame(this.#keys.size > 0 ? frameAround(this.items) : undefined);
  }

  #setFrame(frame: Frame | undefined) {
    this.#frame = frame;
    this.#isStale = false;
  }
}
