import { type RefObject, useCallback, useEffect, useEffectEvent, useRef } from 'react';

type Timer = ReturnType<typeof setTimeout>;

/** Holds the pending timer; callbacks that share one cancel each other's pending calls. */
export type TimerHolder = RefObject<Timer | undefined>;

/**
 * Thins out bursts of calls: the function runs once, when no call has come for the delay, with what
 * the last call gave. A leading one runs on the first call of a burst instead. A pending call
 * outlives its view, or what the user did last would be lost.
 */
export function useDebounce<Given extends unknown[]>(
  run: (...given: Given) => unknown,
  delay: number,
  holder?: TimerHolder,
  isLeading = false,
): (...given: Given) => void {
  const own: TimerHolder = useRef(undefined);
  const timer = holder ?? own;
  return useCallback(
    (...given) => {
      if (isLeading && timer.current === undefined) run(...given);
      clearTimeout(timer.current);
      timer.current = setTimeout(() => {
        timer.current = undefined;
        if (!isLeading) run(...given);
      }, delay);
    },
    [run, delay, timer, isLeading],
  );
}

/** `start` sets the timer and gives what ends it. */
function useTimer(run: (() => unknown) | undefined, start: (tick: () => void) => () => void) {
  const end = useRef(() => {});
  const tick = useEffectEvent(() => {
    run?.();
  });
  useEffect(() => {
    end.current = start(() => tick());
    return () => end.current();
  }, [start]);
  return useCallback(() => end.current(), []);
}

/** Runs the latest function again and again while the view is open; yields what stops it. */
export function useInterval(run: (() => unknown) | undefined, period: number): () => void {
  const start = useCallback(
    (tick: () => void) => {
      const timer = setInterval(tick, period);
      return () => clearInterval(timer);
    },
    [period],
  );
  return useTimer(run, start);
}

/** Runs the latest function once, unless the view closes before; yields what cancels it. */
export function useTimeout(run: (() => unknown) | undefined, delay?: number): () => void {
  const start = useCallback(
    (tick: () => void) => {
      const timer = delay ? setTimeout(tick, delay) : undefined;
      return () => clearTimeout(timer);
    },
    [delay],
  );
  return useTimer(run, start);
}
