/*
 * Checks how disconnecting a drive changes the store before, during and after the answer of the
 * service. The API is mocked so that a test can refuse a request, accept it or hold it back, and
 * the order of replies is under its control. The last test runs the fetching of the list against a
 * disconnection, since the two may overlap.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { getApi } from '../api/current-api';
import { ApiError } from '../base/errors';
import { EventBus, EventNames } from '../base/events/event-bus';
import { actions } from '../store/actions';
import { makeBoard } from '../store/testing';
import { whenDisconnected } from './sources';
import { outcomeOf, startStore } from './testing';

const { auth, channel, source, ui } = actions;
/**
 * The order matters: `slice(1)` below leaves only box, and `slice(0, 1)` only google.
 */
const apps = ['google', 'box'].map((name) => ({ name, email: '', isDefault: false }));

afterEach(() => void vi.restoreAllMocks());

test('a drive that is disconnected leaves the home at once, and the list for good', async () => {
  // The drive is the current source and holds the open board, and the home is hidden, so each
  // change made by the workflow can be seen.
  const store = startStore(
    auth.setConnectedApps(apps),
    source.setSource('google'),
    channel.setActiveBoard(makeBoard('b', { source: 'google' })),
    ui.setHomeVisible(false),
  );
  const told = vi.fn();
  EventBus.default.addListener(EventNames.DISCONNECT_SOURCE, told);
  const disconnect = () =>
    outcomeOf(store, (callback) => source.sagaDisconnectSource('google', callback));

  const refused = new ApiError('refused');
  const disconnectApp = vi.spyOn(getApi(), 'disconnectApp').mockImplementation(async () => {
    // Checked while the request is under way: the drive has to be gone before the service answers.
    // If this fails, its own error takes the place of `refused` and the outcome below doesn't
    // match.
    expect(store.getState().auth.connectedApps).toEqual(apps.slice(1));
    throw refused;
  });
  expect(await disconnect()).toEqual({ errMsg: 'failed', data: refused });
  // Only the list is restored; the source and the visible home stay as the disconnection left
  // them.
  expect(store.getState()).toMatchObject({
    auth: { connectedApps: apps },
    source: { source: 'local' },
    ui: { homeVisible: true },
  });
  expect(told).not.toHaveBeenCalled();

  disconnectApp.mockResolvedValue({ status: 200 });
  expect(await disconnect()).toEqual({ errMsg: 'success' });
  expect(store.getState().auth.connectedApps).toEqual(apps.slice(1));
  expect(told).toHaveBeenCalledExactlyOnceWith('google');
});

test('of two drives disconnected at once, only the one that the service keeps comes back', async () => {
  const store = startStore(auth.setConnectedApps(apps));
  vi.spyOn(getApi(), 'disconnectApp').mockImplementation(async ({ name }) => {
    if (name === 'google') throw new ApiError('refused');
    return { status: 200 };
  });
  // Both start before either is answered. Google must come back into the list as it is then,
  // without box.
  const outcomes = (['google', 'box'] as const).map((name) =>
    outcomeOf(store, (callback) => source.sagaDisconnectSource(name, callback)),
  );
  expect(await Promise.all(outcomes)).toMatchObject([{ errMsg: 'failed' }, { errMsg: 'success' }]);
  expect(store.getState().auth.connectedApps).toEqual(apps.slice(0, 1));
});

test('a drive stays disconnected, whenever the list of drives comes', async () => {
  const store = startStore(auth.setConnectedApps(apps));
  const answers: Record<string, () => void> = {};
  // Holds a reply back until the function kept under this name is called. The name is entered only
  // when the request is made, which the end of the test relies on.
  const held = <Answer>(name: string, answer: Answer) =>
    new Promise<Answer>((resolve) => {
      answers[name] = () => resolve(answer);
    });
  vi.spyOn(getApi(), 'listConnectedApps').mockImplementation(() => held('list', apps));
  vi.spyOn(getApi(), 'disconnectApp').mockImplementation(() => held('end', { status: 200 }));
  const after = (name?: string) => {
    if (name) answers[name]?.();
    // A timer runs after the promise steps already queued, so the workflows have gone as far as
    // they can.
    return new Promise((resolve) => setTimeout(resolve));
  };
  const names = () => store.getState().auth.connectedApps.map(({ name }) => name);

  store.dispatch(source.sagaUpdateConnectedSource());
  await after();
  // The list was asked for before this, so its reply still names google, which has to be left out.
  store.dispatch(source.sagaDisconnectSource('google'));
  await after('list');
  expect(names()).toEqual(['box']);

  // The service still has the drive, so nobody is to ask for it.
  delete answers.list;
  const connected = vi.fn();
  whenDisconnected('google').then(connected);
  store.dispatch(source.sagaUpdateConnectedSource());
  await after();
  // Neither the waiting promise nor the new request for the list may go ahead while the
  // disconnection is unanswered.
  expect([connected.mock.calls.length, 'list' in answers]).toEqual([0, false]);
  await after('end');
  expect([connected.mock.calls.length, 'list' in answers]).toEqual([1, true]);
});
