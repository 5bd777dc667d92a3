/*
 * Gathers what the native side tells of the device behind one shared object. Constants are fetched
 * once, at the first read, and then kept. Later findings lie in a second record that takes
 * precedence over them, filled by the asynchronous query and by setting the language.
 */
import { Platform } from 'react-native';
import { Log } from '#core';
import { type DeviceFacts, type PlatformConstants, platformInfo } from '#native/platform-info';
import { deviceModels } from './device-models';

export type DeviceLanguage = 'en' | 'zh';
export type DeviceCountry = 'US' | 'CN';

/** What the device says of itself. It is asked at first use, so that all modules load without it. */
class DeviceInfo {
  private constants?: PlatformConstants;
  /**
   * Values learned after the start; a field left undefined lets the constant show through.
   */
  private newer: { deviceType?: string; osVersion?: string; language?: DeviceLanguage } = {};

  private get atStart(): PlatformConstants {
    this.constants ??= platformInfo.getConstants();
    return this.constants;
  }

  /** The model's name, or the identifier that the device gives for it. */
  get deviceType(): string {
    const { deviceType } = this.atStart;
    // A type from the later query is used as it came; only the constant is looked up among the
    // models.
    return this.newer.deviceType ?? deviceModels[deviceType] ?? deviceType;
  }

  get osVersion(): string {
    return this.newer.osVersion ?? this.atStart.osVersion;
  }

  get appVersion(): string {
    return this.atStart.appVersion;
  }

  /** The version as one number: 2.13.4 is 21304. */
  get appVersionNum(): number {
    return Platform.OS === 'ios'
      ? versionNumber(this.appVersion)
      : (platformInfo.appVersionNum ?? 0);
  }

  get language(): DeviceLanguage {
    return this.newer.language ?? (this.atStart.language === 'zh' ? 'zh' : 'en');
  }

  set language(language: DeviceLanguage) {
    this.newer.language = language;
  }

  get country(): DeviceCountry {
    return this.atStart.country === 'CN' ? 'CN' : 'US';
  }

  /**
   * Both fields are set only after the answer has arrived, so a failure leaves the earlier values
   * and gives undefined instead of rejecting.
   */
  async getDeviceInfo(): Promise<DeviceFacts | undefined> {
    try {
      const facts = await platformInfo.getDeviceInfo();
      this.newer.deviceType = facts.deviceType;
      this.newer.osVersion = facts.osVersion;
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
  // Minor and patch must stay below 100 for the order to hold: 2.100.0 gives 30000, the same as
  // 3.0.0.
  return 10_000 * major + 100 * minor + patch;
}

export const deviceInfo = new DeviceInfo();
