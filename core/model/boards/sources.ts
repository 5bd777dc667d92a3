/** Where a board is stored: in the service's cloud, on the device or in a cloud drive of the user. */
export const Sources = {
  PLIM: 'plim',
  LOCAL: 'local',
  DROPBOX: 'dropbox',
  GOOGLE: 'google',
  ONEDRIVE: 'onedrive',
  BOX: 'box',
} as const;
export type BoardSource = (typeof Sources)[keyof typeof Sources];

export type DriveSource = Exclude<BoardSource, 'plim' | 'local'>;

const driveSources: ReadonlySet<string> = new Set<DriveSource>([
  Sources.BOX,
  Sources.ONEDRIVE,
  Sources.DROPBOX,
  Sources.GOOGLE,
]);

export function isPlimSource(source?: string): source is 'plim' {
  return source === Sources.PLIM;
}

export function isLocalSource(source?: string): source is 'local' {
  return source === Sources.LOCAL;
}

export function isDriveSource(source?: string): source is DriveSource {
  return source !== undefined && driveSources.has(source);
}
