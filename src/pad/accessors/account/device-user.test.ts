/*
 * Checks that a stored device token is replaced only after the service refuses it, while a lost
 * network passes the error on and registers nothing.
 */
import { expect, test, vi } from 'vitest';
import { ApiError, getApi, mockUser } from '#core';
import { installModules } from '../../../../host/testing';
import { installTablet, stored } from '../../testing/tablet';
import { useAuthIpadUser } from './device-user';

installTablet();
installModules({
  AuthTool: { checkDevice: async () => 'apple', getDeviceUUID: async () => 'uuid' },
});

test('a device whose token has run out registers again, and only then', async () => {
  // Token and id are both needed; with one missing the device would register at once.
  stored.secure.set('device_token', 'old');
  stored.open.set('device_id', 'id');
  const register = vi.spyOn(getApi(), 'registerIpadUser');
  register.mockResolvedValue({ deviceToken: 'new', deviceID: 'id' });
  const lost = new TypeError('Network request failed');
  const signIn = vi.spyOn(getApi(), 'authUser').mockRejectedValueOnce(lost);
  const authIpadUser = useAuthIpadUser();
  await expect(authIpadUser()).rejects.toBe(lost);
  expect(register).not.toHaveBeenCalled();

  // Refuses "old" alone, so the second attempt succeeds only with the token that registering gave.
  signIn.mockImplementation(async ({ accessToken }) => {
    if (accessToken === 'old') throw new ApiError('refused', { status: 403 });
    return { accessToken, sessionKey: '', user: mockUser };
  });
  expect(await authIpadUser()).toMatchObject({ deviceToken: 'new' });
  // `register` starts this write without waiting for it.
  expect(stored.secure.get('device_token')).toBe('new');
});
