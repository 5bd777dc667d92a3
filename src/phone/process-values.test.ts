/*
 * Loads the process values with a window that is wider than it is high, and checks that the
 * shorter side becomes the width. Platform and window are faked before the import, as the values
 * are worked out while the module loads.
 */
import { Dimensions } from 'react-native';
import { expect, test, vi } from 'vitest';
import { installModules } from '../../host/testing';
import { setDevicePlatform } from '../../host/toolkit/platform';

const facts = { deviceType: '', appVersion: '', osVersion: '', language: 'en', country: '' };
installModules({ PlatformInfo: { getConstants: () => facts } });
setDevicePlatform({ os: 'ios', isPad: false, version: '18.2' });
const sideways = { width: 844, height: 390, scale: 3, fontScale: 1 };
vi.spyOn(Dimensions, 'get').mockReturnValue(sideways);
await import('./process-values');

test('a phone held sideways at its start has upright pages', () => {
  expect([PHONE__WIDTH__, PHONE__HEIGHT__]).toEqual([390, 844]);
});
