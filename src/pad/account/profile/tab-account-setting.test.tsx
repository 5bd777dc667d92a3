/*
 * Confirms the deletion in two ways before the first request is answered, and checks that the
 * service is asked once and one dialog follows.
 */
import { cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { holdAnswers } from '#common/testing/held-answers';
import { actions, getApi, mockUser } from '#core';
import { atWork } from '../../testing/at-work';
import { TabAccountSetting } from './tab-account-setting';

afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

test('an account is deleted once, by the return key and the button together', async () => {
  // The signed-in user needs an address, since it has to be typed to confirm.
  const email = 'maya@studio.test';
  const { draw } = await atWork(
    actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: { ...mockUser, email } }),
  );
  // The answer is held back, so that the request is still under way when the button follows the
  // return key.
  const deletion = holdAnswers(getApi(), 'requestDeleteAccount');
  draw(<TabAccountSetting />);
  const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
  press('Delete account');
  const field = screen.getByRole('textbox');
  fireEvent.change(field, { target: { value: email } });
  fireEvent.keyDown(field, { key: 'Enter' });
  press('Continue');
  expect(deletion.asked).toHaveLength(1);
  await deletion.answer({ status: 200 });
  expect(screen.getAllByRole('dialog', { name: 'Check your email' })).toHaveLength(1);
});
