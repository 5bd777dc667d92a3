import { type AuthResult, getApi, isRefusal } from '#core';
import { authTool } from '#native/auth-tool';
import { StorageManager } from '../../data/settings';
import { authenticate } from './sign-in';

/** How the service knows this device, so that it can be used without an account. */
export interface DeviceRegistration {
  deviceToken: string;
  deviceId: string;
}

async function storedRegistration(): Promise<DeviceRegistration | undefined> {
  const deviceToken = await StorageManager.getDeviceToken();
  const deviceId = await StorageManager.getDeviceId();
  return deviceToken && deviceId ? { deviceToken, deviceId } : undefined;
}

async function register(): Promise<DeviceRegistration> {
  const appleToken = await authTool.checkDevice();
  const uuid = await authTool.getDeviceUUID();
  const { deviceToken, deviceID: deviceId } = await getApi().registerIpadUser({
    device_uuid: uuid,
    apple_token: appleToken,
  });
  // A write that fails has been logged; the device registers again next time.
  StorageManager.saveDeviceToken(deviceToken).catch(() => {});
  StorageManager.saveDeviceId(deviceId).catch(() => {});
  return { deviceToken, deviceId };
}

async function getDeviceTokenAndId(): Promise<DeviceRegistration> {
  return (await storedRegistration()) ?? Promise.reject();
}

interface DeviceSignIn {
  authResult: AuthResult;
  deviceToken: string;
}

const signIn = async ({ deviceToken }: DeviceRegistration): Promise<DeviceSignIn> => ({
  authResult: await authenticate(deviceToken),
  deviceToken,
});

/** Tokens run out. A device that registers again is the same user as before. */
async function authIpadUser(): Promise<DeviceSignIn> {
  const stored = await storedRegistration();
  if (stored) {
    try {
      return await signIn(stored);
    } catch (error) {
      if (!isRefusal(error)) throw error;
    }
  }
  return signIn(await register());
}

/** The callback fails for a device that was never registered; it registers none. */
export const useGetDeviceTokenAndId = () => getDeviceTokenAndId;

/** The callback signs in without an account, as the user that the service keeps for this device. */
export const useAuthIpadUser = () => authIpadUser;
