/*
 * Carries the viewport, drawing, undo state and selection of the canvas into the store. Handlers
 * read the state at the time of the event, so they can live long without going stale.
 */
import { actions, EventBus, pauseFollow, Rect } from '#core';
import { PadEventNames } from '../../../accessors';
import { dismissSubMenus } from './requests';
import type { ViewAnswers } from './view-answers';

const { quill, ui } = actions;

/** Where the canvas is looked at, and what its user does there. */
export const answerWork: ViewAnswers = (store) => {
  const { dispatch, getState } = store;
  return {
    onCanvasViewPortChanged({ left, top, right, bottom, zoomScale }) {
      // Two decimals are kept: 1.2345 becomes 1.23, and so does 1.2312, so a tiny change of scale
      // does not count as a new zoom.
      const zoom = Math.round(zoomScale * 100) / 100;
      const { activePageId: pageId, zoomScale: former } = getState().quill;
      // Each action wakes everything that is on the screen.
      if (zoom !== former) dispatch(quill.setZoomScale(zoom));
      const { boardId } = getState().channel.activeBoard;
      // The viewport carries its page and board, which tells it apart from one of a page shown
      // earlier.
      dispatch(quill.setViewport({ pageId, boardId, left, top, right, bottom }));
    },
    onDrawing({ drawing }) {
      dispatch(quill.setCanvasPointerDown(drawing));
      pauseFollow(store, true);
      if (getState().ui.presentationOn) dispatch(ui.setPresentationIdle(false));
      EventBus.default.emit(PadEventNames.CANVAS_IS_DRAWING, drawing);
    },
    onUndoStateChanged({ canUndo, canRedo }) {
      dispatch(ui.setCanUndo(canUndo));
      dispatch(ui.setCanRedo(canRedo));
    },
    onEmptyStateChanged({ isEmpty }) {
      dispatch(quill.setPageEmpty(isEmpty));
    },
    onUpdateSubmenuPosition({ left, top, right, bottom }) {
      dispatch(ui.updateSubmenuTargetRect(new Rect(left, top, right, bottom)));
      // A rectangle without width or height, such as left 40 and right 40, leaves the submenu no
      // target, so the page search is cleared with it.
      if (left === right || top === bottom) dismissSubMenus(store);
    },
  };
};
