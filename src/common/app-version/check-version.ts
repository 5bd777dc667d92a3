/*
 * Asks the service for the oldest supported and the newest offered version, compares them with the
 * installed one and dispatches the verdict. If asking fails, the versions kept in storage are
 * judged instead. Where the failure counts as unanswered, the request also goes on in the
 * background and a differing answer is judged again. Storage carries the last offered version and
 * the time of the last reminder from one check to the next.
 */
import { Platform } from 'react-native';
import {
  actions,
  getApi,
  isUnanswered,
  Log,
  type Performing,
  untilAnswered,
  VersionStatues,
} from '#core';
import { deviceInfo } from '../device-info';
import { isVersionGreater, statusOf } from './versions';

/** What an interface keeps of earlier checks; everything is text. */
interface VersionStorage {
  saveMinSupportAppVersion(version: string): void;
  getMinSupportAppVersion(): Promise<string>;
  saveLatestAppVersion(version: string): void;
  getLatestAppVersion(): Promise<string>;
  saveLatestDeprecatedAlertTime(time: string): void;
  getLatestDeprecatedAlertTime(): Promise<string>;
}

interface VersionCheck {
  /** As the log calls it. */
  readonly device: 'pad' | 'phone';
  readonly storage: VersionStorage;
}

interface OfferedVersions {
  /** The oldest that the service still works with. */
  minVersion: string;
  /** In the application store. */
  curVersion: string;
}

async function askService(
  own: string,
  { device, storage }: VersionCheck,
): Promise<OfferedVersions> {
  const offered = await getApi().getMobileVersionConfig({
    platform: Platform.OS === 'android' ? 'android' : 'ios',
  });
  // Thrown before anything is saved, so an answer without a minimum leaves the remembered one in
  // place and the caller falls back to it.
  if (!offered.minVersion) throw new Error('The service names no version that it still supports.');
  const { minVersion, curVersion } = offered;
  Log.info(`Check ${device} version, self: ${own}, min: ${minVersion}, appStore: ${curVersion}`);
  // Only the minimum is saved here. The store version has to wait for the judgement, which
  // compares it with the one saved before.
  storage.saveMinSupportAppVersion(minVersion);
  return offered;
}

/** What the service said last, for when it can't be asked. */
function remembered(
  device: string,
  own: string,
  versions: OfferedVersions,
  error: unknown,
): OfferedVersions {
  const { minVersion, curVersion } = versions;
  Log.info(
    `Fetch ${device} version failed, self: ${own}, min: ${minVersion}, appStore: ${curVersion}`,
  );
  Log.errorNR('Fetch app version info failed: ', error);
  return versions;
}

/**
 * Finds out whether this installation is outdated; the update alert says so. Until the service can be
 * asked, what it said last counts.
 */
export async function checkVersion(
  store: Pick<Performing, 'dispatch'>,
  check: VersionCheck,
): Promise<void> {
  const { device, storage } = check;
  const own = deviceInfo.appVersion;
  // Read before asking, because a successful request overwrites the saved minimum.
  const known = {
    curVersion: await storage.getLatestAppVersion(),
    minVersion: await storage.getMinSupportAppVersion(),
  };
  let failure: unknown;
  const offered = await askService(own, check).catch((error) => {
    // Kept aside because the fallback turns the rejection into an ordinary value, and the kind of
    // failure is still needed below.
    failure = error;
    return remembered(device, own, known, error);
  });
  await judge(store, check, offered);
  // Not awaited, so the caller gets its result without waiting for the service to return.
  if (isUnanswered(failure)) void checkLater(store, check, known);
}

async function checkLater(
  store: Pick<Performing, 'dispatch'>,
  check: VersionCheck,
  known: OfferedVersions,
): Promise<void> {
  const offered = await untilAnswered(
    () => askService(deviceInfo.appVersion, check),
    () => true,
    1,
  );
  // Without an answer the first comparison is already true, so the second never reads from
  // undefined; the condition below then drops that case.
  const isNews =
    offered?.curVersion !== known.curVersion || offered.minVersion !== known.minVersion;
  if (offered && isNews) await judge(store, check, offered);
}

async function judge(
  { dispatch }: Pick<Performing, 'dispatch'>,
  { device, storage }: VersionCheck,
  { minVersion, curVersion: store }: OfferedVersions,
): Promise<void> {
  const own = deviceInfo.appVersion;
  // An empty minimum, as on a first start without an answer, forbids nothing. With a minimum of
  // 2.0 and 1.0 installed the check ends here, and neither the store version nor the reminder time
  // is touched.
  if (minVersion && isVersionGreater(minVersion, own)) {
    dispatch(actions.ui.updateVersionState(true, VersionStatues.NOTSUPPORT));
    Log.info(`Force to update ${device} app!`);
    return;
  }
  // Must be read before the new store version is saved below, or each version would look as if it
  // had been seen already.
  const lastSeen = await storage.getLatestAppVersion();
  const remindedAt = Number(await storage.getLatestDeprecatedAlertTime());
  const status = statusOf({ own, store, lastSeen, sinceReminder: Date.now() - remindedAt });
  if (!status) return;
  dispatch(actions.ui.updateVersionState(status !== VersionStatues.UPTODATE, status));
  // Say 2.3.1 is installed and the store newly has 2.4.0: the user is told, and version and time
  // are saved. A check two days later finds the same version within the seven days and yields up
  // to date.
  storage.saveLatestAppVersion(store);
  if (status === VersionStatues.DEPRECATED) {
    // Moves only when a reminder is given; saving it at every check would put the next reminder
    // off again and again.
    storage.saveLatestDeprecatedAlertTime(String(Date.now()));
  }
}
