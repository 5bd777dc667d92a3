import { checkVersion } from '#common/app-version/check-version';
import { makePerformer } from '#core';
import { StorageManager } from '../data/settings';

/** Finds out whether this installation is outdated; the update alert says so. */
export const useUpdateAppVersionState = makePerformer((store) =>
  checkVersion(store, { device: 'pad', storage: StorageManager }),
);
