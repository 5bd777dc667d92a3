import { Log } from '../../base/logging/log';
import { buildSettings } from '../../base/server/build-settings';
import type { AppState } from '../state';
import {
  ANONYMOUS,
  type FeatureFlagAction,
  type getTreatments,
  type initSplitSdk,
  type selectTreatmentValue,
} from './client';
import { type FlagApp, flags } from './flags';

export {
  type FeatureFlagAction,
  type FeatureFlagState,
  featureFlagReducer,
  getTreatments,
  initSplitSdk,
  selectTreatmentValue,
} from './client';

export interface FeatureFlagSdk {
  initSplitSdk: typeof initSplitSdk;
  getTreatments: typeof getTreatments;
  selectTreatmentValue: typeof selectTreatmentValue;
}

export interface FeatureFlagSetup {
  /** Of a store that runs functions given as actions. */
  dispatch: (action: FeatureFlagAction) => unknown;
  app: FlagApp;
  version: number | string;
  isProduction: boolean;
  userId?: string;
  attributes?: Readonly<Record<string, unknown>>;
}

let sdk: FeatureFlagSdk | undefined;

/** Installs the client of the flag service; a store does this once, before it sets up its flags. */
export function setupSplitSdk(client: FeatureFlagSdk): void {
  sdk = client;
}

/** Asks the service for the flags that concern this application, at start and after each sign-in. */
export function setupFeatureFlags({
  dispatch,
  app,
  version,
  isProduction,
  userId = '',
  attributes,
}: FeatureFlagSetup): void {
  if (!sdk) throw new Error('The feature flags have no client yet.');
  const { productionKey, otherKey } = buildSettings.featureFlags;
  const core = { authorizationKey: isProduction ? productionKey : otherKey, key: ANONYMOUS };
  dispatch(sdk.initSplitSdk({ config: userId ? { core, key: userId } : { core } }));
  Log.info(`Setup feature flags. app=${app}, version=${version}, key=${userId}.`);

  const described = { app_version: version, app, ...attributes };
  for (const evalOnUpdate of [true, false]) {
    const names = Object.keys(flags).filter(
      (name) => flags[name]?.evalOnUpdate === evalOnUpdate && flags[name].apps.includes(app),
    );
    if (names.length > 0) {
      dispatch(sdk.getTreatments(names, userId, described, evalOnUpdate));
    }
  }
}

type FlaggedState = Pick<AppState, 'auth' | 'featureFlags'>;

/** A flag keeps its default until the service says otherwise; an unknown one is off. */
export function getFeatureFlag({ auth, featureFlags }: FlaggedState, name: string): boolean {
  const userKey = auth.result?.user.userId ?? ANONYMOUS;
  const treatment = sdk?.selectTreatmentValue(featureFlags, name, userKey);
  return flags[name]?.isDefaultOn ? treatment !== 'off' : treatment === 'on';
}

export const featureFlagSelector = (name: string) => (state: FlaggedState) =>
  getFeatureFlag(state, name);
