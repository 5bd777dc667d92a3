import { type DriveSource, NetDrive, netDriveApi, whenDisconnected } from '#core';
import { tellSetUpFailure } from './set-up-failure';

/** Asks the user for consent if need be. The list of connected drives follows by itself. */
export function connectDrive(provider: DriveSource): void {
  whenDisconnected(provider)
    .then(() => netDriveApi.netDriveSetup({ provider, platform: NetDrive.oauthPlatforms.IPAD }))
    .catch(tellSetUpFailure);
}
