export const DriveApp = {
  GOOGLE: 'google',
  ONEDRIVE: 'onedrive',
  DROPBOX: 'dropbox',
  BOX: 'box',
} as const;
export type DriveApp = (typeof DriveApp)[keyof typeof DriveApp];

/** A user's consent that the client may use a cloud drive. */
export interface Grant {
  readonly app: DriveApp;
  readonly email: string;
  readonly accessToken: string;
  readonly expiresAt: number;
  readonly permission: 'edit' | 'view';
  isDefault: boolean;
}
