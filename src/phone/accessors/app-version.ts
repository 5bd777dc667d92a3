import { Linking } from 'react-native';
import { checkVersion } from '#common/app-version/check-version';
import { makePerformer } from '#core';
import { StorageManager } from '../data/storage-manager';

/** The callback finds out whether this installation is outdated; the home tells the user. */
export const useUpdateVersionStateWithAppVersion = makePerformer((store) =>
  checkVersion(store, { device: 'phone', storage: StorageManager }),
);

/** The scheme of the application that this one follows. */
export const isOldAppInstalled = (): Promise<boolean> =>
  Linking.canOpenURL('plim://').catch(() => false);
