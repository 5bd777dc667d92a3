import { contentsOf, stepsToKeep } from '#drawing';
import type * as pb from '#protocol';
import { sendEvent } from '../../events';
import { newNumber } from './identifiers';
import type { PagePicture } from './open-page';
import { Page, type PageBoard } from './page';
import type { PageStorage } from './page-storage';

/** Several changes in a row are told as one. */
const TELLING_PAUSE = 100;
const STORING_PAUSE = 5000;

interface UnstoredStep {
  readonly pageId: string;
  readonly step: pb.PageEvent;
}

/** A board that the device alone keeps, or keeps for a drive: what is done on it counts at once. */
export class DeviceBoard implements PageBoard {
  readonly boardId: string;
  readonly needsPicture = true;
  readonly #storage: PageStorage;
  readonly #pages = new Map<string, Promise<Page>>();
  readonly #unstored: UnstoredStep[] = [];
  /** Steps that may be missing in what is being read of their page. */
  readonly #unread = new Map<Page, pb.PageEvent[]>();
  #isStoring = false;
  #telling: ReturnType<typeof setTimeout> | undefined;
  #isTold = true;

  constructor(boardId: string, storage: PageStorage) {
    this.boardId = boardId;
    this.#storage = storage;
  }

  /** It is read once: what is drawn while somebody else asks for it, too, would not be in it. */
  open(pageId: string): Promise<Page> {
    const page = this.#pages.get(pageId) ?? this.#load(new Page(pageId, this));
    this.#pages.set(pageId, page);
    return page;
  }

  async openAll(): Promise<readonly Page[]> {
    const pageIds = await this.#storage.pageIds(this.boardId);
    return Promise.all(pageIds.map((pageId) => this.open(pageId)));
  }

  edit(page: Page, step: pb.PageEvent): void {
    step.setMessageId(newNumber()).setUserId(this.#storage.userId);
    page.update((layers) => layers.accept(step));
    this.#unstored.push({ pageId: page.pageId, step });
    this.#unread.get(page)?.push(step);
    void this.#store();
  }

  /** Nobody else looks on. */
  stream(): void {}

  keepPicture(page: Page, picture: PagePicture): Promise<void> {
    return this.#storage.keepPicture(page.pageId, picture);
  }

  /** The board was read from a file, which has put other pages in the place of these. */
  async reload(): Promise<void> {
    for (const page of this.#pages.values()) await this.#load(await page);
  }

  async #load(page: Page): Promise<Page> {
    const { pageId } = page;
    const unstored = this.#unstored.filter((each) => each.pageId === pageId);
    const unread = unstored.map(({ step }) => step);
    this.#unread.set(page, unread);
    const { steps, isCopied } = await this.#storage.ownPage(pageId);
    // The application may have ended before it heard of them.
    if (!isCopied) this.#announce();
    const read = new Set(steps.map((step) => step.getMessageId()));
    const others = unread.filter((step) => !read.has(step.getMessageId()));
    const before = contentsOf(page.content);
    page.know();
    page.update((layers) => layers.load([...steps, ...others]));
    if (this.#unread.get(page) === unread) this.#unread.delete(page);
    // They were done on what was there before.
    for (const step of stepsToKeep(unread, before, page.content)) this.edit(page, step);
    return page;
  }

  /** A step that cannot be stored is tried again, with all that follow it. */
  async #store() {
    if (this.#isStoring) return;
    this.#isStoring = true;
    while (this.#unstored.length > 0) {
      const steps = [...this.#unstored];
      if (await this.#storage.addSteps(steps)) {
        this.#unstored.splice(0, steps.length);
        void this.#tell();
      } else await new Promise((resolve) => setTimeout(resolve, STORING_PAUSE));
    }
    this.#isStoring = false;
  }

  /** At once, as a drive may be about to replace what it takes for unchanged; then in pauses. */
  async #tell() {
    this.#isTold = this.#telling === undefined;
    if (!this.#isTold) return;
    this.#telling = setTimeout(() => {
      this.#telling = undefined;
      if (!this.#isTold) void this.#tell();
    }, TELLING_PAUSE);
    await this.#storage.noteEdited(this.boardId, [...this.#pages.keys()]);
    this.#announce();
  }

  #announce() {
    sendEvent('notifyJsBoardUpdate', { boardId: this.boardId });
  }
}
