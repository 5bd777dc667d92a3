import type { ComponentType } from 'react';
import { DeviceEventEmitter, NativeModules } from 'react-native';
import type { HostEvents, HostModules } from '#native/host-contract';
import { nativeViews } from './toolkit/native-parts';
import { type DevicePlatform, setDevicePlatform } from './toolkit/platform';

type FakeModules = { readonly [Name in keyof HostModules]?: Partial<HostModules[Name]> };

/**
 * Puts fakes in the place of native modules, for the rest of the test file or until they are
 * replaced. Members that the test doesn't need may be left out; `undefined` takes a module away.
 */
export function installModules(modules: FakeModules): void {
  Object.assign(NativeModules, modules);
}

/** Sends an event as the native side would. */
export function sendNativeEvent<Name extends keyof HostEvents>(
  name: Name,
  event: HostEvents[Name],
): void {
  DeviceEventEmitter.emit(name, event);
}

export function installViews(views: Readonly<Record<string, ComponentType<never>>>): void {
  for (const [name, view] of Object.entries(views)) {
    nativeViews.set(name, view as ComponentType<object>);
  }
}

const platforms = {
  ipad: { os: 'ios', isPad: true, version: '18.2' },
  iphone: { os: 'ios', isPad: false, version: '18.2' },
  android: { os: 'android', isPad: false, version: '35' },
} as const satisfies Record<string, DevicePlatform>;

/** Tests run on an iPad unless they say otherwise. Import what reads the platform after this. */
export function setDevice(device: keyof typeof platforms): void {
  setDevicePlatform(platforms[device]);
}
