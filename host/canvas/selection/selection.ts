import type { Item, PageChange } from '#drawing';
import type { EditedPage } from '../editing/edited-page';
import { type Frame, frameAround } from './frame';
import { withGroups } from './groups';

/** What is selected on a page. */
export class Selection {
  readonly #page: EditedPage;
  readonly #changed: () => void;
  #keys: readonly string[] = [];
  #frame: Frame | undefined;
  #isHeld = false;

  constructor(page: EditedPage, changed: () => void) {
    this.#page = page;
    this.#changed = changed;
  }

  get keys(): readonly string[] {
    return this.#keys;
  }

  get items(): readonly Item[] {
    return this.#keys.flatMap((key) => this.#page.content.get(key) ?? []);
  }

  /** Around all that is selected. */
  get frame(): Frame | undefined {
    return this.#frame;
  }

  /** It is being moved or changed: whatever belongs to it besides its frame would be in the way. */
  get isHeld(): boolean {
    return this.#isHeld;
  }

  choose(keys: readonly string[]): void {
    this.#keys = withGroups(this.#page.content, keys);
    this.#measure();
  }

  clear(): void {
    if (this.#keys.length > 0) this.choose([]);
  }

  /** Shows the frame where a hand has brought it. */
  hold(frame: Frame): void {
    this.#frame = frame;
    this.#isHeld = true;
    this.#changed();
  }

  /** A frame that was turned stays so, until something else happens to what it holds. */
  release(frame?: Frame): void {
    this.#isHeld = false;
    if (frame) this.#frame = frame;
    else this.#measure();
    this.#changed();
  }

  follow({ items, removed }: PageChange): void {
    const isTouched = [...removed, ...items.map(({ key }) => key)].some((key) =>
      this.#keys.includes(key),
    );
    if (!isTouched) return;
    const { content } = this.#page;
    this.#keys = this.#keys.filter((key) => content.get(key));
    if (!this.#isHeld) this.#measure();
  }

  #measure() {
    this.#frame = this.#keys.length > 0 ? frameAround(this.items) : undefined;
    this.#changed();
  }
}
