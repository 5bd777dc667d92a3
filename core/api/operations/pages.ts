/*
 * Lists, creates, copies, removes, restores and compacts the pages of a board, and sets their
 * names and landing views. The helpers at the top do the shared work: one maps the pages of a
 * reply, the others turn references into the query fields that the service takes. Operations that
 * yield pages run the reply through `mapPage`, and the rest hand back the outcome of the request.
 */
import type { Rect } from '../../model/geometry/rect';
import { mapPage, type PageData } from '../records/page';
import type { RequestFrame } from '../request/request-frame';
import { path } from '../request/url';
import type { RequestedBoardType } from './boards/board-changes';
import type { BoardRef, PageRef, TeamRef } from './refs';

/**
 * There is one `boardId` for the whole list, so the pages of one call have to lie on the same
 * board.
 */
interface PagesRef extends BoardRef, Partial<TeamRef> {
  pageIds: readonly string[];
}

export const pageOperations = (api: RequestFrame) => {
  // `mapPage` goes to `map` directly and so also receives the index and the array. If it ever
  // gains a second parameter, this call needs an arrow function.
  const mapPages = ({ pages }: { pages: PageData[] }) => ({ pages: pages.map(mapPage) });
  const pageQuery = ({ boardId, pageId }: PageRef) => ({ board_id: boardId, page_id: pageId });
  const pagesQuery = ({ boardId, pageIds, teamId }: PagesRef) => ({
    board_id: boardId,
    page_ids: pageIds,
    team_id: teamId,
  });

  return {
    listPages: async ({
      boardId,
      boardType,
      teamId,
    }: BoardRef & Partial<TeamRef> & { boardType?: RequestedBoardType }) =>
      mapPages(
        await api.json({
          path: '/pages',
          query: { board_id: boardId, team_id: teamId, board_type: boardType },
          needs: [boardId],
        }),
      ),

    /** The page goes before the one named by `insertAtId`, else to the end. */
    createPage: async ({
      boardId,
      insertAtId,
      teamId,
    }: BoardRef & Partial<TeamRef> & { insertAtId?: string }) =>
      mapPage(
        await api.json<PageData>({
          method: 'POST',
          path: '/pages',
          query: { board_id: boardId, insert_at_id: insertAtId, team_id: teamId },
          needs: [boardId],
        }),
      ),

    // The rest pattern leaves `boardId` and `pageId` together in `page`, the form that `pageQuery`
    // takes, while `templateId` is sent under a field of its own.
    insertTemplateToBoard: async ({ templateId, ...page }: PageRef & { templateId: string }) =>
      mapPage(
        await api.json<PageData>({
          method: 'POST',
          path: '/pages/template',
          query: { ...pageQuery(page), template_id: templateId },
          needs: [page.boardId, page.pageId, templateId],
        }),
      ),

    // A PUT counts as repeatable by the rules of HTTP, but each clone adds another copy.
    // `isSafeTwice` is false for that reason: a repeat after a lost answer could leave two copies.
    clonePages: async (pages: PagesRef) =>
      mapPages(
        await api.json({
          method: 'PUT',
          path: '/pages/clone',
          isSafeTwice: false,
          query: pagesQuery(pages),
          needs: [pages.boardId, pages.pageIds],
        }),
      ),

    // The inner `pageIds` are those that `deleteEach` hands over for one request. They are spread
    // after `pages` so that they replace the full list; the other way round, each request would
    // name all the pages.
    deletePages: (pages: PagesRef) =>
      api.deleteEach(pages.pageIds, (pageIds) => ({
        path: '/pages',
        query: pagesQuery({ ...pages, pageIds }),
        needs: [pages.boardId, pageIds],
      })),

    undeletePages: async (pages: PagesRef) =>
      mapPages(
        await api.json({
          method: 'PUT',
          path: '/pages/undelete',
          query: pagesQuery(pages),
          needs: [pages.boardId, pages.pageIds],
        }),
      ),

    setPageName: ({ boardId, pageId, name }: PageRef & { name: string }) =>
      api.request({
        method: 'PUT',
        path: path`/pages/board/${boardId}/page/${pageId}/name`,
        json: true,
        body: { name },
      }),

    // The sides are copied one by one, so nothing else that the `rect` object may carry gets into
    // the body.
    setPageLandingRect: ({ boardId, pageId, rect }: PageRef & { rect: Rect }) =>
      api.request({
        method: 'PUT',
        path: path`/pages/board/${boardId}/page/${pageId}/landing-view`,
        json: true,
        body: { left: rect.left, top: rect.top, right: rect.right, bottom: rect.bottom },
      }),

    /** The service makes the pages of a file only once. */
    addPdf: async ({ fileId, teamId, ...page }: PageRef & Partial<TeamRef> & { fileId: string }) =>
      mapPages(
        await api.json({
          method: 'POST',
          path: '/pages/pdf',
          isSafeTwice: true,
          query: { file_id: fileId, ...pageQuery(page), team_id: teamId },
          needs: [fileId, page.boardId, page.pageId],
        }),
      ),

    /** Compacting a page folds its log of changes into a snapshot. */
    hintCompact: ({ addOpTime, ...page }: PageRef & { addOpTime?: number }) =>
      api.request({
        method: 'PUT',
        path: '/pages/hint-compact',
        query: { ...pageQuery(page), add_op_time: addOpTime },
        needs: [page.boardId, page.pageId],
      }),

    // Takes the page in the same form as `undoCompactPage` and differs from it only in the path.
    // Neither POST is marked as safe to send twice.
    compactPage: (page: PageRef) =>
      api.request({
        method: 'POST',
        path: '/pages/compact',
        query: pageQuery(page),
        needs: [page.boardId, page.pageId],
      }),

    undoCompactPage: (page: PageRef) =>
      api.request({
        method: 'POST',
        path: '/pages/undocompact',
        query: pageQuery(page),
        needs: [page.boardId, page.pageId],
      }),
  };
};
