import {
  DriveMimeTypeFilter,
  type DriveSource,
  NetDrive,
  type NetDriveInterface,
  netDriveApi,
} from '#core';

/** Sets up a drive for the boards on it, for which it may ask the user for consent. */
export const setUpDrive = (provider: DriveSource): Promise<NetDriveInterface> =>
  netDriveApi.netDriveSetup(
    { provider, mimeTypeFilter: DriveMimeTypeFilter, platform: NetDrive.oauthPlatforms.IPAD },
    true,
  );
