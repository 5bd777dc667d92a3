import { act, screen } from '@testing-library/react';
import { Animated } from 'react-native';
import { expect, test, vi } from 'vitest';
import { actions, IdleBoard } from '#core';
import { sendNativeEvent } from '../../../../host/testing';
import { installPhone, withState } from '../../testing/phone';

await installPhone();
const { HomeBoardList } = await import('.');

test('a list that could not be had is asked for until it comes', () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const { store, draw } = withState(actions.channel.setBoards([], undefined, true));
  const dispatch = vi.spyOn(store, 'dispatch');
  const listings = () =>
    dispatch.mock.calls.filter(([made]) => 'type' in made && made.type === 'SAGA_LOAD_BOARDS')
      .length;
  const nothing = () => {};
  draw(
    <HomeBoardList
      left={new Animated.Value(0)}
      hideBtnOpacity={new Animated.Value(0)}
      sidebarIsShow={false}
      showSidebarChannel={nothing}
      hideSidebarChannel={nothing}
      clickChannelBtn={nothing}
      clickScanBtn={nothing}
      clickMoreBtn={nothing}
    />,
  );
  const empty = () => screen.queryByText('Oops! No board here');
  screen.getByText('Network Disconnected');
  expect(empty()).toBeNull();

  act(() => vi.advanceTimersByTime(20_000));
  expect(listings()).toBe(2);
  act(() => sendNativeEvent('networkStateChanged', { connected: true }));
  expect(listings()).toBe(3);
  act(() => void store.dispatch(actions.channel.setBoardsPending()));
  act(() => vi.advanceTimersByTime(10_000));
  expect(listings()).toBe(3);
  screen.getByText('Network Disconnected');

  act(() => void store.dispatch(actions.channel.setBoards([])));
  expect(empty()).not.toBeNull();
  act(() => void store.dispatch(actions.channel.setBoards([{ ...IdleBoard, boardId: 'b' }])));
  screen.getByRole('button', { name: 'Untitled' });
  act(() => vi.advanceTimersByTime(20_000));
  expect(listings()).toBe(3);
  vi.useRealTimers();
});
