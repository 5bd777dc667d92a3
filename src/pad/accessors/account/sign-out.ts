import { Appearance } from 'react-native';
import { actions, makePerformer, netDriveApi } from '#core';
import { StorageManager } from '../../data/settings';

/** Forgets the user on this device; the service isn't told. */
export const useSignOut = makePerformer(({ dispatch }) => {
  StorageManager.clearDiskCache();
  netDriveApi.removeAllCachedNetDrive();
  dispatch(actions.ui.clearLandingInfo());
  dispatch(actions.auth.setAuthIdle());
  // The next person may not want what this one had chosen.
  dispatch(actions.ui.setDarkMode(Appearance.getColorScheme() === 'dark'));
  netDriveApi.removeAllCachedNetDrive();
});
