/*
 * Checks, on a fake clock, how `untilAnswered` repeats a failed question when `serviceSigns` tells
 * of failures, answers and returns. The signs are one shared object, so what a test does to them
 * outlasts it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ApiError } from '../errors';
import { serviceSigns } from './another-try';
import { untilAnswered } from './until-answered';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  // Left false, this would keep the next test's questions from being tried again.
  serviceSigns.isInSight = true;
  vi.useRealTimers();
});

const minutes = (count: number) => vi.advanceTimersByTimeAsync(count * 60_000);
const atOnce = () => vi.advanceTimersByTimeAsync(0);

/** A question that the service does not answer before it is told to. */
function question() {
  const ask = vi.fn((): Promise<string> => Promise.reject(new TypeError('unreached')));
  const answer = untilAnswered(ask, () => true);
  return { ask, answer };
}

test('what is not answered waits for the service, without asking on and on', async () => {
  const { ask, answer } = question();
  // The pauses of 1, 2, 4, 8, 16 and 30 seconds add up to 61, so two minutes outlast the tries
  // that come by themselves.
  await minutes(2);
  const tries = ask.mock.calls.length;
  expect(tries).toBeGreaterThan(2);
  await minutes(60);
  expect(ask).toHaveBeenCalledTimes(tries);

  // That others are answered as always is no news.
  serviceSigns.noteAnswer();
  await atOnce();
  expect(ask).toHaveBeenCalledTimes(tries);

  ask.mockResolvedValue('there');
  // After a noted failure the next answer counts as a return, which wakes the waiting question.
  serviceSigns.noteFailure();
  serviceSigns.noteAnswer();
  expect(await answer).toBe('there');
  serviceSigns.noteReturn();
  await minutes(2);
  expect(ask).toHaveBeenCalledTimes(tries + 1);
});

test('a question that alone fails is not repeated with each answer to others', async () => {
  const { ask } = question();
  await minutes(2);
  ask.mockClear();
  // Every round counts as a return, but late tries must also rest 30 seconds, so a minute has room
  // for three at most.
  for (let second = 0; second < 60; second += 1) {
    serviceSigns.noteFailure();
    serviceSigns.noteAnswer();
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(ask.mock.calls.length).toBeLessThanOrEqual(3);
});

test('nothing is asked again from the pocket, but soon after the user is back', async () => {
  const { ask, answer } = question();
  serviceSigns.isInSight = false;
  await minutes(10);
  serviceSigns.noteReturn();
  await atOnce();
  expect(ask).toHaveBeenCalledOnce();
  ask.mockResolvedValue('there');
  serviceSigns.isInSight = true;
  // The pause is a repeating timer, so its next tick notices that the user is back.
  await vi.advanceTimersByTimeAsync(1000);
  expect(await answer).toBe('there');
});

test('a refusal is an answer', async () => {
  const ask = vi.fn(() => Promise.reject(new ApiError('refused', { status: 404 })));
  expect(await untilAnswered(ask, () => true)).toBeUndefined();
  expect(ask).toHaveBeenCalledOnce();
});
