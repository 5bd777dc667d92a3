/*
 * Answers the native double tap event with one of three actions, picked by the type that the event
 * carries. Going back relies on the tool history and its restore function, which the caller passes
 * in. The listener stays the same, and a ref gives it the answers of the latest render.
 */
import { useEffect, useRef } from 'react';
import { CanvasModes, useCleanMode, useIsHomeVisible } from '#core';
import { canvasEvents } from '#native/canvas/events';
import type { PencilDoubleTap } from '#native/canvas/module';
import { useCanvasMode } from '../../../accessors';
import { TipTypes, useTips } from '../../../tours';
import { PaintToolTypes } from '../constants';
import { isEraser, useBrushes, useBrushSetters, useLayoutInfoSetters } from '../state';
import { useIsToolbarUseful } from './use-is-toolbar-useful';
import type { useToolHistory } from './use-tool-history';

/**
 * The eraser is left out, so a tap for the palette does nothing while erasing.
 */
const colorful: ReadonlySet<string> = new Set([PaintToolTypes.PEN, PaintToolTypes.MARKER]);

/** Does what its user has chosen for a double tap on the pencil. */
export function usePencilDoubleTap({ history, restore }: ReturnType<typeof useToolHistory>): void {
  const isHomeVisible = useIsHomeVisible();
  const isGuided = !useTips(TipTypes.CANVAS).read;
  const { canvasMode } = useCanvasMode();
  const isToolbarUseful = useIsToolbarUseful();
  const isToolbarShown = !useCleanMode();
  const { brushes } = useBrushes();
  const { applyPaintToolById } = useBrushSetters();
  const { closeAll, toggleBrushEditor } = useLayoutInfoSetters();

  const switchBack = () => {
    // Once the restored tool is recorded, the two have changed places, so another double tap
    // returns to the first.
    restore(history.current.previous);
    closeAll();
  };
  const answers: Partial<Record<PencilDoubleTap, () => void>> = {
    'switch-previous': switchBack,
    'switch-eraser'() {
      // A tap while erasing goes back instead of choosing the eraser again.
      if (canvasMode === CanvasModes.ERASER) return switchBack();
      const eraser = brushes.find(isEraser);
      // Without an eraser among the brushes, only the panels close.
      if (eraser) applyPaintToolById(eraser.id);
      closeAll();
    },
    'show-color-palette'() {
      if (isToolbarShown && colorful.has(canvasMode)) toggleBrushEditor();
    },
  };
  // The tour through the toolbar takes the tools itself.
  const isDeaf =
    isHomeVisible ||
    isGuided ||
    !isToolbarUseful ||
    canvasMode === CanvasModes.COMMENT ||
    canvasMode === CanvasModes.NONE;
  const answer = useRef(answers);
  useEffect(() => {
    // An empty set makes every tap go unanswered. This effect stands before the subscription, so
    // the unchecked first value of the ref is replaced before a tap can arrive.
    answer.current = isDeaf ? {} : answers;
  });
  useEffect(() => {
    const subscription = canvasEvents.addListener('pencilDoubleTap', ({ type }) =>
      answer.current[type]?.(),
    );
    return () => subscription.remove();
  }, []);
}
