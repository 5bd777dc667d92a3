/*
 * Writes debug lines sorted by channel. `annotationDebug` is a single `ChannelSwitch` that also
 * has one method for each channel except `All`; each method passes its values to `log`, which
 * drops them or hands them to `Log.debug`.
 */
import { Log } from './log';

export const AnnotationDebugChannel = {
  All: '',
  Reducer: 'reducer',
  Saga: 'saga',
  Socket: 'socket',
  CanvasIn: 'canvas-in',
  CanvasOut: 'canvas-out',
  CanvasViewportSync: 'canvas-viewport-sync',
  FilterPanel: 'filter-panel',
  ThreadReducer: 'reducer-thread',
  ThreadSaga: 'saga-thread',
  ThreadSocket: 'socket-thread',
} as const;
export type AnnotationDebugChannel =
  (typeof AnnotationDebugChannel)[keyof typeof AnnotationDebugChannel];

type Channel = Exclude<keyof typeof AnnotationDebugChannel, 'All'>;
type ChannelLogs = Record<Channel, (...values: unknown[]) => void>;

class ChannelSwitch {
  /**
   * Overrules the two fields below: after `setEnabled('saga')` nothing is written until this is
   * false.
   */
  disabled = true;
  all = false;
  enabled = new Set<AnnotationDebugChannel>();

  /**
   * Replaces the earlier choice; without arguments no channel remains chosen.
   */
  setEnabled(...channels: AnnotationDebugChannel[]): void {
    this.enabled = new Set(channels);
  }

  log(channel: AnnotationDebugChannel, ...values: unknown[]): void {
    if (this.disabled || !(this.all || this.enabled.has(channel))) return;
    Log.debug(`[annotation] [${channel}]`, ...values);
  }
}

function withChannels(logs: ChannelSwitch): ChannelSwitch & ChannelLogs {
  const names = Object.keys(AnnotationDebugChannel).filter(
    (name): name is Channel => name !== 'All',
  );
  // Methods go by key, lines by value: `CanvasIn(1)` writes `[annotation] [canvas-in]` and 1.
  const byChannel = Object.fromEntries(
    names.map((name) => [
      name,
      (...values: unknown[]) => logs.log(AnnotationDebugChannel[name], ...values),
    ]),
  ) as ChannelLogs;
  // The methods join the switch itself, so later changes to its fields take effect on them.
  return Object.assign(logs, byChannel);
}

/** Follows annotations through state, socket and canvas; a developer switches channels on. */
export const annotationDebug = withChannels(new ChannelSwitch());
