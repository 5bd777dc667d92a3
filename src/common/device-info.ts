import { Platform } from 'react-native';
import { Log } from '#core';
import { type DeviceFacts, type PlatformConstants, platformInfo } from '#native/platform-info';
import { deviceModels } from './device-models';

export type DeviceLanguage = 'en' | 'zh';
export type DeviceCountry = 'US' | 'CN';

class DeviceInfo {
  /** The model's name, or the identifier that the device gives for it. */
  deviceType: string;
  osVersion: string;
  readonly appVersion: string;
  /** The version as one number: 2.13.4 is 21304. */
  readonly appVersionNum: number;
  language: DeviceLanguage;
  readonly country: DeviceCountry;

  constructor(facts: PlatformConstants) {
    this.deviceType = deviceModels[facts.deviceType] ?? facts.deviceType;
    this.osVersion = facts.osVersion;
    this.appVersion = facts.appVersion;
    this.appVersionNum =
      Platform.OS === 'ios' ? versionNumber(facts.appVersion) : (platformInfo.appVersionNum ?? 0);
    this.language = facts.language === 'zh' ? 'zh' : 'en';
    this.country = facts.country === 'CN' ? 'CN' : 'US';
  }

  async getDeviceInfo(): Promise<DeviceFacts | undefined> {
    try {
      const facts = await platformInfo.getDeviceInfo();
      this.deviceType = facts.deviceType;
      this.osVersion = facts.osVersion;
      return facts;
    } catch {
      Log.debug('getDeviceInfo occur error');
      return undefined;
    }
  }

  makeCrash(): void {
    platformInfo.makeCrash();
  }
}

function versionNumber(version: string): number {
  const [major = 0, minor = 0, patch = 0] = version.split('.').map(Number);
  return 10_000 * major + 100 * minor + patch;
}

/** What the device says of itself, read once at start. */
export const deviceInfo = new DeviceInfo(platformInfo.getConstants());
