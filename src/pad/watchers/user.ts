/*
 * Hands the signed-in user on to what lies outside the state: the native canvas, the data on the
 * device and analytics. Each effect depends only on the values it uses, so a new name alone
 * doesn't change the data.
 */
import { useEffect } from 'react';
import { Platform } from 'react-native';
import { deviceInfo } from '#common/device-info';
import { clientApplicationEnvIds, rudderStack } from '#core';
import { canvasModule } from '#native/canvas/module';
import { useAuthState } from '../accessors';
import { changeUser } from '../data/change-user';

/** Gives each user the boards that the device keeps for them. */
export function useUserIdWatcher(): void {
  const { userId, userName } = useAuthState();
  useEffect(() => void canvasModule.setUserName(userName), [userName]);
  useEffect(() => changeUser(userId), [userId]);
}

/** Tells analytics whose actions it sees. */
export function useRudderStackWatcher(): void {
  const { userId, userName, email } = useAuthState();

  useEffect(() => {
    // Nobody is identified while no user is known.
    if (!userId) return;
    const { appVersion, osVersion, deviceType, language, country } = deviceInfo;
    // React Native has isPad on iOS only, so any Android tablet gets the id for phones.
    const isPad = Platform.OS === 'ios' && Platform.isPad;
    const aid = isPad ? clientApplicationEnvIds.PAD : clientApplicationEnvIds.PHONE;
    const device = { appVersion, osVersion, deviceType, language, country, aid };
    rudderStack.identify({ userId, traits: { ...device, userName, email } });
  }, [userId, userName, email]);
}
