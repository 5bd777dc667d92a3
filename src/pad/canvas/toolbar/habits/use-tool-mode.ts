import { useState } from 'react';
import { CanvasModes } from '#core';
import {
  SidePanelCanvasModes,
  useCanvasMode,
  usePresentationState,
  useUpdateCanvasMode,
} from '../../../accessors';
import {
  BrushAdditionCanvasModes,
  BrushCanvasModes,
  LaserCanvasModes,
  ToolModes,
} from '../constants';
import { useBrushes, useBrushSetters, useLayoutInfoSetters } from '../state';

/** The panel of the tool in the hand. Some tools are in both, and change nothing. */
export function useToolMode(): ToolModes {
  const { canvasMode } = useCanvasMode();
  const { presentationOn } = usePresentationState();
  const [toolMode, setToolMode] = useState<ToolModes>(ToolModes.NORMAL);
  // Whoever presents has the laser beside the brushes, and nothing else.
  const isPointing = presentationOn && LaserCanvasModes.has(canvasMode);
  const isInBoth =
    canvasMode === CanvasModes.NONE ||
    SidePanelCanvasModes.has(canvasMode) ||
    BrushAdditionCanvasModes.has(canvasMode);
  if (isInBoth && !isPointing) return toolMode;
  const isPainting = isPointing || BrushCanvasModes.has(canvasMode);
  const own = isPainting ? ToolModes.PAINT : ToolModes.NORMAL;
  if (own !== toolMode) setToolMode(own);
  return own;
}

/** The callback opens a panel by taking its first tool. */
export function useOpenPanel(): (mode: ToolModes) => void {
  const { selectedBrush } = useBrushes();
  const { applyPaintToolById } = useBrushSetters();
  const { closeAll } = useLayoutInfoSetters();
  const updateCanvasMode = useUpdateCanvasMode();
  return (mode) => {
    closeAll();
    if (mode === ToolModes.PAINT) applyPaintToolById(selectedBrush.id);
    else updateCanvasMode(CanvasModes.POINTER_SELECT);
  };
}
