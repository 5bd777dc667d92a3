/*
 * Holds four polls open on a fake clock and answers them out of order.
 */
import { expect, test, vi } from 'vitest';
import { pollEmailLogin } from './poll-email-login';

test('of polls that overtake each other only the first good reply counts', async () => {
  vi.useFakeTimers();
  const answers: ((reply: Response) => void)[] = [];
  vi.stubGlobal('fetch', () => new Promise((resolve) => answers.push(resolve)));
  const onValidated = vi.fn();
  const onError = vi.fn();
  pollEmailLogin('code', onValidated, onError);
  // One request a second: `answers[0]` to `answers[3]` now wait.
  await vi.advanceTimersByTimeAsync(4000);

  answers[3]?.(Response.json({ validated: false }));
  answers[0]?.(new Response('busy', { status: 503 }));
  answers[2]?.(Response.json({ validated: true, access_token: 'one' }));
  // Lets the first token end the polling before the second arrives.
  await vi.advanceTimersByTimeAsync(1);
  answers[1]?.(Response.json({ validated: true, access_token: 'another' }));
  await vi.advanceTimersByTimeAsync(5000);
  expect(onValidated.mock.calls).toEqual([['one']]);
  // Five more seconds brought no fifth request, since the timer was cleared.
  expect(answers).toHaveLength(4);
  expect(onError).toHaveBeenCalledOnce();
});
