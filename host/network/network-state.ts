/*
 * Answers from `navigator.onLine`, both when asked and with an event whenever the browser goes
 * online or offline.
 */
import type { NetworkState } from '#native/device/network-state';
import { sendEvent } from '../events';

export function networkState(): NetworkState {
  const report = () => ({ connected: navigator.onLine });
  for (const change of ['online', 'offline']) {
    window.addEventListener(change, () => sendEvent('networkStateChanged', report()));
  }
  return { getState: async () => report() };
}
