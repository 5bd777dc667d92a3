import { type RefObject, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useFollowedViewport, type Viewport } from '#common/canvas/followed-viewport';
import type { LoadedPage } from '#common/canvas/loaded-page';
import { useLoadMarkers, useMarkerNews } from '#common/canvas/marker-sync';
import {
  actions,
  CanvasModes,
  Log,
  makePerformer,
  Rect,
  type ThreadAnnotation,
  useShallowEqualSelector,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import {
  type CanvasViewCommands,
  type CanvasViewEvents,
  NativeCanvasView,
} from '#native/canvas/view';
import { useBoards, useCanvasMode, usePages } from '../../accessors';
import type { Commenting } from '../use-commenting';
import { useCanvasSettings } from './canvas-settings';
import { useMarkerEvents } from './use-marker-events';

interface BoardViewProps {
  commenting: Commenting;
  /** Selected as soon as its page is there. */
  pendingThread: RefObject<ThreadAnnotation | undefined>;
}

/** The native canvas with the open board. */
export function BoardView({ commenting, pendingThread }: BoardViewProps) {
  const view = useRef<CanvasViewCommands>(null);
  const [isLaidOut, setIsLaidOut] = useState(false);
  useShownPage(isLaidOut);
  const [loadedPage, onPageLoaded] = useLoadedPage(pendingThread);
  useFollowedViewport(loadedPage, (viewport) => look(view.current, viewport));
  useMarkers();

  const isCommenting = useCanvasMode().canvasMode === CanvasModes.COMMENT;
  return (
    <NativeCanvasView
      ref={view}
      style={[StyleSheet.absoluteFill, isCommenting && styles.belowBar]}
      {...useCanvasSettings()}
      {...useMarkerEvents(commenting)}
      onLayout={() => setIsLaidOut(true)}
      onCanvasViewPortChanged={useTellViewport()}
      onPageLoaded={onPageLoaded}
    />
  );
}

function look(view: CanvasViewCommands | null, viewport: Viewport): void {
  if (PHONE__IOS__) {
    view?.setCanvasViewport(viewport);
    return;
  }
  const { left, top, right, bottom, centerX, centerY, scale } = viewport;
  canvasModule.setViewPort(left, top, right, bottom, centerX, centerY, scale);
}

/** The canvas reads the board's record when it gets the page, and so gets it again with each change. */
function useShownPage(isLaidOut: boolean): void {
  const { activeBoard } = useBoards();
  const { activePageId } = usePages();
  useEffect(() => {
    const { boardId } = activeBoard;
    // A shared board is put away while its canvas is still seen to go.
    if (!isLaidOut || !boardId) return;
    Log.info(`Canvas set active page id ${activePageId} boardId ${boardId}`);
    if (PHONE__IOS__) {
      canvasModule.setActivePageId(activePageId, boardId, 'kNone', 'kNone', new Rect(0, 0, 0, 0));
    } else canvasModule.setActivePageId(activePageId, boardId, 'kNone');
  }, [isLaidOut, activeBoard, activePageId]);
}

const useFollowLoadedPage = makePerformer(
  ({ dispatch, getState }, pendingThread: BoardViewProps['pendingThread']): LoadedPage => {
    const { channel, quill } = getState();
    if (quill.canvasMode === CanvasModes.COMMENT) canvasModule.setAnnotationViewState(true, false);
    if (pendingThread.current) canvasModule.setActiveAnnotation(pendingThread.current.id);
    pendingThread.current = undefined;
    dispatch(actions.quill.setPageReady(true));
    return { boardId: channel.activeBoard.boardId, pageId: quill.activePageId };
  },
);

/** The page that is there, and what is to be called once the canvas has loaded the active one. */
function useLoadedPage(pendingThread: BoardViewProps['pendingThread']) {
  const { activePageId } = usePages();
  const [loadedPage, setLoadedPage] = useState<LoadedPage>();
  const loadMarkers = useLoadMarkers();
  const followLoadedPage = useFollowLoadedPage();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the former page is gone then.
  useEffect(() => setLoadedPage(undefined), [activePageId]);
  const onPageLoaded = () => {
    loadMarkers('thread');
    setLoadedPage(followLoadedPage(pendingThread));
  };
  return [loadedPage, onPageLoaded] as const;
}

/** All are passed on with each new list, as the news of single threads tells only of the last change. */
function useMarkers(): void {
  const loadMarkers = useLoadMarkers();
  const { areLoaded, threads } = useShallowEqualSelector(({ ui, annotation }) => ({
    areLoaded: ui.attachmentsLoaded,
    threads: annotation.thread.annotations,
  }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: they are what is loaded.
  useEffect(() => {
    if (areLoaded) loadMarkers('thread');
  }, [areLoaded, threads, loadMarkers]);
  useMarkerNews('thread');
}

const inHundredths = (value: number) => Math.round(value * 100) / 100;

/** Lets the others on the board know what the user looks at. */
const useTellViewport = makePerformer(
  (
    { dispatch, getState },
    event: Parameters<CanvasViewEvents['onCanvasViewPortChanged']>[0],
  ): void => {
    const { channel, quill } = getState();
    const { left, top, right, bottom, zoomScale } = event;
    dispatch(actions.quill.setZoomScale(inHundredths(zoomScale)));
    const { boardId } = channel.activeBoard;
    const pageId = quill.activePageId;
    dispatch(actions.quill.setViewport({ pageId, boardId, left, top, right, bottom }));
  },
);

/** Room for the bar of comment mode. */
const BAR = 34;

const styles = StyleSheet.create({ belowBar: { marginTop: BAR } });
