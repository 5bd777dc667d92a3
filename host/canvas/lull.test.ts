/*
 * Checks with faked timers that Lull waits for a rest of 500 ms, but for no more than 2000 ms in
 * all.
 */
import { expect, test, vi } from 'vitest';
import { Lull } from './lull';

test('work waits for a lull, but not for ever', () => {
  vi.useFakeTimers();
  const lull = new Lull(500, 2000);
  const work = vi.fn();
  const happen = (times: number) => {
    for (let time = 0; time < times; time += 1) {
      lull.await(work);
      vi.advanceTimersByTime(400);
    }
  };
  // Calls come at 0, 400 and 800 ms, and the clock stops at 1200; the work is due at 1300.
  happen(3);
  expect(work).not.toHaveBeenCalled();
  vi.advanceTimersByTime(100);
  expect(work).toHaveBeenCalledOnce();
  // No pause reaches 500 ms in these 4000, so patience runs out at 2000 and again at 4000: two
  // more calls.
  happen(10);
  expect(work).toHaveBeenCalledTimes(3);
  lull.await(work);
  lull.cancel();
  vi.advanceTimersByTime(5000);
  expect(work).toHaveBeenCalledTimes(3);
  vi.useRealTimers();
});
