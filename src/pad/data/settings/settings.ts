/*
 * Declares what is kept between runs as `Setting` objects that join a storage key with a text
 * form, a default and, where it matters, a particular storage. `settings` holds those that exist
 * once on the device, while `userSettings` builds them on demand with the user id in the key.
 * Sign-in data goes through wrappers around the credential storage or the open one. Keys and forms
 * describe texts that devices already hold: under a renamed key the old value is no longer found
 * and the default takes its place.
 */
import { Setting } from '#common/settings/setting';
import { signInStorage } from '#common/settings/sign-in-storage';
import {
  commaSeparated,
  flag,
  list,
  oneOf,
  plainText,
  record,
  type TextForm,
} from '#common/settings/text-forms';
import {
  ApplePencilDoubleTapTypes,
  type AuthResult,
  type BoardInfo,
  ColorFormats,
  paginationPositions,
  smartObjectConvertModes,
  smartTextConvertModes,
  type TeamInfo,
  ToolbarPensStyles,
  ToolbarPositions,
  ViewTypes,
} from '#core';
import { keyValueStorage, type TextStorage } from '#native/device/storage';
import { credentialStorage } from './credential-storage';

/**
 * The names are identifiers, such as those of boards for the smart guides.
 */
type Flags = Readonly<Record<string, boolean>>;

/** By the identifiers of user and channel. */
export type ViewTypesByUser = Readonly<Record<string, Readonly<Record<string, ViewTypes>>>>;

/** How a board is to look for all who open it. */
export type BoardLook = Partial<Pick<BoardInfo, 'backgroundColor' | 'backgroundGrid'>>;

/** With what it takes to tell of it while the board isn't open. */
export type UnsentLook = BoardLook &
  Partial<Pick<BoardInfo, 'boardType' | 'source'>> & {
    /** Of the drive that the board is on. */
    account?: string;
  };

/** Somebody whose e-mail cache is kept, and when it last changed in milliseconds. */
interface CachedUser {
  readonly userId: string;
  /**
   * When the e-mail cache is full, the user with the smallest value here is dropped for a new one.
   */
  readonly time: number;
}

/**
 * Null tells that there is no usable choice, so the reader decides what applies. A word that
 * `oneOf` doesn't know ends up the same: 'huge' as a pens style reads as null.
 */
const optional = <Value>(key: string, form: TextForm<Value>) =>
  new Setting({ key, form, missing: null });
/**
 * A missing text and an empty one read alike. Where the difference matters, `optional` with
 * `plainText` keeps it, as for `userPreference`.
 */
const text = (key: string, storage?: TextStorage) =>
  new Setting({ key, form: plainText, missing: '', storage });
/**
 * The default goes in twice, for a missing key and for a text that is no flag: 'perhaps' reads as
 * true for `showLaser` but as false for `deviceTokenAutoLogin`.
 */
const toggle = (key: string, missing: boolean, storage?: TextStorage) =>
  new Setting({ key, form: flag(missing), missing, storage });
/**
 * An absent entry is simply undefined in the map, so its meaning is up to the reader.
 */
const flags = (key: string) => new Setting<Flags>({ key, form: record(), missing: {} });

/**
 * The storage beneath also finds what still lies in the open one and moves it, so settings given
 * this wrapper take part in the move.
 */
const credentials = signInStorage(credentialStorage);
/**
 * Device id and automatic sign-in stay in the open storage, under a wrapper apart from that of the
 * credentials.
 */
const registration = signInStorage(keyValueStorage);

/** What the tablet keeps between its runs: under which key, in which form, with which default. */
export const settings = {
  accessToken: text('access_token', credentials),
  authResult: new Setting({
    key: 'as_auth_result',
    form: record<AuthResult>(({ user }) => typeof user?.userId === 'string' && user.userId !== ''),
    missing: null,
    storage: credentials,
  }),
  deviceToken: text('device_token', credentials),
  deviceId: text('device_id', registration),
  deviceTokenAutoLogin: toggle('device_token_auto_login', false, registration),

  begunSignInTime: text('begun_sign_in_time', credentials),

  activeTeamId: text('active_team_id'),
  config: text('config'),
  source: text('ss_source'),

  channelViewTypes: new Setting<ViewTypesByUser>({
    key: 'setting_channel_view_type',
    form: record(),
    missing: {},
    isReplaceable: true,
  }),
  showLaser: toggle('setting_show_laser', true),
  pensStyle: optional('setting_pens_style', oneOf(ToolbarPensStyles)),
  smartGuides: flags('board_setting_smart_guide'),
  fingerConvert: toggle('as_finger_convert', true),
  userPreference: optional('guest_user_preference', plainText),
  readTips: flags('app_tip_read'),
  commentDrafts: new Setting<Readonly<Record<string, string>>>({
    key: 'comment_drafts',
    form: record(),
    missing: {},
  }),
  skipNameBoardIds: new Setting<readonly string[]>({
    key: 'user_canvas_skip_rename_board_ids',
    form: commaSeparated,
    missing: [],
  }),

  emailUsers: new Setting({ key: 'cache_email_user', form: list<CachedUser>(), missing: [] }),
  /** Written by earlier versions, for all users. */
  sharedEmails: text('cache-emails'),

  latestAppVersion: text('latest_app_version'),
  minSupportAppVersion: text('min_support_app_version'),
  latestDeprecatedAlertTime: text('latest_deprecated_alert_time'),
};

/** What each user of the device has for themselves. */
export const userSettings = {
  // Each call builds a new `Setting`; user '42' gets the key `as_teams42`. A stored text that is
  // no list, such as `{}`, reads as an empty one.
  teams: (userId: string) =>
    new Setting({ key: `as_teams${userId}`, form: list<TeamInfo>(), missing: [] }),
  // The key is the bare user id. `emailCache` changes this text together with the entry in
  // `emailUsers`, so writing it alone would leave a list that is never evicted.
  emails: (userId: string) => text(userId),
  defaultViewType: (userId: string) =>
    optional(`setting_default_view_type${userId}`, oneOf(ViewTypes)),
  searchHistory: (userId: string) =>
    new Setting({
      key: `search_history${userId}`,
      form: list<string>(),
      missing: [],
      isReplaceable: true,
    }),
  toolbarPosition: (userId: string) =>
    optional(`user_setting_toolbar_position${userId}`, oneOf(ToolbarPositions)),
  // Has a real default in place of null, so readers get a format even when the stored word is
  // unknown: 'cmyk' reads as `HEX`.
  colorFormat: (userId: string) =>
    new Setting({
      key: `user_setting_color_format${userId}`,
      form: oneOf(ColorFormats),
      missing: ColorFormats.HEX,
    }),
  paginationPosition: (userId: string) =>
    optional(`user_setting_pagination_position${userId}`, oneOf(paginationPositions)),
  smartTextConvertMode: (userId: string) =>
    optional(`user_setting_smart_text_convert_mode${userId}`, oneOf(smartTextConvertModes)),
  smartObjectConvertMode: (userId: string) =>
    optional(`user_setting_smart_object_convert_mode${userId}`, oneOf(smartObjectConvertModes)),
  pencilDoubleTapType: (userId: string) =>
    optional(`user_setting_pencil_double_tap${userId}`, oneOf(ApplePencilDoubleTapTypes)),
  /** By the identifiers of boards. */
  unsentLooks: (userId: string) =>
    new Setting<Readonly<Record<string, UnsentLook>>>({
      key: `user_unsent_looks${userId}`,
      form: record(),
      missing: {},
      isReplaceable: true,
    }),
  // Without a stored choice this is on, while the lock that follows is off.
  followAvatarShow: (userId: string) => toggle(`user_canvas_follow_avatar_show${userId}`, true),
  followLockFollowersScreen: (userId: string) =>
    toggle(`user_canvas_follow_lock_followers_screen${userId}`, false),
};
