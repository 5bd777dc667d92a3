import { useCallback, useEffect, useRef } from 'react';
import { delay, EventBus } from '#core';
import { isWritingSince } from '../kit';
import { PadEventNames } from './events';

/** Milliseconds after which the next stroke belongs to something else. */
const BETWEEN_STROKES = 1000;
/** A canvas that goes away in the middle of a word may not tell of its end. */
const LONGEST_WORK = 300_000;

let busyUntil = 0;
EventBus.default.addListener(PadEventNames.CANVAS_IS_DRAWING, (isBusy) => {
  busyUntil = Date.now() + (isBusy ? LONGEST_WORK : BETWEEN_STROKES);
});

/**
 * Lets what moves or covers the view wait until the user has done with drawing or writing on the canvas.
 * Yields what gives it up.
 */
export function whenAtRest(move: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const moveIfDue = () => {
    const left = busyUntil - Date.now();
    if (left <= 0) move();
    else timer = setTimeout(moveIfDue, Math.min(left, BETWEEN_STROKES));
  };
  moveIfDue();
  return () => clearTimeout(timer);
}

/** The same for views, of which only the latest wish counts, and none once they have gone. */
export function useAtRest(): (move: () => void) => void {
  const giveUp = useRef(() => {});
  useEffect(() => () => giveUp.current(), []);
  return useCallback((move) => {
    giveUp.current();
    giveUp.current = whenAtRest(move);
  }, []);
}

/** Milliseconds between looks at whether a field was left. */
const BETWEEN_LOOKS = 250;

/** For what would take away a dialog or a comment in which the user has begun to write since then. */
export async function untilWritten(since: number): Promise<void> {
  while (isWritingSince(since)) await delay(BETWEEN_LOOKS);
}
