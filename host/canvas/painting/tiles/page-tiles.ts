import type { Rect } from '#drawing';
import type { View } from '../view';
import type { Paints } from '../workers';
import { type Look, Sheet } from './sheet';

/** Tiles that are stretched more than this are painted anew even while the page is being zoomed. */
const MOST_STRETCHED = 2;

/** The tiles of the page on show: keeps them as the page is, and as large as it is seen. */
export class PageTiles {
  /** Of a large change: until then nothing is painted of what has changed already. */
  isAwaitingMore = false;
  readonly #workers: Paints;
  readonly #arrived: () => void;
  /** Of the page before this one, until there is something to see of this. */
  #former: Sheet | undefined;
  #shown: Sheet | undefined;
  /** Takes the place of the other when it is complete. */
  #next: Sheet | undefined;
  /** Parts of the page as the next sheet will show them, and others that have changed since. */
  #changing: Rect[] = [];
  #changed: Rect[] = [];
  #isImageMissing = false;

  constructor(workers: Paints, arrived: () => void) {
    this.#workers = workers;
    this.#arrived = arrived;
  }

  get shown(): Sheet | undefined {
    return this.#shown;
  }

  /** These parts of the page no longer look as they were painted. */
  touch(areas: readonly Rect[]): void {
    this.#changed.push(...areas);
  }

  /** Images have come that were missing. */
  completeImages(): void {
    this.#isImageMissing = true;
  }

  /** For another page. Until something of that can be laid, this one stays in sight. */
  clear(): void {
    if (this.#former) this.#shown?.close();
    else this.#former = this.#shown;
    this.#next?.close();
    this.#shown = undefined;
    this.#next = undefined;
    this.#changed = [];
    this.isAwaitingMore = false;
  }

  /** Lets go of everything. */
  close(): void {
    this.clear();
    this.#former?.close();
    this.#former = undefined;
  }

  lay(place: HTMLElement, { scale }: View): void {
    this.#former?.close();
    this.#former = undefined;
    this.#shown?.lay(place, scale);
    // The browser gets to know them one by one; all at once would hold up a frame.
    this.#next?.lay(place, scale, { beneath: true });
  }

  /** Orders what the view lacks, and takes the next sheet if it is complete and `mayShow` it. */
  renew(view: View, wish: Omit<Look, 'scale'>, isZooming: boolean, mayShow: () => boolean): void {
    const { scale, without } = this.#next?.look ?? {};
    const isOvertaken = without !== wish.without || (!isZooming && scale !== view.scale);
    if (this.#next && isOvertaken) this.#giveUp(this.#next);
    if (!this.#next) this.#prepare(view, { ...wish, scale: this.#scaleFor(view, isZooming) });
    for (const sheet of [this.#shown, this.#next]) {
      if (sheet?.look.scale === view.scale) sheet.want(view);
    }
    if (!this.#next?.isComplete(view) || !mayShow()) return;
    this.#take(this.#next);
    // There may be changes that had to wait for this.
    this.renew(view, wish, isZooming, mayShow);
  }

  #scaleFor({ scale }: View, isZooming: boolean): number {
    const shown = this.#shown?.look.scale ?? scale;
    const stretched = Math.max(scale / shown, shown / scale);
    return isZooming && stretched < MOST_STRETCHED ? shown : scale;
  }

  #prepare(view: View, look: Look) {
    const shown = this.#shown;
    if (shown && this.#isImageMissing) this.#changed.push(...shown.unfinished);
    this.#isImageMissing = false;
    const hasChanged = this.#changed.length > 0 && !this.isAwaitingMore;
    if (shown && !hasChanged && isSame(shown.look, look)) return;
    const next = new Sheet(look, this.#workers, this.#arrived);
    if (shown && isSame(shown.look, { ...look, without: shown.look.without })) {
      next.follow(shown, this.#changed, view);
    }
    this.#changing = this.#changed;
    this.#changed = [];
    if (shown) this.#next = next;
    else this.#shown = next;
  }

  #take(next: Sheet) {
    this.#shown?.close();
    this.#shown = next;
    this.#next = undefined;
  }

  #giveUp(next: Sheet) {
    next.close();
    this.#next = undefined;
    this.#changed.push(...this.#changing);
  }
}

const isSame = (a: Look, b: Look) =>
  a.scale === b.scale && a.background === b.background && a.without === b.without;
