import { useEffect, useLayoutEffect } from 'react';
import { actions, EventBus, SidePanelPositions, useAppDispatch, usePendingViewType } from '#core';
import { canvasModule } from '#native/canvas/module';
import {
  CanvasSidePanelModes,
  PadEventNames,
  SidePanelCanvasModes,
  useCanvasMode,
  useSidePanelState,
} from '../accessors';
import { useWindowSize } from '../kit';

/** Keeps the canvas clear of the side panel, and the tools that need a panel together with it. */
export function useWindowWatcher(): void {
  const { windowWidth, windowHeight } = useWindowSize();
  const { sidePanelVisible, sidePanelPosition, sidePanelMode } = useSidePanelState();
  // While a view is chosen, the panel is there, but hidden.
  const isChoosingView = usePendingViewType() !== '';
  const panelWidth = sidePanelVisible && !isChoosingView ? __SIDE_WIDTH__ : 0;
  const isPanelRight = sidePanelPosition === SidePanelPositions.RIGHT;
  const left = isPanelRight ? 0 : panelWidth;
  const right = isPanelRight ? windowWidth - panelWidth : windowWidth;
  // Before the views of the canvas fit into it what they show.
  useLayoutEffect(
    () => void canvasModule.setUnimpededViewport(left, 0, right, windowHeight),
    [left, right, windowHeight],
  );

  const dispatch = useAppDispatch();
  const { canvasMode } = useCanvasMode();
  useEffect(() => {
    const isPanelInUse = sidePanelVisible && CanvasSidePanelModes.has(sidePanelMode);
    const needsPanel = SidePanelCanvasModes.has(canvasMode);
    if (needsPanel && !isPanelInUse) EventBus.default.emit(PadEventNames.SWITCH_TO_LAST_TOOL);
    if (!needsPanel && isPanelInUse) dispatch(actions.ui.setSidePanelVisible(false));
  }, [canvasMode, sidePanelMode, sidePanelVisible, dispatch]);
}
