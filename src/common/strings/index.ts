import { type DeviceLanguage, deviceInfo } from '../device-info';
import { type Strings, StringsEN } from './en';
import { StringsZH } from './zh';

export type { Strings };

const tables = new Map<DeviceLanguage, Strings>([
  ['en', StringsEN],
  ['zh', StringsZH],
]);

class StringResources {
  getStrings(): Strings | undefined {
    return tables.get(deviceInfo.language);
  }

  getAvailableLanguage(): DeviceLanguage[] {
    return [...tables.keys()];
  }

  switchLanguage(language: DeviceLanguage): void {
    deviceInfo.language = language;
  }

  isChinese(): boolean {
    return deviceInfo.language === 'zh';
  }
}

/** The interface texts in the language of the device. */
export const stringResources = new StringResources();
