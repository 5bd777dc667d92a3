/*
 * Runs the batcher on fake timers, with a window of 500 ms; the names gathered in `updates` show
 * which updates have run and in what order.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { UpdateBatcher } from './update-batcher';

let batcher: UpdateBatcher;
let updates: string[];
const register = (name: string) => batcher.registerUpdate(() => updates.push(name));

beforeEach(() => {
  vi.useFakeTimers();
  batcher = new UpdateBatcher(500);
  updates = [];
});

test('the first update runs at once, those of the window when it closes', () => {
  register('first');
  register('second');
  vi.advanceTimersByTime(499);
  register('third');
  expect(updates).toEqual(['first']);
  vi.advanceTimersByTime(1);
  expect(updates).toEqual(['first', 'second', 'third']);
  register('after the window');
  expect(updates).toHaveLength(4);
});

test('a failing update stops no other, and none is lost that comes while they run', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  register('first');
  batcher.registerUpdate(() => {
    register('late');
    throw new Error('This one fails.');
  });
  register('second');
  vi.advanceTimersByTime(500);
  expect(updates).toEqual(['first', 'second', 'late']);

  const failing = () => {
    throw new Error('So does this one.');
  };
  // The first update of a window has no catch around it, so its error reaches the caller. The
  // timer is set before the update runs, so the window closes all the same and the next update
  // runs at once.
  expect(() => batcher.registerUpdate(failing)).toThrow();
  vi.advanceTimersByTime(500);
  register('after the failure');
  expect(updates).toContain('after the failure');
});
