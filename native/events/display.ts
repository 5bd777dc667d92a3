import { DeviceEventEmitter } from 'react-native';
import type { EventSource } from '../lookup';

export interface DisplayEvents {
  /** 2: the display is lit. */
  onDisplayStateChanged: { readonly displayState: number };
}

/** Sent on the channel of the device; no module stands behind it. */
export const displayEvents: EventSource<DisplayEvents> = DeviceEventEmitter;
