import {
  addLocalOrDriveApi,
  DriveApi,
  type DriveSource,
  isDriveSource,
  type NetDriveInterface,
} from '#core';
import { OfflineModule } from '../../data/database';

const registered = new Map<DriveSource, DriveApi>();

/** The boards of a drive that is set up: nobody needs to wait for it again. */
export function findDrive(provider: DriveSource, userId: string): DriveApi | undefined {
  const drive = registered.get(provider);
  return drive?.userId === userId && !drive.isOutdated ? drive : undefined;
}

/** From now on the drive that was set up answers for the boards on it. */
export function registerDrive(netDrive: NetDriveInterface, userId: string): DriveApi {
  const { provider } = netDrive;
  if (!isDriveSource(provider)) throw new Error(`No boards are kept on "${provider}".`);
  const known = findDrive(provider, userId);
  if (known) return known;
  const offlineModule = new OfflineModule({ userId, source: provider });
  const drive = new DriveApi({ netDrive, offlineModule, userId });
  addLocalOrDriveApi(provider, drive);
  registered.set(provider, drive);
  return drive;
}
