/*
 * Types the host's analytics client and looks it up by name. `setup` has to complete before
 * `identify` and `track` are called; those two return nothing, so callers get no result to wait
 * for.
 */
import { nativeModule } from '../lookup';

type Values = Readonly<Record<string, unknown>>;

export interface AnalyticsOptions {
  readonly dataPlaneUrl: string;
  readonly trackAppLifecycleEvents: boolean;
  readonly recordScreenViews: boolean;
}

export interface AnalyticsClient {
  /** Completes when the client can take calls. */
  setup(writeKey: string, options: AnalyticsOptions): Promise<void>;
  identify(userId: string, traits: Values, options?: Values): void;
  track(event: string, properties: Values, options?: Values): void;
}

export const analyticsClient = nativeModule('AnalyticsClient');
