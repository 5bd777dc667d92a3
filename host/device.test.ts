/*
 * Checks how the address of a page picks a device and its language, and that the picked platform
 * reaches React Native's Platform through setDevicePlatform.
 */
import { Platform } from 'react-native';
import { expect, test } from 'vitest';
import { chooseDevice } from './device';
import { setDevicePlatform } from './toolkit/platform';

test.each([
  ['', 'ios', true, 'en'],
  ['?device=iphone&lang=zh', 'ios', false, 'zh'],
  ['?device=android', 'android', false, 'en'],
])('the address "%s" asks for %s, tablet %s, in %s', (query, os, isPad, language) => {
  const device = chooseDevice(`http://localhost/${query}`);
  setDevicePlatform(device.platform);
  expect([Platform.OS, 'isPad' in Platform && Platform.isPad]).toEqual([os, isPad]);
  expect(Platform.select({ ios: 'ios', default: 'android' })).toBe(os);
  expect(device.language).toBe(language);
});

test('an unknown device is refused with the names of the others', () => {
  // Every plain object inherits toString, so a lookup with `in` would find it; Object.hasOwn finds
  // only the listed devices.
  expect(() => chooseDevice('http://localhost/?device=toString')).toThrow('ipad, iphone, android');
});
