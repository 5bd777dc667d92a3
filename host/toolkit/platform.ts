import { Platform as WebPlatform } from 'react-native-web';

/** What the toolkit tells the script about the device that the page stands for. */
export interface DevicePlatform {
  readonly os: 'ios' | 'android';
  readonly isPad: boolean;
  readonly version: string;
}

let device: DevicePlatform = { os: 'ios', isPad: true, version: '18.2' };

/** Must come before the script loads: it reads its platform at once and for good. */
export function setDevicePlatform(platform: DevicePlatform): void {
  device = platform;
}

export const Platform = {
  isTV: false,
  isVision: false,
  isMacCatalyst: false,
  get OS() {
    return device.os;
  },
  get isPad() {
    return device.isPad;
  },
  /** A number on Android, a text on iOS, as the native toolkit has it. */
  get Version() {
    return device.os === 'android' ? Number.parseInt(device.version, 10) : device.version;
  },
  get isTesting() {
    return WebPlatform.isTesting;
  },
  get constants() {
    return { ...WebPlatform.constants, osVersion: device.version };
  },
  select<T>(choices: { readonly [platform: string]: T }): T | undefined {
    return choices[device.os] ?? choices.native ?? choices.default;
  },
};
