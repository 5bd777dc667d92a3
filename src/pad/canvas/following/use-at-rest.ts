import { useCallback, useEffect, useRef } from 'react';
import { PadEventNames } from '../../accessors';
import { useBusEvent } from '../../kit';

/** Milliseconds after which the next stroke belongs to something else. */
const BETWEEN_STROKES = 1000;

/** Lets what moves the view wait until the user has done with drawing or writing on the canvas. */
export function useAtRest(): (move: () => void) => void {
  const isDrawing = useRef(false);
  const waiting = useRef<() => void>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useBusEvent(PadEventNames.CANVAS_IS_DRAWING, (isBusy) => {
    isDrawing.current = isBusy;
    clearTimeout(timer.current);
    if (isBusy || !waiting.current) return;
    timer.current = setTimeout(() => {
      const move = waiting.current;
      waiting.current = undefined;
      move?.();
    }, BETWEEN_STROKES);
  });
  useEffect(() => () => clearTimeout(timer.current), []);
  return useCallback((move) => {
    if (isDrawing.current) waiting.current = move;
    else move();
  }, []);
}
