/*
 * Puts the open board on the screen: the native canvas, what lies over it, and components that
 * keep it and the state in step. WhiteBoard holds the ref to the view's commands and the loaded
 * page and gives both to the camera and the file import, which need to know when a page can take
 * commands. Work that draws nothing sits in HostWork, so its updates do not render the rest again.
 */
import { memo, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  actions,
  getServerConfig,
  Log,
  makePerformer,
  useActiveBoardId,
  useActivePageId,
  useIsHomeVisible,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import {
  type CanvasViewCommands,
  type CanvasViewEvents,
  NativeCanvasView,
} from '#native/canvas/view';
import { useBoardBackgroundColor } from '../../accessors';
import { loadCreateHabits, loadTemplateTags } from '../../boards/create/create-options';
import { StorageManager } from '../../data/settings';
import { TapGuard, whileWanted } from '../../kit';
import { CommentThreadModal } from '../comments';
import { NativeBoardSync } from './board-sync';
import { useCanvasEvents, useViewEvents } from './events';
import { FileImport } from './import';
import { QuickTipsOverlay } from './loading-overlay';
import { MarkerSync, useMarkerEvents } from './markers';
import { MissingPages } from './missing-pages';
import { useShortcuts } from './shortcuts';
import { Camera, type CanvasViewRef } from './view/camera';
import { GuestList } from './view/guest-list';
import { useLoadedPage } from './view/loaded-page';
import { useViewSettings } from './view/view-settings';

/** The native canvas with the open board, and all that keeps it in step with the state. */
export function WhiteBoard() {
  const { backgroundColor } = useBoardBackgroundColor();
  const view = useRef<CanvasViewCommands>(null);
  const [loadedPage, onPageLoaded] = useLoadedPage();
  // One hook serves two places: its events go to the canvas, and its link goes to the comment
  // dialog, which is how a marker touched on the canvas reaches the dialog.
  const { events, link } = useMarkerEvents();
  return (
    <View style={[StyleSheet.absoluteFill, { backgroundColor }]}>
      <HostWork />
      <NativeBoardSync />
      <CanvasView view={view} markerEvents={events} onPageLoaded={onPageLoaded} />
      <TapGuard />
      <GuestList />
      <MarkerSync />
      <Camera view={view} loadedPage={loadedPage} />
      <MissingPages />
      <QuickTipsOverlay />
      <FileImport view={view} loadedPage={loadedPage} />
      <CommentThreadModal {...link} />
    </View>
  );
}

interface CanvasViewProps extends Pick<CanvasViewEvents, 'onPageLoaded'> {
  view: CanvasViewRef;
  markerEvents: Partial<CanvasViewEvents>;
}

/**
 * The order of the spreads matters: a marker event replaces a view event of the same name, and
 * onPageLoaded wins over both. The memo skips renders of the parent while its props stay the same.
 * The hook inside the style list runs on each render; it must stay on the left of the &&, as hooks
 * may not be called conditionally.
 */
const CanvasView = memo(({ view, markerEvents, onPageLoaded }: CanvasViewProps) => (
  <NativeCanvasView
    ref={view}
    // Beneath the home it need not paint what others draw.
    style={[StyleSheet.absoluteFill, useIsHomeVisible() && styles.hidden]}
    {...useViewSettings()}
    {...useViewEvents()}
    {...markerEvents}
    onPageLoaded={onPageLoaded}
  />
));

/**
 * Returns the function that ends both loads, which the effect below uses as its cleanup.
 */
const useStartCanvas = makePerformer((store) => {
  canvasModule.setHostUrl(getServerConfig().restBaseUrl);
  store.dispatch(actions.quill.setStrokeSize('L'));
  store.dispatch(actions.quill.setEraserSize('PAD_ERASER'));
  const ends = [loadTemplateTags, loadCreateHabits].map((load) => load(store));
  return () => {
    for (const end of ends) end();
  };
});

/** Stands apart, so that what it follows draws nothing anew. */
function HostWork(): null {
  const startCanvas = useStartCanvas();
  useEffect(startCanvas, [startCanvas]);
  useCanvasEvents();
  useShortcuts();
  useBoardNotes();
  return null;
}

function useBoardNotes(): void {
  const boardId = useActiveBoardId();
  const pageId = useActivePageId();
  useEffect(() => {
    Log.info('Board change to:', boardId, 'Page change to:', pageId);
  }, [boardId, pageId]);
  // The toggle is read asynchronously. If another board opens before the answer comes, isWanted
  // keeps the late answer from setting the guide for the wrong board.
  useEffect(
    () =>
      whileWanted((isWanted) => {
        StorageManager.getSmartGuideToggle(boardId).then(
          (isOn) => isWanted() && canvasModule.setSmartGuide(isOn),
        );
      }),
    [boardId],
  );
}

/**
 * Hiding by style keeps the native view mounted, so its ref and its content outlast a visit to the
 * home.
 */
const styles = StyleSheet.create({ hidden: { display: 'none' } });
