/*
 * Checks both ways of trying again: `Retry`, which counts calls, and `retry`, whose task decides
 * for itself. Fake timers make the pauses pass at once, and `outcome` turns a failure into its
 * message, so that results and failures are compared alike.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Retry, retry } from './retry';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Fails so many times before it succeeds. */
function failing(times: number) {
  let calls = 0;
  return vi.fn(async () => {
    calls += 1;
    if (calls <= times) throw new Error(`failure ${calls}`);
    return 'done';
  });
}

/** What came of it, once every pause is over. */
async function outcome(promise: Promise<unknown>): Promise<unknown> {
  // The handler has to be attached before the timers run, or a rejection during them would count
  // as unhandled.
  const settled = promise.catch((error: Error) => error.message);
  await vi.runAllTimersAsync();
  return settled;
}

test.each([
  { limit: 3, failures: 2, result: 'done', calls: 3 },
  { limit: 3, failures: 3, result: 'failure 3', calls: 3 },
  { limit: 1, failures: 1, result: 'failure 1', calls: 1 },
  { limit: 0, failures: 50, result: 'done', calls: 51 },
])('$limit calls against $failures failures', async ({ limit, failures, result, calls }) => {
  const operation = failing(failures);
  const onError = vi.fn();
  expect(await outcome(new Retry(limit, 10).wait(operation, onError))).toBe(result);
  expect(operation).toHaveBeenCalledTimes(calls);
  // The hook sees the last failure too: three calls that end in `done` give two errors, three that
  // all fail give three.
  expect(onError).toHaveBeenCalledTimes(result === 'done' ? calls - 1 : calls);
});

test('one object counts across its waits', async () => {
  const tries = new Retry(3);
  expect(await outcome(tries.wait(failing(2)))).toBe('done');
  // The first wait used up two of the three calls, so this single failure is the third and final
  // one.
  expect(await outcome(tries.wait(failing(1)))).toBe('failure 1');
});

test('the error hook ends the tries by failing', async () => {
  const operation = failing(5);
  const hook = () => Promise.reject(new Error('stop'));
  expect(await outcome(new Retry(3).wait(operation, hook))).toBe('stop');
  expect(operation).toHaveBeenCalledTimes(1);
});

test('a task that tries again waits first and yields what the last call gives', async () => {
  const waited: number[] = [];
  let calls = 0;
  const result = retry<string>(
    (tryAgain) => {
      calls += 1;
      // Calls 1 and 2 ask for pauses of 100 and 200; the third answers.
      return calls < 3 ? tryAgain(calls * 100) : `after ${calls}`;
    },
    async (milliseconds) => void waited.push(milliseconds),
  );
  expect(await result).toBe('after 3');
  expect(waited).toEqual([100, 200]);
});
