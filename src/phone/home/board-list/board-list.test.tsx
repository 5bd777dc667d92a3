/*
 * Draws the whole board list over a real store and follows what it shows as lists, pages and teams
 * come and go. State is changed by dispatching actions, and requests are counted by a spy on
 * `dispatch`.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { Animated } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, getApi, IdleBoard } from '#core';
import { sendNativeEvent } from '../../../../host/testing';
import { installPhone, withState } from '../../testing/phone';

/**
 * Comes before the import below, because the list's modules read the phone's measures while they
 * load.
 */
const { takeToasts } = await installPhone();
const { HomeBoardList } = await import('.');

const nothing = () => {};
const list = (
  <HomeBoardList
    left={new Animated.Value(0)}
    hideBtnOpacity={new Animated.Value(0)}
    sidebarIsShow={false}
    showSidebarChannel={nothing}
    hideSidebarChannel={nothing}
    clickChannelBtn={nothing}
    clickScanBtn={nothing}
    clickMoreBtn={nothing}
  />
);

// Without it the list of an earlier test would stay in the document, and the queries would find
// things twice.
afterEach(cleanup);

// The third argument of `setBoards` marks the list as unknown, which is different from a list
// known to be empty.
test('a list that could not be had is asked for until it comes', () => {
  // Intervals alone are faked, as the repeated tries run on them.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const { store, draw } = withState(actions.channel.setBoards([], undefined, true));
  const dispatch = vi.spyOn(store, 'dispatch');
  const listings = () =>
    dispatch.mock.calls.filter(([made]) => 'type' in made && made.type === 'SAGA_LOAD_BOARDS')
      .length;
  draw(list);
  const empty = () => screen.queryByText('Oops! No board here');
  screen.getByText('Network Disconnected');
  expect(empty()).toBeNull();

  // One try comes every 10 seconds and none at the start, so 20 seconds make two.
  act(() => vi.advanceTimersByTime(20_000));
  expect(listings()).toBe(2);
  // A network that comes back causes a try at once, without waiting for the interval.
  act(() => sendNativeEvent('networkStateChanged', { connected: true }));
  expect(listings()).toBe(3);
  // While a listing is pending the interval still ticks, but `useListAgain` sends nothing, so the
  // count stays at 3.
  act(() => void store.dispatch(actions.channel.setBoardsPending()));
  act(() => vi.advanceTimersByTime(10_000));
  expect(listings()).toBe(3);
  screen.getByText('Network Disconnected');

  // Now the list is known: the empty notice may show, and the tries are over.
  act(() => void store.dispatch(actions.channel.setBoards([])));
  expect(empty()).not.toBeNull();
  act(() => void store.dispatch(actions.channel.setBoards([{ ...IdleBoard, boardId: 'b' }])));
  screen.getByRole('button', { name: 'Untitled' });
  act(() => vi.advanceTimersByTime(20_000));
  expect(listings()).toBe(3);
  vi.useRealTimers();
});

test('only a board of which it is known that it has no pages is called empty', async () => {
  // The answer is held back, so that the time in which the pages of `b` are unknown can be looked
  // at.
  let answer = () => {};
  const answered = new Promise<{ pages: [] }>((resolve) => (answer = () => resolve({ pages: [] })));
  vi.spyOn(getApi(), 'listPages').mockReturnValue(answered);
  const boards = ['a', 'b'].map((boardId) => ({ ...IdleBoard, boardId, boardName: boardId }));
  const { setActiveBoard, setBoards } = actions.channel;
  const { store, draw } = withState(setBoards(boards), setActiveBoard(boards[0]));
  draw(list);
  // The strip's label depends on whether it has a page, so either is accepted. Returns the toasts
  // that the tap caused.
  const tapStrip = () => {
    const strip = screen.getByLabelText(/Page 1|No board here/);
    fireEvent.click(strip);
    return takeToasts();
  };
  const empty = ['Oops! No board here'];
  expect(tapStrip()).toEqual([]);
  act(() => void store.dispatch(actions.quill.setPages([])));
  expect(tapStrip()).toEqual(empty);

  // Selecting `b` makes its pages unknown again, although those of `a` were known to be none.
  fireEvent.click(screen.getByRole('button', { name: 'b' }));
  expect(tapStrip()).toEqual([]);
  // The async `act` waits for the promise and for the drawing that follows it.
  await act(async () => answer());
  expect(tapStrip()).toEqual(empty);
});

// Pending alone keeps the old boards on the screen; it is the change of team that hides them,
// until boards are set for the new one.
test('boards of one team are not shown as those of another that are on their way', () => {
  const { setBoards, setBoardsPending } = actions.channel;
  const { store, draw } = withState(setBoards([{ ...IdleBoard, boardId: 'b' }]));
  draw(list);
  const isShown = () => screen.queryByRole('button', { name: 'Untitled' }) !== null;
  act(() => void store.dispatch(setBoardsPending()));
  expect(isShown()).toBe(true);
  act(() => void store.dispatch(actions.team.setActiveTeamId('team.1')));
  expect(isShown()).toBe(false);
  act(() => void store.dispatch(setBoards([{ ...IdleBoard, boardId: 'c' }])));
  expect(isShown()).toBe(true);
});
