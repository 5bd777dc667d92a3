import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import {
  actions,
  apiDispatcher,
  createAppStore,
  getApi,
  guestSocketHandler,
  mockTeam,
  mockUser,
  SocketStages,
  updateHandler,
} from '#core';
import { sendNativeEvent } from '../../../host/testing';
import { dataController } from '../data/data-center';
import { loadTexts } from '../i18n/testing';
import { installTablet } from '../testing/tablet';
import { PadAppWatchers } from '.';

installTablet();

test('boards are listed for a user whom the device knows, and the session ends with the sign-in', async () => {
  await loadTexts();
  const steps: string[] = [];
  const note = (step: string) => () => void steps.push(step);
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(getApi(), 'getUserPreference').mockResolvedValue({});
  vi.spyOn(dataController, 'onUserIdChanged').mockImplementation((id) => note(`user ${id}`)());
  vi.spyOn(updateHandler, 'isOn', 'set').mockImplementation((isOn) => note(`updates ${isOn}`)());
  vi.spyOn(guestSocketHandler, 'connect').mockImplementation(note('connect'));
  vi.spyOn(guestSocketHandler, 'disconnect').mockImplementation(note('disconnect'));
  const setState = vi.spyOn(getApi(), 'setState');

  const store = createAppStore();
  render(
    <Provider store={store}>
      <PadAppWatchers />
    </Provider>,
  );
  expect(steps.splice(0)).toEqual(['user ']);

  const signIn = () => {
    const user = { ...mockUser, userId: 'me' };
    act(() => {
      store.dispatch(actions.auth.setAuthDone({ accessToken: '', sessionKey: 'key', user }));
    });
  };
  signIn();
  expect(steps.splice(0)).toEqual(['user me', 'updates true', 'connect']);

  // Known to the client of the service also when the sign-in came from the device.
  const { onNotAuthenticated, ...session } = setState.mock.lastCall?.[0] ?? {};
  expect(session).toEqual({ sessionId: 'key', userId: 'me' });

  act(() => {
    store.dispatch(actions.team.setTeams([{ ...mockTeam, teamId: 'plim.me' }]));
  });
  expect(apiDispatcher.plimApi._state.personalTeamId).toBe('plim.me');

  // The service refuses a request: the session is over.
  act(() => onNotAuthenticated?.());
  expect(steps.splice(0).toSorted()).toEqual(['disconnect', 'user ']);
  expect(setState).toHaveBeenLastCalledWith({ onNotAuthenticated: null });
  expect(apiDispatcher.plimApi._state.personalTeamId).toBeUndefined();

  signIn();
  // Another refusal of the session that is over comes late.
  act(() => onNotAuthenticated?.());
  expect(steps).toEqual(['user me', 'updates true', 'connect']);
});

test('a live session that gave up on the service begins again once that is back', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(getApi(), 'getUserPreference').mockResolvedValue({});
  vi.spyOn(guestSocketHandler, 'connect').mockImplementation(() => {});
  vi.spyOn(guestSocketHandler, 'stage', 'get').mockReturnValue(SocketStages.Stopped);
  const reconnect = vi.spyOn(guestSocketHandler, 'reconnect').mockImplementation(() => {});
  const ping = vi.fn<typeof fetch>().mockRejectedValue(new TypeError('Network request failed'));
  vi.stubGlobal('fetch', ping);
  const store = createAppStore();
  store.dispatch(actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser }));
  const { unmount } = render(
    <Provider store={store}>
      <PadAppWatchers />
    </Provider>,
  );
  vi.spyOn(getApi(), 'ping').mockResolvedValue({ status: 'valid_session' });
  sendNativeEvent('networkStateChanged', { connected: true });
  const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  await pass(30_000);
  expect(reconnect).not.toHaveBeenCalled();
  ping.mockImplementation(async () => Response.json({ status: 'valid_session' }));
  await pass(10_000);
  expect(reconnect).toHaveBeenCalled();
  unmount();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});
