/*
 * Lets an image fail for a minute and then come, to check what is shown meanwhile and how often it
 * is asked for.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Images } from './images';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('an image that could not be had is tried again, and shown as broken only until it comes', async () => {
  vi.useFakeTimers();
  const picture = { width: 64, height: 64, close() {} };
  vi.stubGlobal('createImageBitmap', async () => picture);
  let isThere = false;
  const find = vi.fn(async () =>
    isThere ? { file: new Blob(), size: [64, 64] as const } : undefined,
  );
  const arrived = vi.fn();
  const images = new Images(find, arrived);
  const look = () => images.take('https://photos.example/1', 64);

  expect(look()).toBeUndefined();
  await vi.advanceTimersByTimeAsync(500);
  expect([look(), images.isAwaited('https://photos.example/1')]).toEqual([undefined, true]);
  // Pauses double from one second, so tries fall at 0, 1, 3, 7, 15 and 31 seconds: six by now.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(look()).toBe('broken');
  expect(find.mock.calls.length).toBeLessThan(10);

  isThere = true;
  // Failed tries have called it as well.
  arrived.mockClear();
  images.retry();
  // The retry doesn't wait for the timer that is still set for second 63.
  await vi.advanceTimersByTimeAsync(0);
  expect(arrived).toHaveBeenCalledOnce();
  expect([look(), images.isAwaited('https://photos.example/1')]).toEqual([picture, false]);
});
