import { AppState } from 'react-native';
import createSagaMiddleware from 'redux-saga';
import {
  type AppStore,
  createAppStore,
  type FeatureFlagSetup,
  getTreatments,
  initSplitSdk,
  rootSagas,
  selectTreatmentValue,
  serviceSigns,
  setupFeatureFlags,
  setupSplitSdk,
} from '#core';
import { isProduction } from '../build-flags';
import { deviceInfo } from '../device-info';

/**
 * The state of one interface, with its background work running. Each interface has one from the
 * moment it is loaded, shown or not.
 */
export function startStore(app: FeatureFlagSetup['app']): AppStore {
  const workflows = createSagaMiddleware();
  const store = createAppStore(workflows);
  workflows.run(rootSagas);
  AppState.addEventListener('change', (state) => {
    serviceSigns.isInSight = state !== 'background';
  });
  setupSplitSdk({ initSplitSdk, getTreatments, selectTreatmentValue });
  setupFeatureFlags({
    dispatch: store.dispatch,
    app,
    version: deviceInfo.appVersionNum,
    isProduction,
  });
  return store;
}
