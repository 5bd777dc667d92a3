/*
 * Drives the toast stack through showToast and hideToast on a fake clock and reads what is left
 * from the element with the status role. Each test gets a freshly rendered stack; the clock is
 * faked only after that rendering has finished, and made real again before the cleanup.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TapGuard } from '#common/kit';
import type { ToastOptions } from '#common/toast-options';
import { renderInKit } from '../testing';
import { ToastStack } from '.';
import { hideToast, showToast } from './show-toast';

beforeEach(async () => {
  await renderInKit(<ToastStack />);
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
  cleanup();
});

const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
/** Long enough to come or to leave. */
const MOVE = 500;

/**
 * Moving the clock by 0 lets the toast render without using up any of its time.
 */
async function show(options: ToastOptions) {
  showToast(options);
  await pass(0);
}
/**
 * Message, remaining seconds and button labels run together, so "invites you5Follow" is a text, a
 * count of 5 and a button.
 */
const texts = () => Array.from(screen.getByRole('status').children, (toast) => toast.textContent);

test('plain notices share one place, and a new one starts the time again', async () => {
  await show({ text: 'one' });
  await pass(2000);
  await show({ text: 'two' });
  await show({ text: 'undo?', positiveText: 'Undo', autoHide: false });
  expect(texts()).toEqual(['two', 'undo?Undo']);
  // This is 4900 after the first notice, whose own 3000 would be over; the second still has 100 to
  // go.
  await pass(2900);
  expect(texts()).toContain('two');
  await pass(100 + MOVE);
  expect(texts()).toEqual(['undo?Undo']);
});

test('an invitation counts down and then acts, unless it is answered or replaced', async () => {
  const follow = vi.fn();
  const invitation = {
    key: 'follow',
    text: 'invites you',
    withCountDownCircle: true,
    countDown: 5000,
    positiveText: 'Follow',
    positiveCallback: follow,
    countDownCallback: follow,
  };
  await show(invitation);
  expect(texts()).toEqual(['invites you5Follow']);
  await pass(2000);
  expect(texts()).toEqual(['invites you3Follow']);
  await pass(3000 + MOVE);
  expect(follow).toHaveBeenCalledTimes(1);
  expect(texts()).toEqual([]);

  await show(invitation);
  await pass(2000);
  // The same key starts the count at 5 again instead of going on from 3.
  await show(invitation);
  expect(texts()).toEqual(['invites you5Follow']);
  fireEvent.click(screen.getByText('Follow'));
  // The second click meets a toast that is already leaving, so it adds no call: one from the time
  // running out and one from here make two.
  fireEvent.click(screen.getByText('Follow'));
  await pass(6000);
  expect(follow).toHaveBeenCalledTimes(2);

  await show(invitation);
  // The replacement brings no callback, so nothing is followed when its default 3000 are over.
  await show({ key: 'follow', mode: 'replace', text: 'taken back' });
  await pass(6000);
  expect(follow).toHaveBeenCalledTimes(2);
  // With nothing under the key, the replace mode adds no toast.
  await show({ key: 'follow', mode: 'replace', text: 'taken back' });
  expect(texts()).toEqual([]);
});

test('a tap that comes too late for a button of a toast is not for the canvas', async () => {
  const { container: canvas } = render(<TapGuard />);
  await show({ text: 'Follow?', negativeText: 'Not now', countDown: 1000 });
  await pass(900);
  expect(canvas.childElementCount).toBe(0);
  // Steps of 20 find the moment of leaving closely enough to check that the guard stands 300 later
  // and is gone after 400.
  while (texts().length > 0) await pass(20);
  await pass(300);
  expect(canvas.childElementCount).toBe(1);
  await pass(100);
  expect(canvas.childElementCount).toBe(0);
});

test('a toast that stays is hidden by its key', async () => {
  await show({ key: 'presentation-toast', text: 'stays', autoHide: false });
  await pass(60_000);
  expect(texts()).toEqual(['stays']);
  hideToast('another');
  await pass(MOVE);
  expect(texts()).toEqual(['stays']);
  hideToast('presentation-toast');
  // The first pass renders the toast with its time set to 0; the second runs that timer and the
  // leaving.
  await pass(0);
  await pass(MOVE);
  expect(texts()).toEqual([]);
});

test('a toast that comes just as the one before it is gone stays', async () => {
  const question = { key: 'view', text: 'Which view?', autoHide: false, negativeText: 'Cancel' };
  await show(question);
  // It has the same key but a new id, and withoutToast removes by id, so the end of the first
  // cannot take it along.
  showToast(question);
  fireEvent.click(screen.getByText('Cancel'));
  await pass(MOVE);
  expect(texts()).toEqual(['Which view?Cancel']);
});
