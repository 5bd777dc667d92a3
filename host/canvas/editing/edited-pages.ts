import type { BoardPlace, Pages } from '../pages';
import { EditedPage, type EditListener } from './edited-page';

/** The pages of the open board on which the user has worked: their steps can still be taken back. */
export class EditedPages {
  readonly #pages: Pages;
  readonly #listener: EditListener;
  readonly #known = new Map<string, EditedPage>();
  #boardId = '';

  constructor(pages: Pages, listener: EditListener) {
    this.#pages = pages;
    this.#listener = listener;
  }

  async open(place: BoardPlace, pageId: string): Promise<EditedPage> {
    const page = await this.#pages.open(place, pageId);
    if (place.boardId !== this.#boardId) this.#known.clear();
    this.#boardId = place.boardId;
    const known = this.#known.get(pageId);
    if (known?.page === page) return known;
    const edited = new EditedPage(page, this.#listener);
    this.#known.set(pageId, edited);
    return edited;
  }
}
