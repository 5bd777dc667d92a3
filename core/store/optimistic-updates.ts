import { Log } from '../base/logging/log';
import type { AppAction, AppDispatch } from './actions';

const HOLD_TIME = 3000;

export interface StateUpdate<Payload extends unknown[]> {
  /** The creator of the change. */
  action: (...payload: Payload) => AppAction;
  /** Names the thing changed, such as a board's identifier followed by the field. */
  key: string;
  params: Payload;
  /** The service reports the change; otherwise the user made it here. */
  isRemote: boolean;
}

interface PendingState {
  action: unknown;
  key: string;
  /** Makes the change with the latest value known. */
  latest: () => AppAction;
  timeoutID?: ReturnType<typeof setTimeout>;
}

/**
 * Shows at once what the user changes. While that is on its way, the service still reports older
 * values; they wait until things have settled, and then the latest one counts.
 */
export class AsyncStateManager {
  private dispatch?: AppDispatch;
  private readonly pendingStates = new Set<PendingState>();

  get initialized(): boolean {
    return this.dispatch !== undefined;
  }

  init({ dispatch }: { dispatch: AppDispatch }): void {
    this.dispatch = dispatch;
  }

  update<Payload extends unknown[]>({ action, key, params, isRemote }: StateUpdate<Payload>): void {
    if (!this.dispatch) {
      Log.errorNR('AsyncStateManager not initialized');
      return;
    }
    const latest = () => action(...params);
    const pending = this.find(action, key);
    if (pending) pending.latest = latest;
    if (isRemote && pending) return;
    this.dispatch(latest());
    if (!isRemote) this.hold(pending ?? { action, key, latest });
  }

  private find(action: unknown, key: string): PendingState | undefined {
    return [...this.pendingStates].find((state) => state.action === action && state.key === key);
  }

  private hold(state: PendingState): void {
    clearTimeout(state.timeoutID);
    state.timeoutID = setTimeout(() => {
      this.pendingStates.delete(state);
      this.dispatch?.(state.latest());
    }, HOLD_TIME);
    this.pendingStates.add(state);
  }
}

export const asyncStateManager = new AsyncStateManager();
