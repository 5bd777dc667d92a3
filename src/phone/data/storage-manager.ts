import { Setting } from '#common/settings/setting';
import { signInStorage } from '#common/settings/sign-in-storage';
import { plainText, record } from '#common/settings/text-forms';
import { secureStorage, type TextStorage } from '#native/device/storage';

const text = (key: string, storage?: TextStorage) =>
  new Setting({ key, form: plainText, missing: '', storage });

const accessToken = text('access_Token', signInStorage(secureStorage));
const begunSignInTime = text('begun_login_time', secureStorage);
const minSupportAppVersion = text('min_support_app_version');
const latestAppVersion = text('latest_app_version');
const latestDeprecatedAlertTime = text('latest_deprecated_alert_time');
const drafts = new Setting<Readonly<Record<string, string>>>({
  key: 'comment_drafts',
  form: record(),
  missing: {},
});

/** For changes that nobody waits for; a failure has been logged. */
function start(change: Promise<unknown>): void {
  change.catch(() => {});
}

/**
 * What the phone keeps between its runs. Almost everything is text; what was never stored or can't be
 * read is the empty one.
 */
export const StorageManager = {
  saveToken: (token: string) => start(accessToken.write(token)),
  getToken: () => accessToken.read(),
  clearToken: () => start(accessToken.write('')),
  clearDiskCache: () => start(accessToken.write('')),

  /** See `BegunSignIn`. */
  saveBegunSignInTime: (time: string) => begunSignInTime.write(time),
  getBegunSignInTime: () => begunSignInTime.read(),

  /** Reads ahead, and tells whether the storage can be read. */
  resumeDiskCache: () =>
    accessToken.load().then(
      () => true,
      () => false,
    ),

  /** Comments that aren't sent yet. */
  saveDrafts: (texts: Readonly<Record<string, string>>) => start(drafts.write(texts)),
  getDrafts: () => drafts.read(),

  saveMinSupportAppVersion: (version: string) => start(minSupportAppVersion.write(version)),
  getMinSupportAppVersion: () => minSupportAppVersion.read(),

  saveLatestAppVersion: (version: string) => start(latestAppVersion.write(version)),
  getLatestAppVersion: () => latestAppVersion.read(),
  clearLatestAppVersion: () => start(latestAppVersion.remove()),

  /** In milliseconds, as decimal text. */
  saveLatestDeprecatedAlertTime: (time: string) => start(latestDeprecatedAlertTime.write(time)),
  getLatestDeprecatedAlertTime: () => latestDeprecatedAlertTime.read(),
  clearLatestDeprecatedAlertTime: () => start(latestDeprecatedAlertTime.remove()),
};
