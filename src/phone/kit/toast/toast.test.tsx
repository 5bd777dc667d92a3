import { act, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { installPhone } from '../../testing/phone';

await installPhone();
const { PhoneToastLayer, showToast } = await import('..');

test('the latest notice stays its time, also when it comes while another one leaves', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'requestAnimationFrame', 'Date'] });
  render(<PhoneToastLayer />);
  const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  const shown = () => screen.getByRole('status').textContent;

  act(() => showToast('one'));
  await pass(3050);
  act(() => showToast('two'));
  await pass(2900);
  expect(shown()).toBe('two');
  await pass(2000);
  expect(shown()).toBe('');
});
