import { useCallback, useEffect, useRef } from 'react';
import { actions, useAppDispatch } from '#core';
import { usePresentationState } from '../../accessors';

/** Milliseconds after the last touch. */
const PATIENCE = 5000;

/**
 * A presentation is idle when nobody has touched it for a while; drawing wakes it up again. The
 * callback is to hear of each touch.
 */
export function usePresentationIdle(): () => void {
  const { presentationOn } = usePresentationState();
  const dispatch = useAppDispatch();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  useEffect(() => {
    if (!presentationOn) clearTimeout(timer.current);
  }, [presentationOn]);
  return useCallback(() => {
    if (!presentationOn) return;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => dispatch(actions.ui.setPresentationIdle(true)), PATIENCE);
  }, [presentationOn, dispatch]);
}
