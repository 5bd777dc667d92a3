import type { PageInfo } from '../../../model/boards/page-info';
import type { Rect } from '../../../model/geometry/rect';
import { action } from '../action';
import type { ActionCallback } from '../callback';

export const pages = {
  setQuillIdle: () => action('SET_QUILL_IDLE'),
  setActivePageId: (pageId: string) => action('SET_ACTIVE_PAGE_ID', { pageId }),
  /** The landing page opens when the active page is not among the new ones. */
  setPages: (pages: PageInfo[], landingPageId?: string) =>
    action('SET_PAGES', { pages, landingPageId }),
  /** Puts the pages before the one named, or at the end. */
  addPages: (pages: PageInfo[], insertAtId?: string) => action('ADD_PAGES', { pages, insertAtId }),
  updatePageOrder: (pageId: string, order: number) =>
    action('UPDATE_PAGE_ORDER', { pageId, order }),
  deletePages: (pageIds: string[]) => action('DELETE_PAGES', { pageIds }),
  updatePagePreview: (pageId: string, previewUrlV2: string, thumbnailUrlV2: string) =>
    action('UPDATE_PAGE_PREVIEW', { pageId, previewUrlV2, thumbnailUrlV2 }),
  setPageName: (pageId: string, name: string) => action('SET_PAGE_NAME', { pageId, name }),
  setPageLandingRect: (pageId: string, rect: Rect) =>
    action('SET_PAGE_LANDING_RECT', { pageId, rect }),
  setPageRectAndContentRect: (pageId: string, rect: Rect, contentRect: Rect) =>
    action('SET_PAGE_RECT_AND_CONTENT_RECT', { pageId, rect, contentRect }),
  setPageEmpty: (pageEmpty: boolean) => action('SET_PAGE_EMPTY_STATE', { pageEmpty }),
  /** The canvas has loaded the active page; false when the user turns to another one. */
  setPageReady: (pageReady: boolean) => action('SET_PAGE_READY', { pageReady }),
  setPageSearchText: (text: string) => action('SET_PAGE_SEARCH_TEXT', { text }),
  /** Null ends the search. */
  setSearchedPages: (pages: PageInfo[] | null) => action('SET_SEARCHED_PAGES', { pages }),

  sagaCreatePage: (
    boardId: string,
    insertAtId: string,
    activateNewPage = true,
    callback?: ActionCallback,
  ) => action('SAGA_CREATE_PAGE', { boardId, insertAtId, activateNewPage, callback }),
  sagaClonePages: (boardId: string, pageIds: string[], callback?: ActionCallback) =>
    action('SAGA_CLONE_PAGES', { boardId, pageIds, callback }),
  sagaDeletePages: (boardId: string, pageIds: string[], callback?: ActionCallback) =>
    action('SAGA_DELETE_PAGES', { boardId, pageIds, callback }),
  sagaUndeletePages: (boardId: string, pageIds: string[], callback?: ActionCallback) =>
    action('SAGA_UNDELETE_PAGES', { boardId, pageIds, callback }),
  sagaSetPageName: (boardId: string, pageId: string, name: string, callback?: ActionCallback) =>
    action('SAGA_SET_PAGE_NAME', { boardId, pageId, name, callback }),
  /** A rectangle without extent takes the landing view away. */
  sagaSetPageLandingRect: (
    boardId: string,
    pageId: string,
    rect: Rect,
    callback?: ActionCallback,
  ) => action('SAGA_SET_PAGE_LANDING_RECT', { boardId, pageId, rect, callback }),
};
