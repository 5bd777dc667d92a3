import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { actions } from './actions';
import { AsyncStateManager } from './optimistic-updates';

const dispatch = vi.fn();
let manager: AsyncStateManager;

beforeEach(() => {
  vi.useFakeTimers();
  manager = new AsyncStateManager();
  manager.init({ dispatch });
});
afterEach(() => {
  vi.useRealTimers();
  dispatch.mockReset();
});

const star = (isStarred: boolean, isRemote: boolean, boardId = 'b') =>
  manager.update({
    action: actions.channel.updateBoardFields,
    key: boardId,
    params: [boardId, { isStarred }],
    isRemote,
  });
/** The stars that reached the store since the last look. */
const shown = () => {
  const stars = dispatch.mock.calls.map(([action]) => action.fields.isStarred);
  dispatch.mockClear();
  return stars;
};

test('holds back what the service says until the change has settled', () => {
  star(true, false);
  expect(shown()).toEqual([true]);
  vi.advanceTimersByTime(2000);
  star(false, true);
  star(true, true, 'another board');
  expect(shown()).toEqual([true]);

  star(true, false);
  vi.advanceTimersByTime(2999);
  expect(shown()).toEqual([true]);
  vi.advanceTimersByTime(1);
  expect(shown()).toEqual([true]);
  star(false, true);
  expect(shown()).toEqual([false]);
});

test('ends with the latest word of the service', () => {
  star(true, false);
  star(true, true);
  star(false, true);
  vi.runAllTimers();
  expect(shown()).toEqual([true, false]);
  expect(vi.getTimerCount()).toBe(0);
});

test('does nothing before it has a store', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const early = new AsyncStateManager();
  early.update({ action: actions.ui.setLoading, key: '', params: [true], isRemote: true });
  expect(error.mock.calls.flat()).toContain('AsyncStateManager not initialized');
});
