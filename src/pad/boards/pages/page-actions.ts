/*
 * Creates, copies, deletes, names, orders and opens the pages of the open board, and sets where a
 * page is first looked at. Most changes go out through `askFor`, which is given the texts for the
 * user. The order of pages takes another way, by the device or the socket, and is put into the
 * store here. Actions that lead the user to a page or change which pages there are pause the
 * following of others.
 */
import { useCallback } from 'react';
import { askFor } from '#common/ask-for';
import {
  type ActionCallback,
  actions,
  Constants,
  EventBus,
  guestSocketHandler,
  isOfflineBoard,
  Log,
  makePerformer,
  makeReader,
  memoizeLast,
  type PageInfo,
  type Performing,
  pauseFollow,
  Rect,
  Sources,
  turnToPage,
} from '#core';
import { offlineModule } from '#native/offline';
import { canBeCopied } from '../../accessors';
import { T } from '../../i18n';
import { showToast, useOneAtATime } from '../../kit';

const { quill } = actions;

const openBoardId = ({ getState }: Performing) => getState().channel.activeBoard.boardId;

export interface NewPage {
  /** The page before which the new one goes; the empty text appends it. */
  insertAtId?: string;
  /**
   * True when left out.
   */
  activateNewPage?: boolean;
  /** Tells the user of success, unless one is given that does. */
  callback?: ActionCallback;
}

const tellOfNewPage: ActionCallback = ({ errMsg }) => {
  if (errMsg === 'success') showToast(T('toast-page-created'));
};

/** Tells the user when the open board takes no further page. */
export function hasRoomForPage({ getState }: Performing): boolean {
  // A board without a count is taken to have no pages. One that has exactly the maximum is
  // refused.
  const { pageCount = 0 } = getState().channel.activeBoard;
  const hasRoom = pageCount < Constants.MAX_PAGES_PER_BOARD;
  if (!hasRoom) showToast(T('toast-create-page-exceed'));
  return hasRoom;
}

const useCreatePage = makePerformer((store, page: NewPage): Promise<void> | undefined => {
  const { insertAtId = '', activateNewPage = true, callback = tellOfNewPage } = page;
  // Checked before following is paused, so a refusal leaves that as it was.
  if (!hasRoomForPage(store)) return undefined;
  pauseFollow(store, true);
  return new Promise((resolve) => {
    const create = quill.sagaCreatePage(openBoardId(store), insertAtId, activateNewPage);
    askFor(store, create, { failed: T('toast-page-created-failed') }, (result) => {
      // Resolves on failure too, and before the callback: `start` waits for this promise, and an
      // error thrown by the callback must not hold up the next page.
      resolve();
      callback(result);
    });
  });
});

/** The callback makes one page at a time: further taps meanwhile are impatience. */
export function useOnCreateNewPage(): (page?: NewPage) => void {
  const createPage = useCreatePage();
  const [start] = useOneAtATime();
  return useCallback((page = {}) => void start(() => createPage(page)), [createPage, start]);
}

/** The service copies what it has: pictures may take their time to get there. */
export async function clonePages(store: Performing, pageIds: string[]): Promise<void> {
  if (pageIds.length === 0) return;
  pauseFollow(store, true);
  // Read before the wait below, during which the user may open another board; the copy is still
  // meant for this one.
  const boardId = openBoardId(store);
  if (!(await canBeCopied(boardId, () => showToast(T('toast-duplicating'))))) {
    showToast(T('toast-page-duplicated-failed'));
    return;
  }
  askFor(store, quill.sagaClonePages(boardId, pageIds), {
    done: T('toast-page-duplicated'),
    // A full board is told apart by the data of the answer; other failures share the general text.
    failed: ({ data }) =>
      T(data === 'limit' ? 'toast-page-duplicate-limit' : 'toast-page-duplicated-failed'),
  });
}

export function deletePages(store: Performing, pageIds: string[]): void {
  // `deleteFrames` calls this with an empty list when no overview is among its frames, so that
  // must stay without effect. The count also chooses between the texts for one page and for
  // several.
  const count = pageIds.length;
  if (count === 0) return;
  pauseFollow(store, true);
  askFor(store, quill.sagaDeletePages(openBoardId(store), pageIds), {
    done: T(count === 1 ? 'toast-page-deleted' : 'toast-pages-deleted', { count }),
    failed: T('toast-page-deleted-failed'),
  });
}

/** The page takes the place that the other one has now; without the other it goes to the end. */
function moveTo(pages: PageInfo[], pageId: string, targetId: string): PageInfo[] {
  const moved = pages.find((page) => page.pageId === pageId);
  if (!moved) return pages;
  // The place is looked up in the full list, before the page is taken out. Moving A to C in A, B,
  // C gives place 2 and so B, C, A; looked up afterwards it would be 1 and give B, A, C. Moving C
  // to A gives C, A, B.
  const place = pages.findIndex((page) => page.pageId === targetId);
  const others = pages.filter((page) => page !== moved);
  // `toSpliced` returns a new array, which leaves the one held by the store unchanged.
  return others.toSpliced(place < 0 ? others.length : place, 0, moved);
}

function setPageOrder(store: Performing, pageId: string, targetId: string): void {
  const boardId = openBoardId(store);
  // An offline board is kept by the device, which answers with a promise, and those who listen for
  // board updates are told once it has succeeded. For other boards the socket is given the order.
  if (isOfflineBoard(boardId)) {
    const { source = Sources.LOCAL } = store.getState().channel.activeBoard;
    offlineModule.setPageOrder(boardId, pageId, targetId).then(
      () => EventBus.default.emit('notify_board_update', { boardId, source }),
      (error) => {
        showToast(T('toast-move-failed'));
        Log.error('The order of pages could not be kept:', error);
      },
    );
  } else {
    guestSocketHandler.setPageOrder(pageId, targetId);
  }
  // Runs without waiting for either way, so the user sees the new order at once.
  store.dispatch(quill.setPages(moveTo(store.getState().quill.pages, pageId, targetId), ''));
}

export function openPage(store: Performing, pageId: string): void {
  // Returning here also leaves following alone when the page is open already; `showFrame`
  // therefore pauses it by itself.
  const { activePageId, pages } = store.getState().quill;
  // A page that somebody else has just deleted would never be ready.
  if (pageId === activePageId || !pages.some((page) => page.pageId === pageId)) return;
  pauseFollow(store, true);
  turnToPage(store, pageId);
}

export const useClonePages = makePerformer(clonePages);
export const useDeletePages = makePerformer(deletePages);
export const useNamePage = makePerformer((store, pageId: string, name: string) => {
  askFor(store, quill.sagaSetPageName(openBoardId(store), pageId, name), {
    failed: T('toast-page-renamed-failed'),
  });
});
export const useSetPageOrder = makePerformer(setPageOrder);
export const useSetBoardActivePage = makePerformer(openPage);

/**
 * The set is kept for as long as the array of pages is the same, so that readers aren't given a
 * new one on unrelated changes of the state.
 */
const idsOf = memoizeLast((pages: PageInfo[]) => new Set(pages.map(({ pageId }) => pageId)));
export const usePageIds = makeReader((state) => idsOf(state.quill.pages));

/** Where the page opens for those who come to it. */
export function setPageLandingRect(
  store: Performing,
  pageId: string,
  rect: Rect,
  callback?: ActionCallback,
): void {
  const set = quill.sagaSetPageLandingRect(openBoardId(store), pageId, rect);
  askFor(store, set, { failed: T('toast-landing-view-failed') }, callback);
}
export const useSetPageLandingRect = makePerformer(setPageLandingRect);
/**
 * Removal has no request of its own: a rectangle of zeros goes the same way as a chosen one, with
 * the same text on failure.
 */
export const useRemovePageLandingView = makePerformer(
  (store, pageId: string, callback?: ActionCallback) =>
    setPageLandingRect(store, pageId, new Rect(0, 0, 0, 0), callback),
);
