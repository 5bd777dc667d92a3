import { useEffect, useRef } from 'react';
import { CanvasModes, makePerformer } from '#core';
import { PadEventNames, updateCanvasMode, useCanvasMode } from '../../../accessors';
import { useBusEvent } from '../../../kit';
import { LaserCanvasModes, NormalToolItems } from '../constants';
import { useBrushes, useBrushSetters, useNormalToolSetters } from '../state';
import { type Tool, toolOf, withTool } from './tool-history';

const useTakeMode = makePerformer((store, mode: Tool['mode']) => {
  // Sections come up on the canvas alone, and can't be taken from here.
  if (mode !== 'section') updateCanvasMode(store, mode);
});

const useIsPresenting = makePerformer(({ getState }) => getState().ui.presentationOn);

/** What was in the hand last and before, and a way back to it. */
export function useToolHistory() {
  const { canvasMode } = useCanvasMode();
  const { brushes, selectedBrush } = useBrushes();
  const { applyPaintToolById } = useBrushSetters();
  const { applyNormalToolByType } = useNormalToolSetters();
  const takeMode = useTakeMode();
  const isPresenting = useIsPresenting();
  const tool = toolOf(canvasMode, selectedBrush.id);
  const history = useRef({ current: tool, previous: tool });

  useEffect(() => {
    history.current = withTool(history.current, toolOf(canvasMode, selectedBrush.id));
  }, [canvasMode, selectedBrush.id]);

  const restore = ({ mode, selectBrushId }: Tool, isWhilePresenting = isPresenting()) => {
    if (selectBrushId !== null) {
      // It may have been deleted meanwhile, also on another tablet.
      const brush = brushes.find(({ id }) => id === selectBrushId) ?? selectedBrush;
      applyPaintToolById(brush.id);
    } else if (isWhilePresenting && mode !== CanvasModes.LASER) return;
    // Brushes have coloured the stroke since.
    else if (LaserCanvasModes.has(mode)) applyNormalToolByType(NormalToolItems.LASER);
    else takeMode(mode);
  };
  useBusEvent(PadEventNames.SWITCH_TO_LAST_TOOL, () => restore(history.current.current));
  return { history, restore };
}
