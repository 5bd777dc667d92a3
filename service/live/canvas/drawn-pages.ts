import type { Changes } from '../../changes';
import type { Board } from '../../records/boards';
import type { Page } from '../../records/pages';

const PAUSE = 2000;

/** Pictures and lists follow what is drawn, though not with every stroke. */
export class DrawnPages {
  readonly #changes: Changes;
  readonly #pages = new Map<Board, Set<Page>>();
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(changes: Changes) {
    this.#changes = changes;
  }

  add(board: Board, page: Page): void {
    const pages = this.#pages.get(board) ?? new Set();
    this.#pages.set(board, pages.add(page));
    this.#timer ??= setTimeout(() => this.#tell(), PAUSE);
  }

  stop(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    this.#pages.clear();
  }

  #tell() {
    const drawn = [...this.#pages];
    this.stop();
    for (const [board, pages] of drawn) {
      for (const page of pages) page.version += 1;
      this.#changes.emit({ kind: 'pagesDrawn', board, pages: [...pages] });
    }
  }
}
