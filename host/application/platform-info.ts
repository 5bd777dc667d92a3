/*
 * Tells the application which device it runs on and which version it has, from the device's
 * description and the package's version.
 */
import type { PlatformInfo } from '#native/platform-info';
import { version } from '../../package.json';
import type { Device } from '../device';

export function platformInfo(device: Device): PlatformInfo {
  const { platform, model, language, country } = device;
  // '1.4.2' gives 1, 4 and 2, and so 10402 as the number outside iOS. Minor and patch must stay
  // below 100 for the numbers to keep their order.
  const [major = 0, minor = 0, patch = 0] = version.split('.').map(Number);
  const facts = { deviceType: model, osVersion: platform.version };
  return {
    getConstants: () => ({ ...facts, appVersion: version, language, country }),
    appVersionNum: platform.os === 'ios' ? undefined : 10_000 * major + 100 * minor + patch,
    getDeviceInfo: async () => ({ ...facts, browser: navigator.userAgent, 'info.plist': {} }),
    makeCrash: () => window.location.replace('about:blank'),
  };
}
