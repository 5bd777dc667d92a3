import type { PageFrame, PageInfo } from '#core';
import type { PageEffect, PageEffectDirection } from '#native/canvas/module';

type Way = readonly [effect: PageEffect, direction: PageEffectDirection];

const NO_EFFECT: Way = ['kNone', 'kNone'];

/** Knows in which way each page takes the place of the former one. */
export class PageTurns {
  #pageId = '';
  #direction: PageEffectDirection = 'kNone';
  /** Of the last frame of the page on show: how a presentation leaves it. */
  #out = NO_EFFECT;
  /** How the page on show was reached. */
  #in = NO_EFFECT;

  /** Is to hear of every change of these. */
  follow(pages: readonly PageInfo[], pageId: string, lastFrame: PageFrame | undefined): void {
    if (pageId !== this.#pageId) {
      const placeOf = (id: string) => pages.findIndex((page) => page.pageId === id);
      const [from, to] = [placeOf(this.#pageId), placeOf(pageId)];
      if (from >= 0 && to >= 0) this.#direction = from < to ? 'kLeft' : 'kRight';
      this.#in = this.#out;
      this.#pageId = pageId;
    }
    this.#out = lastFrame ? [lastFrame.effect, lastFrame.direction] : NO_EFFECT;
  }

  /** A presentation goes on as its frames say; otherwise pages push each other aside. */
  way(isPresenting: boolean): Way {
    return isPresenting ? this.#in : ['kPush', this.#direction];
  }
}
