/*
 * Draws the open board in the native canvas and keeps the two in step. Appearance, tool and user
 * go in as props, while `useCanvasBoard` sends host, source, permission, bleed area and page to
 * the native module through effects. The view reports back through callbacks, which store that the
 * page is ready and whether there is something to undo or redo.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import {
  actions,
  backgroundColors,
  backgroundGrids,
  canvasRestrictionUtils,
  getServerConfig,
  Rect,
  useAppDispatch,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { NativeCanvasView } from '#native/canvas/view';
import { useActiveBoard, useAuthState, useIsActiveBoardEditable, usePages } from '../accessors';
import { isLightColor } from '../kit';
import type { Brush } from './tool-row';

/**
 * A background that isn't listed here gets `kNone`.
 */
const grids = {
  [backgroundGrids.BT01]: 'kDots',
  [backgroundGrids.BT02]: 'kLines',
  [backgroundGrids.BT03]: 'kGraph',
} as const;

/** The canvas with the open board, until its screen is there. */
export function BoardCanvas({ brush }: { brush: Brush }) {
  const dispatch = useAppDispatch();
  const { activeBoard, activePageId } = useActiveBoard();
  const { userId } = useAuthState();
  const isEditable = useIsActiveBoardEditable();
  useCanvasBoard();
  const backgroundColor = activeBoard.backgroundColor || backgroundColors.BC01;
  // The marker is five times as wide as other brushes, and `66` after its colour makes it
  // translucent: `#ff0000` becomes `#ff000066`, 40 % opaque. This needs colours of the form
  // `#rrggbb`.
  return (
    <NativeCanvasView
      style={styles.canvas}
      editable={isEditable}
      canvasMode={brush.mode}
      strokeColor={brush.mode === 'kMarker' ? `${brush.color}66` : brush.color}
      strokeWidth={brush.mode === 'kMarker' ? 30 : 6}
      eraserSize={20}
      canvasBackgroundColor={backgroundColor}
      canvasBackgroundGrid={grids[activeBoard.backgroundGrid as keyof typeof grids] ?? 'kNone'}
      canvasBackgroundTheme={isLightColor(backgroundColor) ? 'kDefault' : 'kDark'}
      guestId=""
      userId={userId}
      activePageId={activePageId}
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
  // Effects run in the order they stand, so on mount the page is opened last, after host, source,
  // permission and bleed area have been set.
  useEffect(() => canvasModule.setHostUrl(getServerConfig().restBaseUrl), []);
  useEffect(() => canvasModule.setBoardSource(source || 'plim'), [source]);
  useEffect(() => {
    if (permission) canvasModule.setBoardPermission(permission);
  }, [permission]);
  useEffect(() => {
    const { type, width, height } = canvasRestrictionUtils.boardToRestriction(
      restrictedType,
      restrictedWidth,
      restrictedHeight,
    );
    canvasModule.setBleedAreaState(Boolean(restrictedType), type, width, height);
  }, [restrictedType, restrictedWidth, restrictedHeight]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new landing view counts for the next time.
  useEffect(() => {
    // A page without a landing view, or one that isn't in the list, gets an empty rectangle.
    const target = landing ?? Rect.createEmpty();
    canvasModule.setActivePageId(activePageId, boardId, 'kPush', 'kLeft', target);
  }, [activePageId, boardId]);
}

const styles = StyleSheet.create({ canvas: { flex: 1 } });
