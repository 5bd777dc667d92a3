/** The size of an image whose drive tells none. */
export const DEFAULT_IMAGE_WIDTH = 500;
export const DEFAULT_IMAGE_HEIGHT = 500;

/** Which part of a drive is browsed. */
export const DriveModes = {
  MY_DRIVE: 'my_drive',
  TEAM_DRIVE: 'team_drive',
  SHARED_WITH_ME: 'shared_with_me',
} as const;
export type DriveModes = (typeof DriveModes)[keyof typeof DriveModes];

export const defaultDriveMode: DriveModes = DriveModes.MY_DRIVE;

/** The files that a drive lists beside its folders. */
export const defaultMimeTypeFilter: readonly string[] = [
  'application/pdf',
  'image/png',
  'image/jpeg',
  'image/webp',
  'image/gif',
];

/** Where the page that asks the user for access to a drive is shown. */
export const oauthPlatforms = {
  IPAD: 'ipad',
  ANDROID: 'android',
  IOS: 'ios',
  MSTEAMS: 'msteams',
  WEB: 'web',
} as const;
export type OauthPlatform = (typeof oauthPlatforms)[keyof typeof oauthPlatforms];

/** The HTTP status with which a drive refuses its token. */
export const UN_AUTHENTICATE_CODE = 401;
