/*
 * Decides at start whether the update alert must show. It reads the last known versions from
 * storage, then asks the service for the current ones; if that fails, the stored pair takes their
 * place. A version below the minimum ends the matter at once, before the reminder time is read.
 * Otherwise statusOf weighs the store's version, the one seen last and the time since the last
 * reminder, and its answer goes to the state.
 */
import { deviceInfo } from '#common/device-info';
import { actions, getApi, Log, makePerformer, VersionStatues } from '#core';
import { StorageManager } from '../../data/settings';
import { isNewer, statusOf } from './versions';

interface OfferedVersions {
  /** The oldest that the service still works with. */
  minVersion: string;
  /** In the application store. */
  curVersion: string;
}

async function askService(own: string): Promise<OfferedVersions> {
  const offered = await getApi().getMobileVersionConfig({ platform: 'ios' });
  // An answer without a minimum counts as a failed request, so it never overwrites the stored
  // minimum and the caller falls back on that one.
  if (!offered.minVersion) throw new Error('The service names no version that it still supports.');
  const { minVersion, curVersion } = offered;
  Log.info(`Check pad version, self: ${own}, min: ${minVersion}, appStore: ${curVersion}`);
  StorageManager.saveMinSupportAppVersion(minVersion);
  return offered;
}

/** What the service said last, for when it can't be asked. */
function remembered(own: string, versions: OfferedVersions, error: unknown): OfferedVersions {
  const { minVersion, curVersion } = versions;
  Log.info(`Fetch pad version failed, self: ${own}, min: ${minVersion}, appStore: ${curVersion}`);
  Log.errorNR('Fetch app version info failed: ', error);
  return versions;
}

/** Finds out whether this installation is outdated; the update alert says so. */
export const useUpdateAppVersionState = makePerformer(async ({ dispatch }): Promise<void> => {
  const own = deviceInfo.appVersion;
  const lastSeen = await StorageManager.getLatestAppVersion();
  const lastMinimum = await StorageManager.getMinSupportAppVersion();
  const { minVersion, curVersion: store } = await askService(own).catch((error) =>
    remembered(own, { minVersion: lastMinimum, curVersion: lastSeen }, error),
  );

  // An empty minimum, as when nothing was remembered, blocks nobody.
  if (minVersion && isNewer(minVersion, own)) {
    dispatch(actions.ui.updateVersionState(true, VersionStatues.NOTSUPPORT));
    Log.info('Force to update iPad app!');
    return;
  }
  // Number makes 0 of null or an empty text, so the last reminder then counts as decades ago.
  const remindedAt = Number(await StorageManager.getLatestDeprecatedAlertTime());
  const status = statusOf({ own, store, lastSeen, sinceReminder: Date.now() - remindedAt });
  if (!status) return;
  dispatch(actions.ui.updateVersionState(status !== VersionStatues.UPTODATE, status));
  // Saved only after statusOf has compared it with lastSeen, since the next run reads it back as
  // that.
  StorageManager.saveLatestAppVersion(store);
  if (status === VersionStatues.DEPRECATED) {
    StorageManager.saveLatestDeprecatedAlertTime(String(Date.now()));
  }
});
