/*
 * Lets components read the page, tool, viewport and comment parts of the store, and changes none
 * of them. Every reader here wraps its values in an object, even a single one, so callers take
 * them out by name.
 */
import { makeReader } from '#core';

export const useActivePage = makeReader(({ quill: { activePageId } }) => ({ activePageId }));
export const usePages = makeReader(({ quill: { pages } }) => ({ pages }));
export const usePageReady = makeReader(({ quill: { pageReady } }) => ({ pageReady }));
export const useCanvasMode = makeReader(({ quill: { canvasMode } }) => ({ canvasMode }));
export const useViewport = makeReader(({ quill: { viewport, zoomScale } }) => ({
  viewport,
  zoomScale,
}));

export const useComment = makeReader(({ comment }) => ({
  commentPosition: comment.commentPosition,
  commentThreads: comment.commentThreads,
  currentThreadId: comment.currentThreadId,
  updatedThread: comment.updatedThread,
  unattachedThread: comment.unattachedThread,
}));
