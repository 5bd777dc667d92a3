/*
 * Checks on a fake clock which actions of a burst are run, and when. `runsOf` sends the same burst
 * through a store to whichever watcher it is given, so the results can be compared. The last test
 * starts the root sagas instead and looks at the state.
 */
import createSagaMiddleware from 'redux-saga';
import { put } from 'typed-redux-saga';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { actions } from '../store/actions';
import { createAppStore } from '../store/create-app-store';
import type { ThrottledAction } from './forwarding';
import { startStore } from './testing';
import { debounced, every, throttled, type Watcher, type Worker } from './watcher';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

type Search = ReturnType<typeof actions.quill.setPageSearchText>;

/** Which of the actions, named by the time of their arrival, a watcher runs, and when. */
async function runsOf(watch: (worker: Worker<Search>) => Watcher<Search>) {
  const runs: string[] = [];
  const sagas = createSagaMiddleware();
  const store = createAppStore(sagas);
  const start = Date.now();
  sagas.run(function* () {
    yield* watch(function* ({ text }) {
      runs.push(`${text}@${Date.now() - start}`);
      yield* put(actions.quill.setActivePageId(''));
      // Each run fails, so the later entries show that the watcher outlives a failed worker.
      throw new Error(text);
    })('SET_PAGE_SEARCH_TEXT');
  });
  for (const time of [0, 200, 900, 3500]) {
    // Only the rest of the way is advanced, as from 200 to 900 by 700.
    await vi.advanceTimersByTimeAsync(start + time - Date.now());
    store.dispatch(actions.quill.setPageSearchText(`${time}`));
  }
  // Longer than any wait used here, so an action still held back gets its run.
  await vi.advanceTimersByTimeAsync(5000);
  return runs;
}

test('a burst of actions is taken as the table says, whatever becomes of the runs', async () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(await runsOf(every)).toEqual(['0@0', '200@200', '900@900', '3500@3500']);
  expect(await runsOf((worker) => debounced(500, worker))).toEqual([
    '200@700',
    '900@1400',
    '3500@4000',
  ]);
  // The window from 0 to 3000 swallows 200 and 900.
  expect(await runsOf((worker) => throttled(3000, worker))).toEqual(['0@0', '3500@3500']);
  // Four runs, three and two, with one logged error each.
  expect(logged).toHaveBeenCalledTimes(9);
  logged.mockRestore();
});

test('of the actions that come wrapped in a burst, the first is dispatched', async () => {
  const store = startStore();
  const search = (text: string) => {
    const action = actions.quill.setPageSearchText(text);
    store.dispatch((dispatch) => dispatch<ThrottledAction>({ type: 'SAGA_THROTTLE', action }));
  };
  search('a');
  search('b');
  expect(store.getState().quill.pageSearchText).toBe('a');
  await vi.advanceTimersByTimeAsync(500);
  search('c');
  expect(store.getState().quill.pageSearchText).toBe('c');
});
