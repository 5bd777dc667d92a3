/*
 * Checks on a faked clock how long a notice stays and what makes it go, by reading the text of the
 * layer's status element.
 */
import { act, cleanup, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { actions, createAppStore, duringSignIn } from '#core';
import { installPhone } from '../../testing/phone';

await installPhone();
const { PhoneToastLayer, showToast } = await import('..');

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'requestAnimationFrame', 'Date'] });
  render(<PhoneToastLayer />);
});
afterEach(cleanup);

const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const shown = () => screen.getByRole('status').textContent;

test('the latest notice stays its time, also when it comes while another one leaves', async () => {
  act(() => showToast('one'));
  // Just past the 3000 that the first notice stays, so the second one comes while the first is
  // fading.
  await pass(3050);
  act(() => showToast('two'));
  // Still within the second notice's own 3000; if the end of the first fade emptied the text, it
  // would be gone by now.
  await pass(2900);
  expect(shown()).toBe('two');
  await pass(2000);
  expect(shown()).toBe('');
});

test('a notice goes with its user, and what fails with the sign-in is not told', async () => {
  const store = createAppStore();
  // The inner promise never settles, so `saving` can end only because the sign-in does.
  const saving = duringSignIn(() => new Promise(() => {})).catch(() => showToast('Not saved'));
  act(() => showToast('Renamed'));
  await pass(500);
  act(() => void store.dispatch(actions.auth.setAuthIdle()));
  await act(() => saving);
  await pass(1000);
  expect(shown()).toBe('');
  act(() => showToast('Welcome'));
  expect(shown()).toBe('Welcome');
});
