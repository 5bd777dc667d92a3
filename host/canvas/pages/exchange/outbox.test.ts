/*
 * Drives an Outbox on fake time with one step that stays unconfirmed: each question is answered at
 * once, the answer makes the outbox send the step again, and the counts of questions, sends and
 * reported waits are compared.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { stepsFor } from '#drawing';
import * as pb from '#protocol';
import type { Line } from './line';
import { Outbox } from './outbox';
import type { OwnStep, OwnSteps } from './own-steps';

afterEach(() => void vi.useRealTimers());

test('the service is asked only now and then about a step that it does not take for now', async () => {
  vi.useFakeTimers();
  const [step = new pb.PageEvent()] = stepsFor([{ to: new pb.DrawPath.Stroke().setId(1) }]);
  const waiting: OwnStep[] = [{ pageId: 'page', messageId: 1, order: 1, step }];
  const own = Object.assign(waiting, { ofPage: () => waiting }) as unknown as OwnSteps;
  // Answering in a microtask lets the outbox finish its look first; the step stays in the list, so
  // it is still unconfirmed.
  const ask = vi.fn(() => queueMicrotask(() => outbox.answered('page')));
  const waits = vi.fn();
  const outbox = new Outbox('board', own, { upload: vi.fn(), refuse: vi.fn(), waits, ask });
  const send = vi.fn(() => true);
  outbox.line = { isOpen: true, send } as unknown as Line;
  await vi.advanceTimersByTimeAsync(60_000);
  // Looks come each second: the step is late at 4 s, then asked about again once over 10 s have
  // passed, at 15, 26, 37, 48 and 59 s, which makes six.
  expect(ask.mock.calls.length).toBeLessThan(7);
  // The first time, and after each answer.
  expect(send).toHaveBeenCalledTimes(1 + ask.mock.calls.length);
  // Nobody is told meanwhile that all has arrived.
  expect(waits.mock.calls).toEqual([['short'], ['long']]);
});
