import type {
  ApplePencilDoubleTapTypes,
  AuthResult,
  BoardInfo,
  ColorFormats,
  PaginationPosition,
  SmartObjectConvertMode,
  SmartTextConvertMode,
  TeamInfo,
  ToolbarPensStyles,
  ToolbarPositions,
  ViewTypes,
} from '#core';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import { channelViewTypes } from './channel-view-types';
import { emailCache } from './email-cache';
import { type BoardLook, settings, type UnsentLook, userSettings } from './settings';

/** How many addresses the share dialog keeps for each user. */
export const LOCAL_EMAIL_CACHE_COUNT = 10;

const KEPT_SEARCHES = 5;

/** For changes whose callers don't wait; a failure has been logged. */
function start(change: Promise<unknown>): void {
  change.catch(() => {});
}

/**
 * The way to the settings of the tablet. Whatever is asked of one key happens in the order of the
 * calls. Reads always yield a value; `null` stands for nothing stored. Only operations that answer
 * with a promise of nothing, and `getAuthResult`, can fail.
 */
export const StorageManager = {
  saveAccessToken: (token: string) => settings.accessToken.write(token),
  getAccessToken: () => settings.accessToken.read(),

  saveAuthResult: (result: AuthResult) => settings.authResult.write(result),
  clearAuthResult: () => settings.authResult.remove(),
  async getAuthResult(): Promise<AuthResult> {
    const result = await settings.authResult.load();
    if (!result) throw new Error('No sign-in is stored.');
    return result;
  },

  saveDeviceToken: (token: string) => settings.deviceToken.write(token),
  getDeviceToken: () => settings.deviceToken.read(),
  saveDeviceId: (id: string) => settings.deviceId.write(id),
  getDeviceId: () => settings.deviceId.read(),
  saveDeviceTokenAutoLogin: (isOn: boolean) => settings.deviceTokenAutoLogin.write(isOn),
  getDeviceTokenAutoLogin: () => settings.deviceTokenAutoLogin.read(),

  /** Milliseconds as decimal text; empty when nobody is about to sign in. */
  saveBegunSignInTime: (time: string) => settings.begunSignInTime.write(time),
  getBegunSignInTime: () => settings.begunSignInTime.read(),

  /**
   * Forgets the sign-in, and tells the user when the device doesn't let go of it yet. It returns at
   * once, and yet whatever is stored after it stays.
   */
  clearDiskCache(): void {
    const { accessToken, deviceToken, deviceId, deviceTokenAutoLogin, authResult } = settings;
    const signIn = [accessToken, deviceToken, deviceId, deviceTokenAutoLogin, authResult];
    Promise.all(signIn.map((setting) => setting.remove())).catch(() =>
      showToast(T('toast-sign-out-unfinished')),
    );
    StorageManager.clearAllCachedEmail();
    StorageManager.saveActiveTeamId('');
    StorageManager.saveUserPreference('{}');
  },

  saveActiveTeamId: (id: string) => start(settings.activeTeamId.write(id)),
  getActiveTeamId: () => settings.activeTeamId.read(),
  saveTeams: (userId: string, teams: readonly TeamInfo[]) =>
    start(userSettings.teams(userId).write(teams)),
  getTeams: (userId: string) => userSettings.teams(userId).read(),
  saveConfig: (config: string) => start(settings.config.write(config)),
  getConfig: () => settings.config.read(),
  saveSource: (source: string) => start(settings.source.write(source)),
  getSource: () => settings.source.read(),

  /** For views, which need it while they draw; by the identifiers of user and channel. */
  get userChannelViewType() {
    return channelViewTypes.current;
  },
  saveUserChannelViewType: (userId: string, channelId: string, viewType: ViewTypes) =>
    start(channelViewTypes.set(userId, channelId, viewType)),
  saveUserDefaultViewType: (userId: string, viewType: ViewTypes) =>
    start(userSettings.defaultViewType(userId).write(viewType)),
  /** For accounts without a choice of their own. */
  saveTabletViewType: (viewType: ViewTypes) =>
    start(userSettings.defaultViewType('').write(viewType)),
  /** Also reads the view types of the channels again. */
  async getUserDefaultViewType(userId: string) {
    start(channelViewTypes.refresh(userId));
    const [own, tablet] = [userId, ''].map((id) => userSettings.defaultViewType(id).read());
    return (await own) ?? tablet ?? null;
  },

  saveShowLaserState: (isShown: boolean) => start(settings.showLaser.write(isShown)),
  getShowLaserState: () => settings.showLaser.read(),
  savePensStyle: (style: ToolbarPensStyles) => start(settings.pensStyle.write(style)),
  getPensStyle: () => settings.pensStyle.read(),
  saveFingerConvertToggle: (isOn: boolean) => start(settings.fingerConvert.write(isOn)),
  getFingerConvertToggle: () => settings.fingerConvert.read(),
  saveSmartGuideToggle: (boardId: string, isOn: boolean) =>
    start(settings.smartGuides.change((guides) => ({ ...guides, [boardId]: isOn }))),
  getSmartGuideToggle: async (boardId: string) =>
    (await settings.smartGuides.read())[boardId] !== false,

  saveAppTipRead: (ids: readonly string[], isRead: boolean) =>
    start(
      settings.readTips.change((tips) => ({
        ...tips,
        ...Object.fromEntries(ids.map((id) => [id, isRead])),
      })),
    ),
  getAppTipRead: () => settings.readTips.read(),
  resetAppTipRead: () => start(settings.readTips.remove()),

  /** Comments that the service hasn't answered to. */
  saveDrafts: (drafts: Readonly<Record<string, string>>) =>
    start(settings.commentDrafts.write(drafts)),
  getDrafts: () => settings.commentDrafts.read(),

  saveSkipNameBoardIds: (ids: readonly string[]) => start(settings.skipNameBoardIds.write(ids)),
  getSkipNameBoardIds: () => settings.skipNameBoardIds.read(),

  saveLatestAppVersion: (version: string) => start(settings.latestAppVersion.write(version)),
  getLatestAppVersion: () => settings.latestAppVersion.read(),
  clearLatestAppVersion: () => start(settings.latestAppVersion.remove()),
  saveMinSupportAppVersion: (version: string) =>
    start(settings.minSupportAppVersion.write(version)),
  getMinSupportAppVersion: () => settings.minSupportAppVersion.read(),
  /** Milliseconds as decimal text. */
  saveLatestDeprecatedAlertTime: (time: string) =>
    start(settings.latestDeprecatedAlertTime.write(time)),
  getLatestDeprecatedAlertTime: () => settings.latestDeprecatedAlertTime.read(),
  clearLatestDeprecatedAlertTime: () => start(settings.latestDeprecatedAlertTime.remove()),

  /** JSON of a `UserPreference`. */
  saveUserPreference: (preference: string) => start(settings.userPreference.write(preference)),
  /** On top of what is stored when its turn comes. */
  changeUserPreference: (update: (preference: string | null) => string) =>
    settings.userPreference.change(update),
  getUserPreference: () => settings.userPreference.load().catch(() => '{}'),

  /** The newest first. */
  saveSearchHistory: (userId: string, keywords: readonly string[]) =>
    start(userSettings.searchHistory(userId).write(keywords.slice(0, KEPT_SEARCHES))),
  /** On top of what is stored, which may not have been read yet. */
  changeSearchHistory: (
    userId: string,
    update: (keywords: readonly string[]) => readonly string[],
  ) => start(userSettings.searchHistory(userId).change((keywords) => [...update(keywords)])),
  getSearchHistory: (userId: string) => userSettings.searchHistory(userId).read(),
  clearSearchHistory: (userId: string) => start(userSettings.searchHistory(userId).remove()),

  saveUserSettingToolbarPosition: (userId: string, position: ToolbarPositions) =>
    start(userSettings.toolbarPosition(userId).write(position)),
  getUserSettingToolbarPosition: (userId: string) => userSettings.toolbarPosition(userId).read(),
  saveUserSettingColorFormat: (userId: string, format: ColorFormats) =>
    start(userSettings.colorFormat(userId).write(format)),
  getUserSettingColorFormat: (userId: string) => userSettings.colorFormat(userId).read(),
  saveUserSettingPaginationPosition: (userId: string, position: PaginationPosition) =>
    start(userSettings.paginationPosition(userId).write(position)),
  getUserSettingPaginationPosition: (userId: string) =>
    userSettings.paginationPosition(userId).read(),
  saveUserSettingSmartTextConvertMode: (userId: string, mode: SmartTextConvertMode) =>
    start(userSettings.smartTextConvertMode(userId).write(mode)),
  getUserSettingSmartTextConvertMode: (userId: string) =>
    userSettings.smartTextConvertMode(userId).read(),
  saveUserSettingSmartObjectConvertMode: (userId: string, mode: SmartObjectConvertMode) =>
    start(userSettings.smartObjectConvertMode(userId).write(mode)),
  getUserSettingSmartObjectConvertMode: (userId: string) =>
    userSettings.smartObjectConvertMode(userId).read(),
  saveUserSettingPencilDoubleTapType: (userId: string, type: ApplePencilDoubleTapTypes) =>
    start(userSettings.pencilDoubleTapType(userId).write(type)),
  getUserSettingPencilDoubleTapType: (userId: string) =>
    userSettings.pencilDoubleTapType(userId).read(),

  /** What the service has yet to hear of how a board is to look. */
  changeUnsentLook: (
    userId: string,
    { boardId, ...of }: Pick<BoardInfo, 'boardId'> & Omit<UnsentLook, keyof BoardLook>,
    update: (look: BoardLook) => BoardLook,
  ) =>
    start(
      userSettings.unsentLooks(userId).change(({ [boardId]: kept = {}, ...others }) => {
        const { backgroundColor, backgroundGrid } = kept;
        const look = update({ backgroundColor, backgroundGrid });
        const isSent = Object.values(look).every((value) => value === undefined);
        return isSent ? others : { ...others, [boardId]: { ...look, ...of } };
      }),
    ),
  /** By the identifiers of boards. */
  getUnsentLooks: (userId: string) => userSettings.unsentLooks(userId).read(),

  saveUserCanvasFollowAvatarShow: (userId: string, isShown: boolean) =>
    start(userSettings.followAvatarShow(userId).write(isShown)),
  getUserCanvasFollowAvatarShow: (userId: string) => userSettings.followAvatarShow(userId).read(),
  saveUserCanvasFollowLockFollowersScreen: (userId: string, isLocked: boolean) =>
    start(userSettings.followLockFollowersScreen(userId).write(isLocked)),
  getUserCanvasFollowLockFollowersScreen: (userId: string) =>
    userSettings.followLockFollowersScreen(userId).read(),

  /** Joined with commas. */
  saveCacheEmails: (userId: string, emails: string) => start(emailCache.save(userId, emails)),
  getCacheEmail: (userId: string) => emailCache.read(userId),
  clearCacheEmail: (userId: string) => start(emailCache.clear(userId)),
  clearAllCachedEmail: () => start(emailCache.clearUsers()),
};

start(channelViewTypes.refresh());
