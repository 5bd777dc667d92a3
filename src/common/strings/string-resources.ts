/*
 * Picks a table by the language in the shared `deviceInfo` at the time of each call. Switching the
 * language therefore affects every instance, while tables handed out before stay as they were.
 */
import { type DeviceLanguage, deviceInfo } from '../device-info';

/** Interface texts in several languages, given out in that of the device. */
export class StringResources<Strings> {
  private readonly tables: Readonly<Record<DeviceLanguage, Strings>>;

  constructor(tables: Readonly<Record<DeviceLanguage, Strings>>) {
    this.tables = tables;
  }

  getStrings(): Strings {
    return this.tables[deviceInfo.language];
  }

  getAvailableLanguage(): DeviceLanguage[] {
    return ['en', 'zh'];
  }

  switchLanguage(language: DeviceLanguage): void {
    deviceInfo.language = language;
  }

  isChinese(): boolean {
    return deviceInfo.language === 'zh';
  }
}
