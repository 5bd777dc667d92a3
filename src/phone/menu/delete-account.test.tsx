/*
 * Drives the question about deleting the account through its callbacks: two failures first, then
 * an answer that comes after the question was cancelled. The open questions are read from the
 * router, and the messages from the collected toasts.
 */
import { expect, test, vi } from 'vitest';
import { ApiError, getApi } from '#core';
import type { ModalAlertProps } from '../router';
import { installPhone, startPages } from '../testing/phone';

const { takeToasts } = await installPhone();
const { router } = await import('../router');
await startPages();
const { confirmAccountDeletion } = await import('./delete-account');

test('a refusal is told with its reason, and a late answer closes only the question that was asked', async () => {
  const request = vi.spyOn(getApi(), 'requestDeleteAccount');
  // Leaves out the first open page, the home, so that only the alerts above it remain.
  const questions = () =>
    router
      .getState()
      .open.slice(1)
      .map(({ props }) => props);
  router.replace('HomePage', {});
  confirmAccountDeletion();
  const [question] = questions() as ModalAlertProps[];
  request.mockRejectedValueOnce(new Error('time-out'));
  await question?.okCallBack?.();
  request.mockRejectedValueOnce(new ApiError('refused', { status: 403 }));
  await question?.okCallBack?.();
  // Both failures leave the question open for another try; only the one with status 403 names the
  // workspace.
  expect([questions().length, takeToasts()]).toEqual([
    1,
    ['Couldn’t send the email', 'Hand over your workspace first'],
  ]);

  // Holds the answer back until `answer` is called, so that another alert can take the question's
  // place meanwhile.
  let answer = () => {};
  request.mockReturnValue(new Promise((resolve) => (answer = () => resolve({ status: 200 }))));
  const sending = question?.okCallBack?.();
  question?.cancelCallBack?.();
  const signOut = { title: 'Sign Out' };
  router.push('ModalAlert', signOut);
  answer();
  await sending;
  expect([questions(), takeToasts()]).toEqual([[signOut], ['Please confirm in the email']]);
});
