/*
 * Passes changes of the open board on to the native canvas, through hooks that each compare the
 * state with what they saw before. Page previews and frames go out as they change. Pictures of
 * frames are asked for again when the background changes or when a page that is not on show gets a
 * new preview. What was already handled is remembered in refs, so that updating it causes no
 * further render.
 */
import { useEffect, useRef } from 'react';
import {
  actions,
  isKeptBy,
  makePerformer,
  makeReader,
  type PageInfo,
  SidePanelModes,
  useActiveBoardId,
  useActivePageId,
  useAppDispatch,
  useLayers,
  useLoadBoardFrames,
  usePresentationOn,
  useShallowEqualSelector,
  useUpdatedFrames,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { usePages, whenAtRest } from '../accessors';
import { toCanvasFrame } from '../boards/pages/canvas-frame';

function showPreview({ pageId, previewUrlV2, rect, contentRect, landingRect }: PageInfo): void {
  canvasModule.onSetPagePreview(pageId, previewUrlV2, rect, contentRect, landingRect);
}

/** Tells the canvas what the state knows of the open board, its pages, frames and layers. */
export function useCanvasReadyWatcher(): void {
  // Effects of one component run in the order of their hooks, so the canvas is marked as not ready
  // before the other hooks tell it anything.
  useBoardReset();
  useLayerGuard();
  usePagePreviews();
  const isPresenting = usePresentationOn();
  useEffect(() => void canvasModule.onPresentationState(isPresenting), [isPresenting]);
  useFrames();
  useRepaintedFrames();
  useFramesElsewhere();
}

function useBoardReset(): void {
  const dispatch = useAppDispatch();
  const boardId = useActiveBoardId();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each board is loaded anew.
  useEffect(() => {
    dispatch(actions.ui.setCanvasReady(false));
  }, [boardId, dispatch]);
}

/** Where nothing may be drawn, what was begun on the canvas ends, but nobody is stopped in the middle of a word. */
function useLayerGuard(): void {
  // Without an active layer both values below are undefined, which counts as closed.
  const layer = useLayers()
    .find((info) => info.getIsActive())
    ?.getLayer();
  const layerId = layer?.getId();
  const isOpen = layer?.getIsVisible() && !layer.getIsLocked();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each layer counts anew.
  useEffect(() => {
    if (isOpen) return;
    // The cleanup that whenAtRest returns goes back to React, so a layer that opens again, or
    // another that becomes active, cancels the waiting call.
    return whenAtRest(() => canvasModule.onExternalUIAction('side-panel', 'click'));
  }, [layerId, isOpen]);
}

function usePagePreviews(): void {
  const { pages } = usePages();
  const updatedPage = useShallowEqualSelector(({ quill }) => quill.previewUpdatedPage);
  const shown = useRef<ReadonlySet<string>>(new Set());
  // Sends just the pages that were not in the former list. A changed preview of a known page comes
  // through updatedPage below.
  useEffect(() => {
    for (const page of pages) {
      if (!shown.current.has(page.pageId)) showPreview(page);
    }
    // Rebuilt rather than added to, so a page that is removed and later comes back is shown again.
    shown.current = new Set(pages.map(({ pageId }) => pageId));
  }, [pages]);
  useEffect(() => {
    if (updatedPage) showPreview(updatedPage);
  }, [updatedPage]);
}

/**
 * Yields no id for a source that does not keep frames, and useFrames then loads nothing.
 */
const useBoardWithFrames = makeReader(({ channel: { activeBoard } }) =>
  isKeptBy(activeBoard.source, 'frames') ? activeBoard.boardId : '',
);

function useFrames(): void {
  const boardId = useBoardWithFrames();
  const activePageId = useActivePageId();
  const updatedFrames = useUpdatedFrames();
  const loadBoardFrames = useLoadBoardFrames();

  // Two ways lead to the canvas: this effect asks for the pictures of a board's stored frames, the
  // next one follows the frames as they change.
  useEffect(() => {
    if (!boardId) return;
    loadBoardFrames((answer) => {
      // A failed answer ends here, before its data is read.
      if (answer.errMsg === 'failed') return;
      for (const { pageId, frames } of answer.data) {
        canvasModule.onRequestFramesThumbnail(pageId, frames.map(toCanvasFrame));
      }
    });
  }, [boardId, loadBoardFrames]);

  // The active page is a dependency, so turning to another page hands that page's frames to the
  // canvas even when no frame has changed.
  useEffect(() => {
    for (const { pageId, frames } of updatedFrames ?? []) {
      if (pageId === activePageId) {
        // The overview is left out of the frames that the canvas gets for the page on show, but
        // its picture is still asked for below.
        const own = frames.filter((frame) => !frame.isOverview());
        canvasModule.onUpdateFrames(own.map(toCanvasFrame));
      }
      canvasModule.onRequestFramesThumbnail(pageId, frames.map(toCanvasFrame));
    }
  }, [updatedFrames, activePageId]);
}

const useBackground = makeReader(({ channel }) => {
  const { boardId, backgroundColor, backgroundGrid } = channel.activeBoard;
  return { boardId, backgroundColor, backgroundGrid };
});

/** Milliseconds. Whoever chooses a background tries several. */
const PAUSE = 500;

/** Of these pages, or of all. */
const useRepaintFrames = makePerformer(({ getState }, pageIds?: ReadonlySet<string>) => {
  // Frames are read from the state when the repaint runs, not when it was planned, so a delayed
  // repaint uses the newest ones.
  for (const { pageId, frames } of getState().quill.frames) {
    if (pageIds && !pageIds.has(pageId)) continue;
    // A frame without a thumbnail has no picture that could be out of date.
    const painted = frames.filter(({ thumbnail }) => thumbnail);
    if (painted.length > 0) {
      canvasModule.onRequestFramesThumbnail(pageId, painted.map(toCanvasFrame));
    }
  }
});

/** The pictures of frames show what lies behind the page, too. */
function useRepaintedFrames(): void {
  const { boardId, backgroundColor, backgroundGrid } = useBackground();
  const repaint = useRepaintFrames();
  const paintedId = useRef('');
  // biome-ignore lint/correctness/useExhaustiveDependencies: each background counts anew.
  useEffect(() => {
    // The first run for a board only records its id. With board b opened in white, nothing is
    // repainted; a change to yellow while b stays open starts the timer.
    const isOpening = paintedId.current !== boardId;
    paintedId.current = boardId;
    if (isOpening) return;
    const timer = setTimeout(() => repaint(), PAUSE);
    // Each further change within the pause starts it anew, and leaving the board drops the
    // repaint: colours chosen at 0 and 300 ms give one repaint at 800 ms.
    return () => clearTimeout(timer);
  }, [boardId, backgroundColor, backgroundGrid, repaint]);
}

const useAreFramesListed = makeReader(
  ({ ui }) => ui.sidePanelVisible && ui.sidePanelMode === SidePanelModes.PRESENTATION,
);

/** The canvas follows only the page on show. What others do elsewhere is painted for those who look at it. */
function useFramesElsewhere(): void {
  const { pages } = usePages();
  const activePageId = useActivePageId();
  const areListed = useAreFramesListed();
  const repaint = useRepaintFrames();
  // The preview address last seen for each page. A new address is the sign that somebody has drawn
  // there.
  const looks = useRef<ReadonlyMap<string, string>>(new Map());
  const outdated = useRef(new Set<string>());
  useEffect(() => {
    for (const { pageId, previewUrlV2 } of pages) {
      // A page seen for the first time is compared with itself, and so does not count as changed.
      const former = looks.current.get(pageId) ?? previewUrlV2;
      if (former !== previewUrlV2 && pageId !== activePageId) outdated.current.add(pageId);
    }
    looks.current = new Map(pages.map(({ pageId, previewUrlV2 }) => [pageId, previewUrlV2]));
    // While the frames are not listed, outdated pages gather in the set. Opening the list runs
    // this effect again and paints them together.
    if (!areListed || outdated.current.size === 0) return;
    repaint(outdated.current);
    // Emptied after the request, or each later change of the pages would paint the same ones
    // again.
    outdated.current = new Set();
  }, [pages, activePageId, areListed, repaint]);
}
