/*
 * Runs the watchers of the app against a real store and follows a session through its life:
 * sign-in, refusal by the service, loss of the network, revival and the next user. Calls to the
 * service and the live socket are replaced by spies, and native events are sent by hand. Most
 * checks are about order or about what must not happen, so several tests record steps in a list or
 * clear the spies just before the part that counts.
 */
import { act, cleanup, render, screen, waitFor } from '@testing-library/react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { afterEach, expect, test, vi } from 'vitest';
import {
  type AppStore,
  actions,
  apiDispatcher,
  createAppStore,
  duringSignIn,
  getApi,
  guestSocketHandler,
  IdleBoard,
  mockTeam,
  mockUser,
  NetStatuses,
  SocketStages,
  updateHandler,
} from '#core';
import { sendNativeEvent } from '../../../host/testing';
import { dataController } from '../data/data-center';
import { loadTexts } from '../i18n/testing';
import { showDialog, showToast, ToastStack } from '../kit';
import { renderInKit } from '../kit/testing';
import { installTablet, stored } from '../testing/tablet';
import { PadAppWatchers } from '.';

installTablet();
afterEach(cleanup);

const watch = (store: AppStore) =>
  render(
    <Provider store={store}>
      <PadAppWatchers />
    </Provider>,
  );

test('boards are listed for a user whom the device knows, and the session ends with the sign-in', async () => {
  await loadTexts();
  const steps: string[] = [];
  // Gives back a function that records the step, so it can serve directly as a mock. Where the
  // argument belongs in the text, the mock builds the step from it and calls the function at once.
  const note = (step: string) => () => void steps.push(step);
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(getApi(), 'getUserPreference').mockResolvedValue({});
  vi.spyOn(dataController, 'onUserIdChanged').mockImplementation((id) => note(`user ${id}`)());
  vi.spyOn(updateHandler, 'isOn', 'set').mockImplementation((isOn) => note(`updates ${isOn}`)());
  vi.spyOn(guestSocketHandler, 'connect').mockImplementation(note('connect'));
  vi.spyOn(guestSocketHandler, 'disconnect').mockImplementation(note('disconnect'));
  const setState = vi.spyOn(getApi(), 'setState');

  const store = createAppStore();
  watch(store);
  // Reading with splice(0) also empties the list, so each check sees only the steps since the one
  // before.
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
  // The callback is split off first, because a function made inside the session can't be compared
  // by value; it is used further down to play the refusal.
  expect(session).toEqual({ sessionId: 'key', userId: 'me' });

  act(() => {
    store.dispatch(actions.team.setTeams([{ ...mockTeam, teamId: 'plim.me' }]));
  });
  // Listing the teams tells the client which one is personal. The end of the session has to clear
  // this again, or the next user would work with the team of the previous one.
  expect(apiDispatcher.plimApi._state.personalTeamId).toBe('plim.me');

  // The service refuses a request: the session is over.
  act(() => onNotAuthenticated?.());
  // Sorted, because the test leaves open which of the two comes first; it matters only that both
  // happen, and once each.
  expect(steps.splice(0).toSorted()).toEqual(['disconnect', 'user ']);
  expect(setState).toHaveBeenLastCalledWith({ onNotAuthenticated: null });
  expect(apiDispatcher.plimApi._state.personalTeamId).toBeUndefined();

  signIn();
  // Another refusal of the session that is over comes late.
  act(() => onNotAuthenticated?.());
  // The callback still belongs to the first session. If it ended the second one, a disconnect
  // would follow the three steps of the new sign-in.
  expect(steps).toEqual(['user me', 'updates true', 'connect']);
});

// Both rows have the same board open. Only the visible home makes the difference: with it no
// landing board is kept, without it the id of the open board is.
test.each([
  ['the canvas, where they are back after it is renewed', false, 'drawn-on'],
  ['the home, which shows again', true, ''],
])('a session that the service ends finds users on %s', (_, homeVisible, landingBoardId) => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(getApi(), 'getUserPreference').mockResolvedValue({});
  vi.spyOn(guestSocketHandler, 'connect').mockImplementation(() => {});
  const setState = vi.spyOn(getApi(), 'setState');
  const store = createAppStore();
  store.dispatch(actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser }));
  watch(store);
  const board = { ...IdleBoard, boardId: 'drawn-on', source: 'plim' } as const;
  act(() => {
    store.dispatch(actions.channel.setActiveBoard(board));
    store.dispatch(actions.ui.setHomeVisible(homeVisible));
  });
  // Calls of setState without a callback are passed over, so this is the callback of the session
  // that runs now.
  const refuse = setState.mock.calls.findLast(([state]) => state.onNotAuthenticated)?.[0];
  act(() => refuse?.onNotAuthenticated?.());
  expect(store.getState().ui.landingBoardId).toBe(landingBoardId);
});

test('a canvas that is drawn after its engine was connected counts as connected', () => {
  const store = createAppStore();
  watch(store);
  act(() => sendNativeEvent('appStateChanged', { key: 'event_egress_state', value: 'kNormal' }));
  expect(store.getState().ui.syncStatus).toBe('normal');
});

test('a live session that gave up on the service begins again once that is back', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(getApi(), 'getUserPreference').mockResolvedValue({});
  vi.spyOn(guestSocketHandler, 'connect').mockImplementation(() => {});
  vi.spyOn(guestSocketHandler, 'stage', 'get').mockReturnValue(SocketStages.Stopped);
  const reconnect = vi.spyOn(guestSocketHandler, 'reconnect').mockImplementation(() => {});
  // A rejected fetch is what a request that reaches nobody looks like, in contrast to an answer
  // that refuses the session.
  const ping = vi.fn<typeof fetch>().mockRejectedValue(new TypeError('Network request failed'));
  vi.stubGlobal('fetch', ping);
  const store = createAppStore();
  store.dispatch(actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser }));
  watch(store);
  const check = vi.spyOn(getApi(), 'ping').mockResolvedValue({ status: 'valid_session' });
  const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  await pass(0);
  sendNativeEvent('networkStateChanged', { connected: true });
  await pass(0);
  // What was asked on the way here doesn't count; from now on the looks are timed by the pauses
  // alone.
  check.mockClear();
  ping.mockClear();
  // The first pause is exactly 15,000 ms, without chance. 14,900 end just before it, and the next
  // 200 pass it, so one look has to fall in between.
  await pass(14_900);
  expect(ping).not.toHaveBeenCalled();
  await pass(200);
  expect([check, ping].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);

  const HOUR = 3_600_000;
  // The limits that follow are 30, 60 and then 120 seconds, and a pause lasts from half its limit
  // up to all of it. The longest pauses give 2 + 29 looks in the hour, the shortest 2 + 59. With
  // the look already counted that makes 32 to 62, which the bounds below enclose.
  await pass(HOUR);
  expect(reconnect).not.toHaveBeenCalled();
  // Between one and two minutes apart in the end.
  expect(ping.mock.calls.length).toBeGreaterThan(30);
  expect(ping.mock.calls.length).toBeLessThan(64);
  // The check of the client has said valid all along, so it was the failing fetch alone that held
  // the reconnection back.
  ping.mockImplementation(async () => Response.json({ status: 'valid_session' }));
  // No pause reaches beyond 120 seconds, so at least one look falls into this time, whatever the
  // random numbers were.
  await pass(120_000);
  expect(reconnect).toHaveBeenCalled();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a session that ran out while the network was away is renewed before anything is asked', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(guestSocketHandler, 'connect').mockImplementation(() => {});
  vi.spyOn(getApi(), 'ping').mockResolvedValue({ status: 'invalid_session' });
  vi.spyOn(getApi(), 'listTeams').mockResolvedValue({ teams: [mockTeam] });
  vi.stubGlobal('fetch', async () => Response.json({ status: 'invalid_session' }));
  stored.secure.set('access_token', 'account');
  const signedIn = { accessToken: '', sessionKey: '', user: { ...mockUser, userId: 'me' } };
  // Keeps the order in which the renewal of the session and the preferences of the user are asked
  // for.
  const asked: string[] = [];
  vi.spyOn(getApi(), 'authUser').mockImplementation(async () => {
    asked.push('session');
    return signedIn;
  });
  vi.spyOn(getApi(), 'getUserPreference').mockImplementation(async () => {
    asked.push('brushes');
    return {};
  });
  const { store } = await renderInKit(<PadAppWatchers />, actions.auth.setAuthDone(signedIn));
  const report = (connected: boolean) =>
    act(async () => sendNativeEvent('networkStateChanged', { connected }));
  await report(false);
  // The start has asked for things already. Only what comes after the return of the network may
  // decide which is first.
  asked.length = 0;
  await report(true);
  await waitFor(() => expect(store.getState().ui.netStatus).toBe(NetStatuses.Valid));
  await waitFor(() => expect(asked).toContain('brushes'));
  // If the preferences were asked for at once, 'brushes' would stand here, and the request would
  // have gone out with a session that has run out.
  expect(asked[0]).toBe('session');
  vi.unstubAllGlobals();
});

test('what a user was asked and told is gone for the next one, and so is what fails with the sign-in', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(getApi(), 'getUserPreference').mockResolvedValue({});
  vi.spyOn(guestSocketHandler, 'connect').mockImplementation(() => {});
  const view = (
    <>
      <PadAppWatchers />
      <ToastStack />
    </>
  );
  const signedIn = actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser });
  const { store } = await renderInKit(view, signedIn);
  act(() => showDialog(() => <View role="dialog" />));
  showToast({ text: 'Replace it?', positiveText: 'Replace', autoHide: false });
  // The one toast that may stay: it is marked to outlive the sign-in, and its text can still be
  // copied.
  showToast({ text: 'Not sent', positiveText: 'Copy', countDown: 10_000, outlivesSignIn: true });
  showToast('Renamed');
  // The inner promise never settles, so the catch runs only when the end of the sign-in rejects
  // the whole. Its toast therefore comes after the sign-out and must not stay either.
  const saving = duringSignIn(() => new Promise(() => {})).catch(() => showToast('Not saved'));
  await screen.findByText('Replace it?');
  screen.getByRole('dialog');

  act(() => {
    store.dispatch(actions.auth.setAuthIdle());
  });
  expect(screen.queryByRole('dialog')).toBeNull();
  await saving;
  // The text of the toast and the label of its button are read as one, 'Not sent' and 'Copy'. Any
  // other toast left in the stack would lengthen the string.
  const isAlone = () => expect(screen.getByRole('status').textContent).toBe('Not sentCopy');
  await waitFor(isAlone, { timeout: 3000 });
  // The clearing must not silence the stack: a toast told after the sign-out is shown as usual.
  act(() => showToast('Welcome'));
  await screen.findByText('Welcome');
});
