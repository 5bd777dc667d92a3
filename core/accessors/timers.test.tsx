/*
 * Drives the timer hooks on a fake clock, so that each wait is an exact step and no test takes
 * real time. The fake timers must be in place before a hook sets its first one.
 */
import { renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type TimerHolder, useDebounce, useInterval, useTimeout } from './timers';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test.each([
  ['last', false, [['c'], ['d']]],
  ['first', true, [['a'], ['d']]],
])('a burst of calls runs the %s one', (_which, isLeading, expected) => {
  const run = vi.fn((_text: string) => {});
  const holder: TimerHolder = { current: undefined };
  const { result, rerender } = renderHook(() => useDebounce(run, 100, holder, isLeading));
  const callback = result.current;
  // With a delay of 100, the calls come at 0, 60 and 120, each before the pending timer is due.
  // The timer of `c` fires at 220, so `d` at 280 opens a new burst.
  for (const text of ['a', 'b', 'c']) {
    callback(text);
    vi.advanceTimersByTime(60);
  }
  vi.advanceTimersByTime(100);
  callback('d');
  vi.advanceTimersByTime(100);
  expect(run.mock.calls).toEqual(expected);
  rerender();
  expect(result.current).toBe(callback);
});

test.each([
  ['useInterval', useInterval, ['old', 'new', 'new']],
  ['useTimeout', useTimeout, ['old']],
])('%s runs the latest function until it is stopped or the view closes', (_name, useTimer, all) => {
  const ran: string[] = [];
  const open = () =>
    renderHook(({ name }) => useTimer(() => ran.push(name), 100), {
      initialProps: { name: 'old' },
    });
  const view = open();
  // The interval ticks at 100, then at 200 and 300 after the rerender at 150, which must not
  // restart it.
  vi.advanceTimersByTime(150);
  view.rerender({ name: 'new' });
  vi.advanceTimersByTime(200);
  expect(ran).toEqual(all);
  view.result.current();
  // This view closes with its timer still pending, so 500 more must add nothing.
  const closed = open();
  closed.unmount();
  vi.advanceTimersByTime(500);
  expect(ran).toEqual(all);
});

test('no delay is no timer', () => {
  const run = vi.fn();
  renderHook(() => useTimeout(run, 0));
  vi.advanceTimersByTime(10);
  expect(run).not.toHaveBeenCalled();
});
