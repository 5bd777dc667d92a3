import { DeviceEventEmitter } from 'react-native';
import type { HostEvents } from '#native/host-contract';

/** Events reach the script after the call that caused them has returned. */
export function sendEvent<Name extends keyof HostEvents>(
  name: Name,
  event: HostEvents[Name],
): void {
  queueMicrotask(() => DeviceEventEmitter.emit(name, event));
}
