/*
 * Tests the hook that signs in again with a stored token or with the link that started the
 * application. It runs without pages: the router is reset, the storage is filled by hand, and the
 * hook's result and the store's state are watched. What matters is when the hook goes on trying,
 * which depends on the kind of failure, on `signInPage.isInUse` and on the length of the session.
 * Calls of `authUser` count the tries.
 */
import { act, cleanup, waitFor } from '@testing-library/react';
import { Linking } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ApiError, AsyncStates, actions, getApi, mockUser } from '#core';
import { sendNativeEvent } from '../../../host/testing';
import { installPhone, startPages, withState } from '../testing/phone';

/**
 * Comes before the dynamic imports, whose modules need the installed phone when they load.
 */
const { stored, takeToasts } = await installPhone();
await startPages();
const { router } = await import('../router');
const { useStoredSignIn } = await import('./stored-sign-in');
const { StorageManager } = await import('../data/storage-manager');
const { expectReturnLink, signInPage } = await import('./return-links');

const authUser = vi.spyOn(getApi(), 'authUser');
/**
 * Counts as no answer from the service, so the hook goes on trying; a refusal would end the tries.
 */
const timeout = new Error('Network request timeout after 5000 ms');

beforeEach(() => {
  router.reset('modal');
  // Module state that outlives a test: left true by `expectReturnLink`, it would stop the tries of
  // the next one.
  signInPage.isInUse = false;
  vi.spyOn(getApi(), 'listTeams').mockResolvedValue({ teams: [] });
  authUser.mockReset().mockResolvedValue({ accessToken: 't', sessionKey: 'k', user: mockUser });
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
  stored.clear();
  takeToasts();
});

async function start() {
  const { store, use } = withState();
  const isTrying = use(useStoredSignIn);
  await waitFor(() => expect(isTrying.current).toBe(false));
  // The hook stops trying before all follow-up work is done; one turn of the timers lets the rest
  // settle.
  await new Promise((resolve) => setTimeout(resolve));
  return { state: () => store.getState().auth.asyncState };
}
const findNetwork = () =>
  act(async () => sendNativeEvent('networkStateChanged', { connected: true }));

test('without a network the user stays signed in, and is so once it is back', async () => {
  stored.set('access_Token', 'known');
  // Start and first event fail, and the second event succeeds: three calls in all. Only the first
  // failure shows a toast.
  authUser.mockRejectedValueOnce(timeout).mockRejectedValueOnce(new TypeError('offline'));
  const { state } = await start();
  expect(takeToasts()).toEqual(['Network disconnected']);
  await findNetwork();
  expect([state(), takeToasts()]).toEqual([AsyncStates.IDLE, []]);
  await findNetwork();
  await waitFor(() => expect(state()).toBe(AsyncStates.DONE));
  expect(authUser).toHaveBeenCalledTimes(3);
});

test('a service that was away for minutes is found again though nothing tells of it', async () => {
  vi.useFakeTimers();
  stored.set('access_Token', 'known');
  authUser.mockRejectedValue(timeout);
  const { store, use } = withState();
  use(useStoredSignIn);
  // The asynchronous variant also lets promises settle between timers, which each try needs before
  // the next can be planned.
  const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
  // The first try has to fail before any other begins.
  await pass(0);
  // After ten minutes of failures the tries must still come often enough for one to fall within
  // the next 10 seconds.
  await pass(600);
  authUser.mockResolvedValue({ accessToken: 't', sessionKey: 'k', user: mockUser });
  await pass(10);
  expect(store.getState().auth.asyncState).toBe(AsyncStates.DONE);
});

const lockStorage = () =>
  vi.spyOn(stored, 'set').mockImplementationOnce(() => {
    // Thrown by the next write alone, which is the one made while signing out.
    throw new Error('The storage is locked.');
  });

test.each([
  ['who hasn’t signed out is signed in again', [], 14, AsyncStates.DONE],
  ['who has signed out stays so', [StorageManager.clearDiskCache], 14, AsyncStates.IDLE],
  [
    'who has signed out stays so though the phone couldn’t store that',
    [lockStorage, StorageManager.clearDiskCache],
    14,
    AsyncStates.IDLE,
  ],
  ['who is refused at once is left alone', [], 0, AsyncStates.IDLE],
])('at the end of a session %s', async (_, steps, hours, end) => {
  vi.useFakeTimers();
  stored.set('access_Token', 'known');
  const { store, use } = withState();
  use(useStoredSignIn);
  const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
  await pass(1);
  // Marks the sign-in page as used during the session. The hook has to take that back when the
  // session ends, or it would not try again.
  expectReturnLink();
  // 14 hours are far beyond the shortest session of 60 seconds. With 0 the session has lasted
  // about one second, so its end starts no new try.
  await pass(hours * 3600);
  for (const step of steps) step();
  act(() => void store.dispatch(actions.auth.setAuthIdle()));
  // Covers the pause of 500 ms before the stored token is tried.
  await pass(1);
  expect([store.getState().auth.asyncState, takeToasts()]).toEqual([end, []]);
  // Or the next test would find what the storage had refused.
  StorageManager.clearDiskCache();
  await pass(1);
});

test.each([
  ['was refused', new ApiError('', { status: 403 }), () => {}, 'Sign in failed'],
  ['gives way to another sign-in', timeout, expectReturnLink, 'Network disconnected'],
])('a token that %s isn’t tried again', async (_, failure, meanwhile, toast) => {
  stored.set('access_Token', 'known');
  authUser.mockRejectedValueOnce(failure);
  await start();
  // In the second case this sets `isInUse`, so the next try gives up although the failure alone
  // would allow it.
  meanwhile();
  await findNetwork();
  expect([takeToasts(), authUser.mock.calls.length]).toEqual([[toast], 1]);
});

test.each([
  ['signs in', 14, AsyncStates.DONE, []],
  ['comes too late', 16, AsyncStates.IDLE, ['Sign in failed']],
])('the link that starts the application %s after %i minutes', async (_, minutes, end, toasts) => {
  vi.spyOn(Linking, 'getInitialURL').mockResolvedValueOnce('plim-iphone://auth?access_token=new');
  // As an earlier run would have left it, with a time and no codes. 14 minutes lie within the
  // limit of 15, and 16 beyond it; with no stored token to fall back on, the late link is refused
  // with a toast.
  stored.set('begun_login_time', String(Date.now() - minutes * 60_000));
  const { state } = await start();
  expect([state(), takeToasts()]).toEqual([end, toasts]);
});
