/*
 * Keeps a page in memory for tests: each edit is applied to the content at once, and the listeners
 * then hear the resulting change before edit returns. What is streamed or refused is merely
 * collected, for tests to look at.
 */
import { type ContentChange, PageContent, stepsFor } from '#drawing';
import type * as pb from '#protocol';
import { EditedPage } from '../editing/edited-page';
import type { OpenPage, PageListener } from '../pages';

/** A page that nobody keeps, with one user on it. */
export class PageAlone implements OpenPage {
  readonly boardId = 'board';
  readonly pageId: string;
  readonly content = new PageContent();
  readonly isKnown = true;
  isDeleted = false;
  readonly whenKnown = Promise.resolve();
  readonly needsPicture = false;
  readonly refused: pb.CanvasLayer[] = [];
  /** The states of all that others saw while it was done. */
  readonly streamed: number[] = [];
  /**
   * Fields are set in order and before the constructor's body, so content already exists here, but
   * pageId and the listeners don't: subscribing while EditedPage is being constructed would throw.
   */
  readonly edited = new EditedPage(this, {
    historyChanged() {},
    layerRefused: (layer) => this.refused.push(layer),
  });
  readonly #listeners = new Set<PageListener>();

  constructor(pageId = 'page') {
    this.pageId = pageId;
  }

  get settled() {
    return this.content;
  }

  edit(step: pb.PageEvent): void {
    const change = this.content.apply(step);
    for (const listener of this.#listeners) listener.changed(change);
  }

  /** What somebody else does. */
  changeBySomebody(edits: readonly ContentChange[]): void {
    for (const step of stepsFor(edits)) this.edit(step);
  }

  /**
   * The page is known from the start, so listeners hear caughtUp only when a test calls this.
   */
  catchUp(): void {
    for (const listener of this.#listeners) listener.caughtUp?.();
  }

  stream(update: pb.StreamUpdate): void {
    this.streamed.push(update.getState());
  }

  async keepPicture(): Promise<void> {}

  subscribe(listener: PageListener): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }
}
