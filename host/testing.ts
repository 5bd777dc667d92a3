import type { ComponentType } from 'react';
import { DeviceEventEmitter, NativeModules } from 'react-native';
import type { HostEvents, HostModules, HostViews } from '#native/host-contract';
import { nativeViews } from './toolkit/native-parts';

type FakeModules = { readonly [Name in keyof HostModules]?: Partial<HostModules[Name]> };

/**
 * Puts fakes in the place of native modules, for the rest of the test file or until they are
 * replaced. Members that the test doesn't need may be left out; `undefined` takes a module away.
 */
export function installModules(modules: FakeModules): void {
  Object.assign(NativeModules, modules);
}

/** Stands in for a module whose commands matter to no test: it takes them all. */
export const silentModule = <Module extends object>(): Module =>
  new Proxy({} as Module, { get: () => () => {} });

/** Sends an event as the native side would. */
export function sendNativeEvent<Name extends keyof HostEvents>(
  name: Name,
  event: HostEvents[Name],
): void {
  DeviceEventEmitter.emit(name, event);
}

/** Hands the script a link that somebody has opened. */
export { receiveLink } from './toolkit/linking';

export function installViews(
  views: {
    readonly [Name in keyof HostViews]?: ComponentType<never>;
  },
): void {
  for (const [name, view] of Object.entries(views)) {
    nativeViews.set(name, view as ComponentType<object>);
  }
}
