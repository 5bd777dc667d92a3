import { eventSource, nativeModule } from '../lookup';

/** The text that the flag service gives a user for each flag, such as "on" or "off". */
export type Treatments = Readonly<Record<string, string>>;

export interface FeatureFlagConfig {
  readonly core: { readonly authorizationKey: string; readonly key: string };
  readonly key?: string;
}

export interface FeatureFlagRequest {
  readonly flags: readonly string[];
  readonly userKey: string;
  readonly attributes: Readonly<Record<string, unknown>>;
  /** Sends `treatmentsChanged` whenever the service changes one of them. */
  readonly evalOnUpdate: boolean;
}

export interface FeatureFlagClient {
  initialize(config: FeatureFlagConfig): Promise<void>;
  getTreatments(request: FeatureFlagRequest): Promise<Treatments>;
}

export interface FeatureFlagEvents {
  treatmentsChanged: { readonly userKey: string; readonly treatments: Treatments };
}

export const featureFlagClient = nativeModule('FeatureFlagClient');
export const featureFlagEvents = eventSource<FeatureFlagEvents>('FeatureFlagClient');
