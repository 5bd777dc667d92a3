/*
 * Offers the connection state both on request and as events; the two carry the same report, so one
 * handler can serve both.
 */
import { eventSource, nativeModule } from '../lookup';

export interface NetworkReport {
  /** `null` while the platform doesn't know yet. */
  readonly connected: boolean | null;
}

export interface NetworkState {
  getState(): Promise<NetworkReport>;
}

export interface NetworkEvents {
  networkStateChanged: NetworkReport;
}

export const networkState = nativeModule('NetworkState');
export const networkEvents = eventSource<NetworkEvents>('NetworkState');
