/*
 * Checks both limiters under fake timers, which also move the clock that `throttle` reads, so
 * waits are exact to the millisecond.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { debounce, throttle } from './rate-limits';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  { isLeading: false, during: [], after: ['c'], later: ['c', 'd'] },
  { isLeading: true, during: ['a'], after: ['a'], later: ['a', 'd'] },
])('a burst runs once, leading: $isLeading', ({ isLeading, during, after, later }) => {
  const seen: string[] = [];
  const run = debounce((value: string) => seen.push(value), 100, isLeading);
  for (const value of ['a', 'b', 'c']) {
    run(value);
    // One millisecond short of the wait, so each call restarts the timer and all three stay one
    // burst.
    vi.advanceTimersByTime(99);
  }
  expect(seen).toEqual(during);
  vi.advanceTimersByTime(1);
  expect(seen).toEqual(after);
  run('d');
  vi.advanceTimersByTime(100);
  expect(seen).toEqual(later);
});

test('calls too close to the last one that went through are dropped', () => {
  const run = throttle((value: number) => value, 100);
  expect(run(1)).toBe(1);
  vi.advanceTimersByTime(100);
  // A gap of exactly 100 is still dropped; 101 goes through.
  expect(run(2)).toBeUndefined();
  vi.advanceTimersByTime(1);
  expect(run(3)).toBe(3);
});
