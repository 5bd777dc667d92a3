import { addLocalOrDriveApi, DriveApi, isDriveSource, type NetDriveInterface } from '#core';
import { OfflineModule } from '../../data/database';

/** From now on the drive that was set up answers for the boards on it. */
export function registerDrive(netDrive: NetDriveInterface, userId: string): DriveApi {
  const { provider } = netDrive;
  if (!isDriveSource(provider)) throw new Error(`No boards are kept on "${provider}".`);
  const offlineModule = new OfflineModule({ userId, source: provider });
  const drive = new DriveApi({ netDrive, offlineModule, userId });
  addLocalOrDriveApi(provider, drive);
  return drive;
}
