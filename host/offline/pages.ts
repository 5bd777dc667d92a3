/*
 * Lists, adds, copies, changes and reorders the pages of boards in the device's tables. Operations
 * that place pages read the current list with pagesOf, work out the new one and write it with
 * fresh numbers. They end in noteChange, which brings the board's page count and look in line
 * within the same change. Pages that are given with a place, copied or taken from a template all
 * go through insert.
 */
import type { OfflineModule, PageRecord } from '#native/offline';
import type { BoardDatabase, Tables } from './board-database';
import { copyPages, fitOntoBoard, pagesOf } from './board-pages';
import { withFields } from './records';

const inOrder = (pages: readonly PageRecord[]) => pages.map((page, order) => ({ ...page, order }));

/** The board tells how many pages it has, and that it has changed. It looks like its first page. */
async function noteChange(tables: Tables, boardId: string): Promise<void> {
  // Read again after the pages were written, so the count and the first page are the new ones.
  // Callers must therefore put their changes before they call this.
  const pages = await pagesOf(tables, boardId);
  // Without a page, or without a picture on it, the empty defaults overwrite the old look of the
  // board.
  const { thumbnailUrlV2 = '', previewUrlV2 = '' } = pages[0] ?? {};
  const look = { thumbnailUrlV2, previewUrlV2 };
  const change = { ...look, pageCount: pages.length, lastEditedAt: Date.now() };
  await tables.boards.update([boardId], (board) => ({ ...board, ...change }));
}

/** Puts pages before the one that is named, or last when there is none of that name. */
async function insert(
  tables: Tables,
  boardId: string,
  added: readonly PageRecord[],
  beforeId: string,
): Promise<PageRecord[]> {
  const listed = await pagesOf(tables, boardId);
  const before = listed.findIndex(({ pageId }) => pageId === beforeId);
  const place = before < 0 ? listed.length : before;
  // All pages are numbered anew, since those behind the place move up: x before b in a,b gives a
  // 0, x 1, b 2.
  const ordered = inOrder(listed.toSpliced(place, 0, ...added));
  tables.pages.put(ordered);
  await noteChange(tables, boardId);
  // The added pages as they were stored, with their numbers, not as they were given.
  return ordered.slice(place, place + added.length);
}

export const pageOperations = (database: BoardDatabase) =>
  ({
    listPages: (boardId) => database.read((tables) => pagesOf(tables, boardId)),

    /** A source doesn't list all that the device knows of its pages, such as their frames. */
    insertPages: (_boardId, given) =>
      database.change(async ({ pages }) => {
        const known = await pages.find(given.map(({ pageId }) => pageId));
        const byId = new Map(known.map((page) => [page.pageId, page]));
        // Fields that are missing or undefined keep their stored value; a page that is not known
        // yet is stored as given.
        pages.put(given.map((page) => withFields(byId.get(page.pageId) ?? page, page)));
      }),

    insertPagesAt: (boardId, insertAtId, given) =>
      database.change((tables) => insert(tables, boardId, given, insertAtId)),

    insertTemplateToBoard: (boardId, pageId, templateId) =>
      database.change(async (tables) => {
        // Only the first page of a template is used. If it has none, nothing is copied and the
        // list stays as it is.
        const [first] = await pagesOf(tables, templateId);
        const copies = await copyPages(tables, first ? [first] : [], boardId);
        const [board] = await tables.boards.find([boardId]);
        const [template] = await tables.boards.find([templateId]);
        if (!board || !template) return insert(tables, boardId, copies, pageId);
        const fitted = copies.map((copy) => fitOntoBoard(tables, copy, template, board));
        return insert(tables, boardId, await Promise.all(fitted), pageId);
      }),

    /** The copies follow the last of their originals. */
    clonePages: (boardId, pageIds) =>
      database.change(async (tables) => {
        const listed = await pagesOf(tables, boardId);
        const isOriginal = ({ pageId }: PageRecord) => pageIds.includes(pageId);
        const copies = await copyPages(tables, listed.filter(isOriginal), boardId);
        // For a and c out of a,b,c,d the last original has index 2, so the copies go before d.
        // Behind the last page there is no next one, and they are put at the end.
        const next = listed[listed.findLastIndex(isOriginal) + 1];
        return insert(tables, boardId, copies, next?.pageId ?? '');
      }),

    updatePages: (changes) =>
      database.change(async (tables) => {
        const updated = [];
        for (const change of changes) {
          updated.push(
            ...(await tables.pages.update([change.pageId], (page) => withFields(page, change))),
          );
        }
        // The boards are taken from the records that were found, and the set has each one noted
        // once, however many of its pages changed.
        for (const boardId of new Set(updated.map(({ boardId }) => boardId))) {
          await noteChange(tables, boardId);
        }
        return updated;
      }),

    /** Without `softly`, the pages are those that the board's source no longer has. */
    deletePages: (boardId, pageIds, softly) =>
      database.change(async (tables) => {
        const { pages, logs } = tables;
        if (softly) {
          // The record keeps its number and its log stays, so clearing the flag brings the page
          // back to its place with its drawing.
          await pages.update(pageIds, (page) => ({ ...page, isPageDeleted: true }));
          await noteChange(tables, boardId);
        } else {
          pages.delete(pageIds);
          logs.delete(pageIds);
        }
      }),

    setPageOrder: (boardId, pageId, insertAtId) =>
      database.change(async (tables) => {
        const listed = await pagesOf(tables, boardId);
        // Looked up while the moved page is still in the list, but used after it was taken out. So
        // a page that moves forward lands before the named one, and a page that moves back lands
        // behind it.
        const place = listed.findIndex((page) => page.pageId === insertAtId);
        const others = listed.filter((page) => page.pageId !== pageId);
        const moved = listed.filter((page) => page.pageId === pageId);
        const end = others.length;
        tables.pages.put(inOrder(others.toSpliced(place < 0 ? end : place, 0, ...moved)));
        await noteChange(tables, boardId);
      }),
  }) satisfies Partial<OfflineModule>;
