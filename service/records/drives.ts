export const DriveApp = {
  GOOGLE: 'google',
  ONEDRIVE: 'onedrive',
  DROPBOX: 'dropbox',
  BOX: 'box',
} as const;
export type DriveApp = (typeof DriveApp)[keyof typeof DriveApp];

/** One person may have several with the same drive. */
export interface DriveAccount {
  readonly app: DriveApp;
  readonly email: string;
}

/** A user's consent that the client may use a cloud drive. */
export interface Grant extends DriveAccount {
  /** What the drive takes for a while; the service gets a new one as long as the consent stands. */
  accessToken: string;
  expiresAt: number;
  readonly permission: 'edit' | 'view';
  isDefault: boolean;
  isWithdrawn: boolean;
}
