/*
 * Shows the native canvas over the whole of its parent and joins it to the store in both
 * directions. A hook pushes the host URL, source, permission, bleed area and active page to the
 * canvas module from effects, while callbacks of the view dispatch page readiness and undo state
 * back. Effects run in the order they are declared, so on the first mount the page goes out after
 * the settings of its board.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { actions, canvasRestrictionUtils, getServerConfig, Rect, useAppDispatch } from '#core';
import { canvasModule } from '#native/canvas/module';
import { NativeCanvasView } from '#native/canvas/view';
import { useActiveBoard, usePages } from '../../accessors';
import { useViewSettings } from './view-settings';

/** The native canvas with the open board, and what keeps both in step with the state. */
export function WhiteBoard() {
  const dispatch = useAppDispatch();
  const settings = useViewSettings();
  useCanvasBoard();
  useEffect(() => {
    dispatch(actions.quill.setStrokeSize('L'));
    dispatch(actions.quill.setEraserSize('PAD_ERASER'));
  }, [dispatch]);
  return (
    <NativeCanvasView
      {...settings}
      style={StyleSheet.absoluteFill}
      onPageLoaded={() => dispatch(actions.quill.setPageReady(true))}
      onUndoStateChanged={({ canUndo, canRedo }) => {
        dispatch(actions.ui.setCanUndo(canUndo));
        dispatch(actions.ui.setCanRedo(canRedo));
      }}
    />
  );
}

/** Tells the canvas what to show. */
function useCanvasBoard(): void {
  const { activeBoard, activePageId, permission } = useActiveBoard();
  const { boardId, source, restrictedType, restrictedWidth, restrictedHeight } = activeBoard;
  const { pages } = usePages();
  const landing = pages.find(({ pageId }) => pageId === activePageId)?.landingRect;
  useEffect(() => canvasModule.setHostUrl(getServerConfig().restBaseUrl), []);
  useEffect(() => canvasModule.setBoardSource(source || 'plim'), [source]);
  useEffect(() => {
    // Without a permission nothing is sent, so the canvas is left with whatever it was told last.
    if (permission) canvasModule.setBoardPermission(permission);
  }, [permission]);
  useEffect(() => {
    const { type, width, height } = canvasRestrictionUtils.boardToRestriction(
      restrictedType,
      restrictedWidth,
      restrictedHeight,
    );
    // Boards without a restriction are sent too, with false, so that the area of the board before
    // does not linger.
    canvasModule.setBleedAreaState(Boolean(restrictedType), type, width, height);
  }, [restrictedType, restrictedWidth, restrictedHeight]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new landing view counts for the next time.
  useEffect(() => {
    // A page that is not listed or has no landing view goes out with an empty rectangle.
    const target = landing ?? Rect.createEmpty();
    canvasModule.setActivePageId(activePageId, boardId, 'kPush', 'kLeft', target);
  }, [activePageId, boardId]);
}
