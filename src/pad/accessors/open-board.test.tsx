/*
 * Checks when a slow board may take over the view. The first test holds it back during drawing and
 * lets the user change their mind meanwhile; the second holds it back while a text field contains
 * something written since the board was asked for. Both run on a fake clock.
 */
import { cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { actions, createAppStore, EventBus, IdleBoard, type Performing } from '#core';
import { TextField } from '../kit';
import { atWork } from '../testing/at-work';
import { PadEventNames } from './events';
import { openBoard, openingAtRest } from './open-board';

const write = (isBusy: boolean) => EventBus.default.emit(PadEventNames.CANVAS_IS_DRAWING, isBusy);
const open = { ...IdleBoard, boardId: 'open' };

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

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
    await vi.advanceTimersByTimeAsync(5000);
    expect(told).not.toHaveBeenCalled();
    // The user's move comes while the answer is still pending, so the wish has to be judged at the
    // end of the wait and not at its start.
    goOn(store);
    write(false);
    await vi.advanceTimersByTimeAsync(2000);
    expect(told.mock.calls).toEqual([[isOpening]]);
  },
);

test.each([true, false])(
  'nor does it take away what its user has begun to write meanwhile (at home: %s)',
  async (isAtHome) => {
    const { store, draw } = await atWork(actions.ui.setHomeVisible(isAtHome));
    const { unmount } = draw(<TextField placeholder="Name" />);
    // Within this test the name stands for typing into the field, not for drawing on the canvas as
    // above.
    const write = (value: string) =>
      fireEvent.change(screen.getByPlaceholderText('Name'), { target: { value } });
    // Splits the request in two: openingAtRest marks the moment of asking, and answer plays the
    // board's arrival, so a test can write in between.
    const ask = () => {
      const told = vi.fn();
      const mayOpen = openingAtRest(store);
      return { told, answer: () => void mayOpen().then(told) };
    };
    write('Written before');
    // Puts the typing clearly before the question, as the fake clock would otherwise give both the
    // same time.
    await vi.advanceTimersByTimeAsync(10_000);
    const early = ask();
    early.answer();
    await vi.advanceTimersByTimeAsync(0);
    expect(early.told.mock.calls).toEqual([[true]]);

    const { told, answer } = ask();
    // Typed after the question, though in the same millisecond of the fake clock, and it still has
    // to hold the board back.
    write('Kit');
    answer();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(told).not.toHaveBeenCalled();
    // With the field gone there is nothing left to lose, and the next look, due within 250
    // milliseconds, lets the board open.
    unmount();
    await vi.advanceTimersByTimeAsync(1000);
    expect(told.mock.calls).toEqual([[true]]);
  },
);
