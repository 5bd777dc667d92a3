/*
 * Answers what the canvas asks about pages and toasts. Each handler looks into the current state
 * and calls back into the canvas module with the same reqId, also when it finds nothing. A search
 * leaves its text and results in the store as well, and these can be cleared from here.
 */
import { actions, type Performing, searchPages } from '#core';
import { canvasModule } from '#native/canvas/module';
import { T } from '../../../i18n';
import { showToast } from '../../../kit';
import type { ViewAnswers } from './view-answers';

const NOT_FOUND = 'Page not found.';

/** By the numbers that the canvas has for them. */
const toasts = {
  0: 'canvas-invalid-link',
  2: 'canvas-copied',
  3: 'canvas-import-image-fail-unknown',
  4: 'canvas-import-image-fail-codec',
  5: 'canvas-import-image-fail-file-size',
  6: 'canvas-import-image-fail-file-size-gif',
  7: 'canvas-import-image-fail-dim-gif',
  8: 'canvas-import-image-fail-mixed',
  9: 'canvas-upload-image-failed',
} as const;

/**
 * Narrows a number from the canvas to the keys of the table; 1, for instance, has no entry.
 */
const isToast = (type: number): type is keyof typeof toasts => Object.hasOwn(toasts, type);

export function dismissSubMenus({ dispatch }: Performing): void {
  dispatch(actions.quill.setPageSearchText(''));
  dispatch(actions.quill.setSearchedPages(null));
}

/** The canvas waits for an answer to each of these, which carries the `reqId` of the request. */
export const answerRequests: ViewAnswers = ({ dispatch, getState }) => ({
  onRequestPageId({ reqId, pageNumber }) {
    // Page numbers start at 1 and the list at 0: number 3 reads index 2, while 0 or a number past
    // the end finds nothing and gets the error.
    const page = getState().quill.pages[pageNumber - 1];
    if (page) canvasModule.onPageId(reqId, pageNumber, page.pageId);
    else canvasModule.onPageIdErr(reqId, pageNumber, NOT_FOUND);
  },
  onRequestPageNumber({ reqId, pageId }) {
    const place = getState().quill.pages.findIndex((page) => page.pageId === pageId);
    if (place >= 0) canvasModule.onPageNumber(reqId, pageId, String(place + 1));
    else canvasModule.onPageNumberErr(reqId, pageId, NOT_FOUND);
  },
  onRequestSearchPages({ reqId, keywords }) {
    const found = searchPages(getState().quill.pages, keywords);
    // A search without a result is null in the store but an empty list for the canvas.
    dispatch(actions.quill.setSearchedPages(found ?? null));
    dispatch(actions.quill.setPageSearchText(keywords));
    const answer = (found ?? []).map(({ pageId, originIndex, name }) => ({
      pageId,
      pageNumber: String(originIndex + 1),
      pageTitle: name || '',
    }));
    canvasModule.onSearchPages(reqId, answer);
  },
  onRequestToast({ reqId, type }) {
    if (isToast(type)) showToast(T(toasts[type]));
    // Sent even if the type has no toast, because the canvas waits for it.
    canvasModule.onToast(reqId, type, true);
  },
});
