/*
 * Checks how useMissingPicture recovers from a picture that failed to load. The hook gives a flag
 * that tells whether the picture is missing and a function that reports the failure. One test lets
 * retries run on a fake clock, the other recovers through signs from the service without waiting.
 */
import { act, renderHook } from '@testing-library/react';
import { Image } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { serviceSigns } from '#core';
import { useMissingPicture } from './missing-picture';

afterEach(() => void vi.useRealTimers());

test('a picture whose answer got lost comes by itself, one that is nowhere is given up', async () => {
  vi.useFakeTimers();
  const load = vi.spyOn(Image, 'prefetch').mockRejectedValueOnce('lost').mockResolvedValue(true);
  const { result, rerender } = renderHook(useMissingPicture, { initialProps: 'face' });
  const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
  act(() => result.current[1]());
  await pass(1);
  // The retry after one second is the one that fails; the next, two seconds later, succeeds.
  expect(result.current[0]).toBe(true);
  await pass(2);
  expect(result.current[0]).toBe(false);

  // The reset also forgets earlier calls, so the count below starts from zero.
  load.mockReset().mockRejectedValue('missing');
  rerender('nowhere');
  act(() => result.current[1]());
  for (const pause of [1, 2, 4, 8, 16, 30]) await pass(pause);
  expect(result.current[0]).toBe(true);
  // In 61 seconds there are four tries, and the last two pauses bring none.
  expect(load).toHaveBeenCalledTimes(4);
});

test('a picture out of reach is shown again at once when the service is back', () => {
  const { result, rerender } = renderHook(useMissingPicture, { initialProps: 'face' });
  const isMissing = () => result.current[0];
  act(() => result.current[1]());
  expect(isMissing()).toBe(true);
  act(() => serviceSigns.noteAnswer());
  // An answer with no failure before it does not count as a return of the service.
  expect(isMissing()).toBe(true);
  rerender('other');
  expect(isMissing()).toBe(false);
  rerender('face');
  act(() => {
    serviceSigns.noteFailure();
    serviceSigns.noteAnswer();
  });
  expect(isMissing()).toBe(false);
});
