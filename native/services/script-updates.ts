import { eventSource, nativeModule } from '../lookup';

export interface ScriptUpdates {
  /** The number of each status by its name. */
  getConstants(): { readonly statuses: Readonly<Record<string, number>> };
  /** Looks for a newer script and fetches it; completes when that is over. */
  sync(options: { readonly deploymentKey: string }): Promise<void>;
}

export interface ScriptUpdateEvents {
  scriptUpdateStatus: { readonly status: number };
  scriptUpdateProgress: { readonly receivedBytes: number; readonly totalBytes: number };
}

export const scriptUpdates = nativeModule('ScriptUpdates');
export const scriptUpdateEvents = eventSource<ScriptUpdateEvents>('ScriptUpdates');
