/*
 * Runs the recovery of a session against a faked ping, a faked sign-in and stored tokens, and
 * reads the outcome from the store. Every test begins signed in with the token "first": if that is
 * still there, nothing was renewed; "account" or "device" tells which stored token was used, and
 * `undefined` means signed out.
 */
import { renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  ApiError,
  type AuthResult,
  actions,
  createAppStore,
  getApi,
  guestSocketHandler,
  mockTeam,
  mockUser,
} from '#core';
import { StorageManager } from '../../data/settings';
import { installTablet, stored } from '../../testing/tablet';
import { useRecoverHandler } from './recovery';

installTablet();

const resultOf = (accessToken: string): AuthResult => ({
  accessToken,
  sessionKey: '',
  user: { ...mockUser, userId: 'me' },
});
const ping = vi.fn<typeof fetch>();
/**
 * Gives back the token it was asked with, which lets a test see who was signed in again.
 */
const authUser = vi.fn(async ({ accessToken }: { accessToken: string }) => resultOf(accessToken));

function signedIn() {
  const store = createAppStore();
  store.dispatch(actions.auth.setAuthDone(resultOf('first')));
  const { result } = renderHook(useRecoverHandler, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const token = () => store.getState().auth.result?.accessToken;
  return { store, token, recover: result.current };
}

beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.stubGlobal('fetch', ping);
  vi.spyOn(getApi(), 'authUser').mockImplementation(authUser);
  // A list with a team in it keeps `fetchTeams` from creating one.
  vi.spyOn(getApi(), 'listTeams').mockResolvedValue({ teams: [{ ...mockTeam, teamId: 'plim.1' }] });
  // Unless a test says otherwise, the session is over and has to be renewed.
  ping.mockReset().mockImplementation(async () => Response.json({ status: 'invalid_session' }));
  authUser.mockClear();
  stored.open.clear();
  // With the open settings cleared, no automatic device sign-in is noted, so the account token is
  // the one used.
  stored.secure.set('access_token', 'account').set('device_token', 'device');
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('a forgotten session is renewed for whoever is signed in, with one ping', async () => {
  const account = signedIn();
  // The second call joins the check that is under way.
  await Promise.all([account.recover(), account.recover()]);
  expect(account.token()).toBe('account');
  expect(account.store.getState().team.teams).toHaveLength(1);
  expect(ping).toHaveBeenCalledTimes(1);
  const kept = () => StorageManager.getAuthResult();
  expect(await kept()).toMatchObject({ accessToken: 'account' });

  // Now the device token is used, and its result isn't saved: the kept one still belongs to the
  // account.
  stored.open.set('device_token_auto_login', 'true');
  const device = signedIn();
  await device.recover();
  expect(device.token()).toBe('device');
  expect(await kept()).toMatchObject({ accessToken: 'account' });
});

// The last three make the ping throw, the page because it can't be parsed as JSON. `recover`
// catches that before any attempt to sign in.
test.each<[string, () => Promise<Response>]>([
  ['a session that holds', async () => Response.json({ status: 'valid_session' })],
  ['no network', async () => Promise.reject(new TypeError('Network request failed'))],
  ['a failing service', async () => Response.json({ error: 1 }, { status: 500 })],
  ['a page in place of the answer', async () => new Response('<html>')],
])('%s changes nothing', async (_, answer) => {
  ping.mockImplementation(answer);
  const { recover, token } = signedIn();
  await recover();
  expect(token()).toBe('first');
  expect(authUser).not.toHaveBeenCalled();
});

// Only the 403 counts as an answer about the user; a lost network or a 502 leaves the old result
// in place.
test.each<[string, unknown, string | undefined]>([
  ['a service that goes away meanwhile', new TypeError('Network request failed'), 'first'],
  ['a service that fails', new ApiError('failed', { status: 502 }), 'first'],
  ['a refusal', new ApiError('refused', { status: 403 }), undefined],
])('%s while the session is renewed leaves signed in: %o', async (_, error, left) => {
  authUser.mockRejectedValueOnce(error);
  const { recover, token } = signedIn();
  await recover();
  expect(token()).toBe(left);
});

// `authenticate` throws before it asks the service, and that error isn't taken for a missing
// answer, so the user is signed out.
test('without a token nobody is signed in, and nothing is asked', async () => {
  stored.secure.clear();
  const { recover, token } = signedIn();
  await recover();
  expect(token()).toBeUndefined();
  expect(authUser).not.toHaveBeenCalled();
});

test.each([
  ['the session is checked', 'valid_session'],
  ['the session is found to be over', 'invalid_session'],
])('whoever signs out while %s stays signed out', async (_, status) => {
  const reconnect = vi.spyOn(guestSocketHandler, 'reconnect');
  const { recover, store, token } = signedIn();
  // The sign-out happens before the ping returns, so `recover` must stop whichever status it
  // reads.
  ping.mockImplementation(async () => {
    store.dispatch(actions.auth.setAuthIdle());
    return Response.json({ status });
  });
  await recover();
  expect(token()).toBeUndefined();
  expect(authUser).not.toHaveBeenCalled();
  expect(reconnect).not.toHaveBeenCalled();
});

test('whoever signs out while the session is renewed stays signed out', async () => {
  const { recover, store, token } = signedIn();
  // Here the user leaves one step later; without the check after `fetchTeams`, `setAuthDone` would
  // sign them in again.
  authUser.mockImplementationOnce(async ({ accessToken }) => {
    store.dispatch(actions.auth.setAuthIdle());
    return resultOf(accessToken);
  });
  await recover();
  expect(token()).toBeUndefined();
});

test('a check without an answer ends, and the next one is made', async () => {
  vi.useFakeTimers();
  // Never answers by itself and rejects only when the timeout aborts it.
  ping.mockImplementationOnce(
    (_, init) => new Promise((_, reject) => init?.signal?.addEventListener('abort', reject)),
  );
  const { recover, token } = signedIn();
  // Not awaited, as it can't settle until the clock is moved on.
  recover();
  // Exactly `PING_TIMEOUT`: the first check fails here and makes room for the next, which gets the
  // usual answer and renews the session.
  await vi.advanceTimersByTimeAsync(10_000);
  await recover();
  expect(token()).toBe('account');
});
