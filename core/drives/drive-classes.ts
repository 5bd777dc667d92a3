import type { TokenSource } from '../base/async/token-source';
import type { ProviderApp } from '../model/drives/providers';
import { Box } from './box';
import type { NetDriveInterface, NetDriveSetupConfig } from './contract/net-drive-interface';
import { Dropbox } from './dropbox';
import { GoogleDrive } from './google';
import { OneDrive } from './onedrive';

type DriveClass = new (tokenSrc: TokenSource, config: NetDriveSetupConfig) => NetDriveInterface;

/** The one place that knows which drives there are. */
export const driveClasses: Readonly<Record<ProviderApp, DriveClass>> = {
  google: GoogleDrive,
  dropbox: Dropbox,
  onedrive: OneDrive,
  box: Box,
};
