/*
 * Checks two holders of fetched values on a fake clock: `TokenSource`, which renews a token once
 * it expires, and `ReadCacheEntry`, which keeps what it has read. In both, a failed fetch must not
 * destroy the value already held.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ApiError } from '../errors';
import { ReadCacheEntry } from './read-cache-entry';
import { TokenSource } from './token-source';

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));
afterEach(() => void vi.useRealTimers());

test('a token serves strictly until it expires, or until it is cleared', async () => {
  let fetched = 0;
  const source = new TokenSource(async () => {
    fetched += 1;
    return { accessToken: `token ${fetched}`, expiry: new Date(Date.now() + 1000).toISOString() };
  });
  expect(await source.token).toBe('token 1');
  vi.setSystemTime(1_000_999);
  expect(await source.token).toBe('token 1');
  // The token was fetched at 1,000,000 with 1000 milliseconds to live. It still serves at
  // 1,000,999, but at exactly 1,001,000 it counts as expired.
  vi.setSystemTime(1_001_000);
  expect(await source.token).toBe('token 2');
  source.clearToken();
  expect(await source.token).toBe('token 3');
});

test('a forced refresh gives up at once, another after three calls; both keep the old token', async () => {
  const fetchToken = vi.fn().mockRejectedValue(new Error('refused'));
  const source = new TokenSource<{ accessToken: string }>(fetchToken);
  source.tokenInfo = { accessToken: 'old' };
  await expect(source.refresh(true)).rejects.toThrow('refused');
  expect(fetchToken).toHaveBeenCalledTimes(1);
  // The expectation is attached before the clock moves, so the rejection has a handler when it
  // comes.
  const refresh = expect(source.refresh()).rejects.toThrow('refused');
  await vi.advanceTimersByTimeAsync(6000);
  await refresh;
  // One call from the forced refresh and three from the other.
  expect(fetchToken).toHaveBeenCalledTimes(4);
  expect(source.tokenInfo).toEqual({ accessToken: 'old' });
});

test('whoever is refused a token hears of it at once', async () => {
  const refusal = new ApiError('refused', { status: 403 });
  const fetchToken = vi.fn().mockRejectedValue(refusal);
  const refresh = expect(new TokenSource(fetchToken).refresh()).rejects.toBe(refusal);
  await vi.advanceTimersByTimeAsync(6000);
  await refresh;
  // A 403 ends the refresh after one call, where the plain Error above led to three.
  expect(fetchToken).toHaveBeenCalledTimes(1);
});

test('a failed reading yields nothing but leaves the value that was held', async () => {
  const read = vi
    .fn()
    .mockResolvedValueOnce(null)
    .mockResolvedValueOnce('first')
    .mockRejectedValueOnce('gone');
  const entry = new ReadCacheEntry<string, string>('key', read);
  expect(await entry.getValue()).toBeNull();
  // The null from the first reading was not kept, so this reads again.
  expect(await entry.getValue()).toBe('first');
  expect(await entry.getValue(true)).toBeNull();
  expect(entry.lastError).toBe('gone');
  // Served from the held value: the count stays at three readings, the failed one included.
  expect(await entry.getValue()).toBe('first');
  expect(read).toHaveBeenCalledTimes(3);
  expect(read).toHaveBeenCalledWith('key');
});
