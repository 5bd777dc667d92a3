import { Platform } from 'react-native';
import { deviceInfo } from '#common/device-info';

/** How the tablet names itself to the service. */
export function getUserAgent(): string {
  const { osVersion, appVersion, deviceType } = deviceInfo;
  const platform = Platform.OS === 'ios' ? 'ios' : 'android';
  return `plim/pad (${[platform, osVersion, appVersion, deviceType].join(',')})`;
}
