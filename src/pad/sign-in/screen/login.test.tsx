import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { getApi } from '#core';
import { installModules, receiveLink } from '../../../../host/testing';
import { installTablet } from '../../testing/tablet';

installTablet();
const authWithUrl = vi.fn();
const closeAuthView = vi.fn();
installModules({ AuthTool: { authWithUrl, closeAuthView } });
const { renderInKit } = await import('../../kit/testing');
const { LoginScreen } = await import('.');

test('a token that comes by link counts only while somebody here is signing in', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const never = new Promise<never>(() => {});
  vi.spyOn(getApi(), 'getMobileVersionConfig').mockReturnValue(never);
  const authUser = vi.spyOn(getApi(), 'authUser').mockReturnValue(never);
  const initialDataRef = { current: { url: null, openBoardInfo: null } };
  await renderInKit(<LoginScreen initialDataRef={initialDataRef} />);
  const google = await screen.findByRole('button', { name: 'Continue with Google' });

  await act(async () => receiveLink('plim-pad://auth?access_token=foreign'));
  expect(authUser).not.toHaveBeenCalled();

  fireEvent.click(google);
  await vi.waitFor(() =>
    expect(authWithUrl).toHaveBeenCalledWith(
      expect.stringMatching(/\/v1\/oauth\/r\/google\?app=ipad$/),
    ),
  );
  await act(async () => receiveLink('plim-pad://auth?access_token=own'));
  expect(authUser.mock.calls).toEqual([[{ accessToken: 'own' }]]);
  expect(closeAuthView).toHaveBeenCalled();
});
