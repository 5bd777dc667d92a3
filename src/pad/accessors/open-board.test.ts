/*
 * Checks the question that openingAtRest hands back: whether a board that was slow to load may
 * still open. It is created while the user waits and called once the board is there; its promise
 * stays pending during drawing and then tells whether the user still wants the board.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { actions, createAppStore, EventBus, IdleBoard, type Performing } from '#core';
import { PadEventNames } from './events';
import { openBoard, openingAtRest } from './open-board';

const write = (isBusy: boolean) => EventBus.default.emit(PadEventNames.CANVAS_IS_DRAWING, isBusy);
const open = { ...IdleBoard, boardId: 'open' };

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each<[string, (store: Performing) => void, boolean]>([
  ['opens', () => {}, true],
  [
    'stays closed for who has gone home',
    ({ dispatch }) => dispatch(actions.ui.setHomeVisible(true)),
    false,
  ],
  ['stays closed for who has gone back to the open one', (store) => openBoard(store, open), false],
])(
  'a board that took its time waits for the end of a word, and then %s',
  async (_what, goOn, isOpening) => {
    const store = createAppStore();
    store.dispatch(actions.ui.setHomeVisible(false));
    const told = vi.fn();
    const mayOpen = openingAtRest(store);
    write(true);
    void mayOpen().then(told);
    // Five seconds lie within the time that an unfinished stroke may last, so no answer may come
    // yet. After its end one second of rest is due, which the two seconds below cover.
    await vi.advanceTimersByTimeAsync(5000);
    expect(told).not.toHaveBeenCalled();
    goOn(store);
    write(false);
    await vi.advanceTimersByTimeAsync(2000);
    expect(told.mock.calls).toEqual([[isOpening]]);
  },
);
