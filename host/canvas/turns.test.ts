/*
 * Checks the order and the pauses of `Turns` with a clock that only the work itself moves, so that
 * the 8 ms of a turn can be counted exactly.
 */
import { expect, test, vi } from 'vitest';

const page = Object.assign(new EventTarget(), { hidden: false });
vi.stubGlobal('document', page);
/**
 * Imported after the stub, because the module looks for `document` and adds its listener while it
 * loads.
 */
const { Turns } = await import('./turns');

test('long work is done in its order, and leaves time for the page', () => {
  vi.useFakeTimers();
  let now = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  const done: number[] = [];
  const turns = new Turns();
  const work = (number: number, time: number) =>
    turns.do(() => {
      done.push(number);
      now += time;
    });
  for (const number of [1, 2, 3]) work(number, 1);
  for (const number of [4, 5, 6]) work(number, 20);
  // Work 4 starts at 3 ms, before the end at 8, and leaves the clock at 23, so 5 has to wait.
  expect(done).toEqual([1, 2, 3, 4]);
  vi.advanceTimersToNextTimer();
  expect(done).toEqual([1, 2, 3, 4, 5]);
  turns.finish();
  expect(done).toEqual([1, 2, 3, 4, 5, 6]);
  // The timer that is left over resets the end of the turn, so 7 finds time again.
  vi.runAllTimers();
  work(7, 20);
  expect(done.at(-1)).toBe(7);
  work(8, 1);
  turns.clear();
  vi.runAllTimers();
  expect(done.at(-1)).toBe(7);
  work(9, 20);
  work(10, 20);
  expect(done.at(-1)).toBe(9);
  // It may never come back.
  page.hidden = true;
  page.dispatchEvent(new Event('visibilitychange'));
  expect(done.at(-1)).toBe(10);
  vi.restoreAllMocks();
  vi.useRealTimers();
});
