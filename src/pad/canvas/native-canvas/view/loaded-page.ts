/*
 * Turns the canvas's report that a page has loaded into state. `onPageLoaded` marks canvas and
 * page as ready, prepares the neighbouring pages, hands over the frames, keeps the page's ids and
 * then loads the markers. A change of the active page clears the kept ids until the next report.
 */
import { useCallback, useEffect, useState } from 'react';
import type { LoadedPage } from '#common/canvas/loaded-page';
import { useLoadMarkers } from '#common/canvas/marker-sync';
import { actions, makePerformer, type Performing, useActivePageId } from '#core';
import { canvasModule } from '#native/canvas/module';
import { toCanvasFrame } from '../../../boards/pages/canvas-frame';
import { getPageFrames } from '../events/frames';

/** The user may turn to either of these next. */
function prepareNeighbours({ getState }: Performing, pageId: string): void {
  const { pages } = getState().quill;
  const place = pages.findIndex((page) => page.pageId === pageId);
  if (place < 0) return;
  // At either end one entry is undefined and `flatMap` drops it: for place 0 of 3 pages, only the
  // page at 1 is touched.
  const neighbours = [pages[place - 1], pages[place + 1]];
  canvasModule.touchPageFiles(neighbours.flatMap((page) => page?.pageId ?? []));
}

/**
 * Takes the active page from the store at the time of the report, so it doesn't depend on the last
 * render.
 */
const useFollowLoadedPage = makePerformer((store): LoadedPage => {
  const { channel, quill } = store.getState();
  const { activePageId: pageId } = quill;
  store.dispatch(actions.ui.setCanvasReady(true));
  store.dispatch(actions.quill.setPageReady(true));
  prepareNeighbours(store, pageId);
  const frames = getPageFrames(store.getState(), pageId);
  if (frames) canvasModule.onLoadFrames(frames.map(toCanvasFrame));
  return { boardId: channel.activeBoard.boardId, pageId };
});

/** The page on show, and what is to be called when the canvas has loaded the active one. */
export function useLoadedPage(): [LoadedPage | undefined, () => void] {
  const activePageId = useActivePageId();
  // For one render after a turn this is still the former page, as the effect clears it afterwards.
  // Whoever needs the active page must compare ids.
  const [loadedPage, setLoadedPage] = useState<LoadedPage>();
  const followLoadedPage = useFollowLoadedPage();
  const loadMarkers = useLoadMarkers();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the former page is gone then.
  useEffect(() => setLoadedPage(undefined), [activePageId]);
  const onPageLoaded = useCallback(() => {
    setLoadedPage(followLoadedPage());
    loadMarkers('sticker', 'thread');
  }, [followLoadedPage, loadMarkers]);
  return [loadedPage, onPageLoaded];
}
