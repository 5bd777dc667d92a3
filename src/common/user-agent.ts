import { Platform } from 'react-native';
import { deviceInfo } from './device-info';

/** How an interface names itself to the service. */
export function userAgentOf(name: 'pad' | 'mobile'): string {
  const { osVersion, appVersion, deviceType } = deviceInfo;
  const platform = Platform.OS === 'ios' ? 'ios' : 'android';
  return `plim/${name} (${[platform, osVersion, appVersion, deviceType].join(',')})`;
}
