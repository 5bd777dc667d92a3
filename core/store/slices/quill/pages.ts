/*
 * Keeps the list of pages, which of them is active and how far loading has come. Cases that bring
 * in pages also pass them to withOverviews, so that each gets its entry of frames. The active page
 * is chosen again whenever the list is replaced or shortened. Changes to a single page go through
 * changePage, which leaves the state alone for an unknown page.
 */
import { AsyncStates } from '../../../model/async-states';
import type { PageInfo } from '../../../model/boards/page-info';
import { removeItems, updateItems } from '../../lists';
import { change, type SliceCases } from '../../slice';
import { withOverviews } from './frames';
import type { QuillState } from './state';

const isListed = (pages: PageInfo[], id: string) => pages.some(({ pageId }) => pageId === id);

function changePage(state: QuillState, id: string, fields: Partial<PageInfo>): QuillState {
  return change(state, {
    pages: updateItems(state.pages, (page) => (page.pageId === id ? change(page, fields) : page)),
  });
}

/** After the active page is deleted, the nearest one before it is shown, else the first. */
function pageAfterDeletion({ pages, activePageId }: QuillState, left: PageInfo[]): string {
  if (left.length === 0) return '';
  const place = pages.findIndex(({ pageId }) => pageId === activePageId);
  // An active page that is still listed stays, and so does an identifier that was not in the list
  // before.
  if (place < 0 || isListed(left, activePageId)) return activePageId;
  // With p3 active and p2 and p3 deleted, p1 is the last one left before it. The search compares
  // objects, so left must hold the same page objects as pages.
  const before = pages.slice(0, place).findLast((page) => left.includes(page));
  return (before ?? left[0])?.pageId ?? '';
}

export const pageCases: SliceCases<QuillState> = {
  SET_PAGES: (state, { pages, landingPageId = '' }) => {
    // The page already active goes before the landing page; if neither is listed, the first page
    // is taken below.
    const wanted = [state.activePageId, landingPageId].find((pageId) => isListed(pages, pageId));
    return change(state, {
      pages,
      pagesState: AsyncStates.DONE,
      activePageId: wanted ?? pages[0]?.pageId ?? '',
      frames: withOverviews(state.frames, pages),
      // A board begins without pages.
      ownWork: pages.length > 0 ? state.ownWork : 0,
    });
  },
  // While pages are held, loading again does not put the state back to pending.
  SAGA_LOAD_PAGES: (state) =>
    state.pages.length > 0 ? state : change(state, { pagesState: AsyncStates.PENDING }),
  ADD_PAGES: (state, { pages: given, insertAtId }) => {
    const added = given.filter(({ pageId }) => !isListed(state.pages, pageId));
    if (added.length === 0) return state;
    // The new pages go in front of this page: n with p3 gives p1,p2,n,p3,p4. If it is not found
    // they go to the end.
    const place = state.pages.findIndex(({ pageId }) => pageId === insertAtId);
    const pages = [...state.pages];
    pages.splice(place < 0 ? pages.length : place, 0, ...added);
    return change(state, { pages, frames: withOverviews(state.frames, added) });
  },
  // The frames of deleted pages are kept, and ADD_PAGES finds them if the page comes back.
  DELETE_PAGES: (state, { pageIds }) => {
    const pages = removeItems(state.pages, ({ pageId }) => pageIds.includes(pageId));
    if (pages === state.pages) return state;
    return change(state, { pages, activePageId: pageAfterDeletion(state, pages) });
  },
  SET_QUILL_IDLE: (state) =>
    change(state, { pages: [], pagesState: AsyncStates.IDLE, activePageId: '' }),
  // The active frame is cleared because it belonged to the page being left.
  SET_ACTIVE_PAGE_ID: (state, { pageId }) =>
    pageId !== state.activePageId && isListed(state.pages, pageId)
      ? change(state, { activePageId: pageId, activeFrameId: '' })
      : state,
  // The list is sorted as a copy, since sort works in place.
  UPDATE_PAGE_ORDER: (state, { pageId, order }) => {
    const next = changePage(state, pageId, { order });
    return next === state
      ? state
      : change(next, { pages: [...next.pages].sort((a, b) => a.order - b.order) });
  },

  // The list and previewUpdatedPage receive the same new object.
  UPDATE_PAGE_PREVIEW: (state, { pageId, previewUrlV2, thumbnailUrlV2 }) => {
    const page = state.pages.find((listed) => listed.pageId === pageId);
    if (!page) return state;
    // The file behind an address may be a new one, so this always counts as a change.
    const previewUpdatedPage = { ...page, previewUrlV2, thumbnailUrlV2 };
    return change(state, {
      pages: updateItems(state.pages, (listed) => (listed === page ? previewUpdatedPage : listed)),
      previewUpdatedPage,
    });
  },
  SET_PAGE_NAME: (state, { pageId, name }) => changePage(state, pageId, { name }),
  // Rects are compared by value, so a new Rect with equal numbers keeps the state.
  SET_PAGE_LANDING_RECT: (state, { pageId, rect }) => {
    const page = state.pages.find((listed) => listed.pageId === pageId);
    return page && rect.equal(page.landingRect)
      ? state
      : changePage(state, pageId, { landingRect: rect });
  },
  SET_PAGE_RECT_AND_CONTENT_RECT: (state, { pageId, rect, contentRect }) => {
    const page = state.pages.find((listed) => listed.pageId === pageId);
    return page && rect.equal(page.rect) && contentRect.equal(page.contentRect)
      ? state
      : changePage(state, pageId, { rect, contentRect });
  },
  SET_PAGE_EMPTY_STATE: (state, { pageEmpty }) => change(state, { pageEmpty }),
  // Counts each time the page is reported as not ready, which is how turning to a page adds to
  // ownWork.
  SET_PAGE_READY: (state, { pageReady }) =>
    change(state, { pageReady, ownWork: state.ownWork + (pageReady ? 0 : 1) }),
  SET_PAGE_SEARCH_TEXT: (state, { text }) => change(state, { pageSearchText: text }),
  SET_SEARCHED_PAGES: (state, { pages }) => change(state, { searchedPages: pages }),
};
