/*
 * Joins those who show a page to the board that handles its steps. Edits, streams and pictures go
 * out to the board together with the page itself; changes come back through `update`, which alters
 * the layers first and then tells the listeners. `content` and `settled` are read from those same
 * layers, so a listener finds them already changed.
 */
import type { PageChange } from '#drawing';
import type * as pb from '#protocol';
import { LayeredPage } from './layered-page';
import type { OpenPage, PageListener, PagePicture } from './open-page';

/** The board of a page, which knows what is to be done with its steps. */
export interface PageBoard {
  readonly boardId: string;
  readonly needsPicture: boolean;
  edit(page: Page, step: pb.PageEvent): void;
  stream(page: Page, update: pb.StreamUpdate): void;
  keepPicture(page: Page, picture: PagePicture): Promise<void>;
}

export class Page implements OpenPage {
  readonly pageId: string;
  readonly whenKnown: Promise<void>;
  isDeleted = false;
  #isKnown = false;
  /**
   * Does nothing until the constructor puts the promise's resolver here, which happens at once.
   */
  #know = () => {};
  readonly #board: PageBoard;
  readonly #layers = new LayeredPage();
  readonly #listeners = new Set<PageListener>();

  constructor(pageId: string, board: PageBoard) {
    this.pageId = pageId;
    this.#board = board;
    this.whenKnown = new Promise((resolve) => {
      this.#know = resolve;
    });
  }

  get isKnown(): boolean {
    return this.#isKnown;
  }

  /**
   * The flag is set before the promise resolves, so whoever waited finds `isKnown` true. Further
   * calls change nothing.
   */
  know(): void {
    this.#isKnown = true;
    this.#know();
  }

  get boardId(): string {
    return this.#board.boardId;
  }

  get content() {
    return this.#layers.content;
  }

  get settled() {
    return this.#layers.settled;
  }

  edit(step: pb.PageEvent): void {
    this.#board.edit(this, step);
  }

  stream(update: pb.StreamUpdate): void {
    this.#board.stream(this, update);
  }

  get needsPicture(): boolean {
    return this.#board.needsPicture;
  }

  keepPicture(picture: PagePicture): Promise<void> {
    return this.#board.keepPicture(this, picture);
  }

  subscribe(listener: PageListener): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  /** Changes what the page shows, and tells of it. */
  update(work: (page: LayeredPage) => PageChange): void {
    const change = work(this.#layers);
    const { items, removed, layers, background } = change;
    // A change with no items, none removed and neither layers nor background reaches no listener.
    if (items.length + removed.length === 0 && !layers && !background) return;
    this.tell((listener) => listener.changed(change));
  }

  tell(work: (listener: PageListener) => void): void {
    // Goes through a copy, so a listener may subscribe or unsubscribe meanwhile without altering
    // this round.
    for (const listener of [...this.#listeners]) work(listener);
  }
}
