import { PageLog } from '#drawing';
import * as pb from '#protocol';
import { dataUrl } from '../../files/data-url';
import { note } from '../../log';
import type { BoardDatabase, Tables } from '../../offline/board-database';
import { pagesOf } from '../../offline/board-pages';
import type { StoredLog } from '../../offline/page-logs';
import type { UnsentStep } from '../../offline/unsent-steps';
import type { Notice } from './notices';
import type { PagePicture } from './open-page';

/** Logs that take more bytes are worth a look whether much of them is history. */
const LONG_LOG = 1_000_000;

/** What the device keeps of the pages of one user. */
export class PageStorage {
  readonly userId: string;
  readonly #database: BoardDatabase;
  readonly #tell: (notice: Notice) => void;
  #hasFailed = false;

  constructor(database: BoardDatabase, tell: (notice: Notice) => void) {
    this.#database = database;
    this.userId = database.currentUser;
    this.#tell = tell;
  }

  /** Nothing when the device has never had the page, or cannot read it now. */
  async log(pageId: string): Promise<StoredLog | undefined> {
    return this.#read(({ logs }) => logs.read(pageId));
  }

  async unsent(boardId: string): Promise<readonly UnsentStep[]> {
    return (await this.#read(({ unsent }) => unsent.ofBoard(boardId))) ?? [];
  }

  /** The boards on which anything waits for the service. */
  async unsentBoards(): Promise<readonly string[]> {
    return (await this.#read(({ unsent }) => unsent.boardIds())) ?? [];
  }

  /** Keeps a page of the service, so that it opens without a network. Else it comes again. */
  async follow(pageId: string, steps: readonly pb.PageEvent[]): Promise<void> {
    const change = this.#database.change(({ logs }) => logs.follow(pageId, steps));
    await change.catch(note('canvas'));
  }

  /** What stands on a page that only the device has, and whether all of it was copied from there. */
  async ownPage(pageId: string) {
    const stored = await this.#read(async ({ pages, logs }) => {
      const [page] = await pages.find([pageId]);
      return page && logs.read(pageId);
    });
    if (stored?.isDamaged) this.#tell('damaged');
    else if (stored && stored.length > LONG_LOG) await this.#shorten(pageId);
    const steps: readonly pb.PageEvent[] = stored?.file.getPageEventsList() ?? [];
    return { steps, isCopied: stored?.isCopied ?? true };
  }

  async pageIds(boardId: string): Promise<readonly string[]> {
    const pages = await this.#read((tables) => pagesOf(tables, boardId));
    return pages?.map(({ pageId }) => pageId) ?? [];
  }

  /**
   * Puts steps on pages that only the device has, without a look whether they are still there: a page
   * that is being closed gets no answers any more, and must lose nothing.
   */
  addSteps(steps: readonly { readonly pageId: string; readonly step: pb.PageEvent }[]) {
    return this.change(async ({ logs }) => {
      for (const pageId of new Set(steps.map((each) => each.pageId))) {
        const added = steps.filter((each) => each.pageId === pageId).map(({ step }) => step);
        await logs.add(pageId, new pb.PageFile().setPageEventsList(added).serializeBinary());
      }
    });
  }

  /** Notes that the board was changed. What was done on pages that were deleted meanwhile goes with them. */
  noteEdited(boardId: string, pageIds: readonly string[]) {
    return this.change(async ({ boards, pages, logs }) => {
      const lastEditedAt = Date.now();
      await boards.update([boardId], (board) => ({ ...board, lastEditedAt }));
      const found = new Set((await pages.find(pageIds)).map(({ pageId }) => pageId));
      logs.delete(pageIds.filter((pageId) => !found.has(pageId)));
    });
  }

  /** A board looks like its first page. */
  async keepPicture(pageId: string, { picture, area, content }: PagePicture): Promise<void> {
    const url = await dataUrl(picture);
    const look = { thumbnailUrlV2: url, previewUrlV2: url };
    await this.change(async (tables) => {
      const [page] = await tables.pages.update([pageId], (record) => ({
        ...record,
        ...look,
        rect: area,
        contentRect: content,
      }));
      const [first] = page ? await pagesOf(tables, page.boardId) : [];
      if (first?.pageId !== pageId) return;
      await tables.boards.update([first.boardId], (board) => ({ ...board, ...look }));
    });
  }

  /** Says whether it is stored. That it cannot be is told once, until it can be again. */
  async change(work: (tables: Tables) => Promise<unknown>): Promise<boolean> {
    try {
      await this.#database.change(work, this.userId);
      this.#hasFailed = false;
    } catch (error) {
      note('canvas')(error);
      if (!this.#hasFailed) this.#tell('notStored');
      this.#hasFailed = true;
    }
    return !this.#hasFailed;
  }

  /** Much of a long log may be history: what was moved about, or has been deleted. */
  #shorten(pageId: string) {
    return this.change(async ({ logs }) => {
      const stored = await logs.read(pageId);
      const steps = new PageLog(stored?.file.getPageEventsList()).content.toSteps();
      const file = new pb.PageFile().setPageEventsList(steps).serializeBinary();
      if (stored && file.length < stored.length / 2) logs.write(pageId, file);
    });
  }

  async #read<Result>(work: (tables: Tables) => Promise<Result>): Promise<Result | undefined> {
    try {
      return await this.#database.read(work, this.userId);
    } catch (error) {
      note('canvas')(error);
      return undefined;
    }
  }
}
