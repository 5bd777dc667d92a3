/*
 * Maps providers to the classes of their drives. Drives in the record are constructed with a token
 * source and a configuration, whereas makeOtherDrive builds the remaining ones from the
 * configuration alone.
 */
import type { TokenSource } from '../base/async/token-source';
import { Log } from '../base/logging/log';
import type { ProviderApp } from '../model/drives/providers';
import { Box } from './box';
import type { NetDriveInterface, NetDriveSetupConfig } from './contract/net-drive-interface';
import { Dropbox } from './dropbox';
import { GoogleDrive } from './google';
import { GoogleSearch } from './image-search/google-search';
import { LocalDrive } from './local/local-drive';
import { OneDrive } from './onedrive';
import { MockNetDrive } from './sample/mock-net-drive';

type CloudDriveClass = new (
  tokenSrc: TokenSource,
  config: NetDriveSetupConfig,
) => NetDriveInterface;

/** Those for whose use the user's consent is needed. */
export const cloudDrives: Readonly<Record<ProviderApp, CloudDriveClass>> = {
  google: GoogleDrive,
  dropbox: Dropbox,
  onedrive: OneDrive,
  box: Box,
};

/** The sample takes the place of whatever there is no drive for. */
export function makeOtherDrive(config: NetDriveSetupConfig): NetDriveInterface {
  // A local drive without an adapter ends at the sample too, but without the log entry, which is
  // kept for providers that are neither 'local' nor 'mock'. A cloud provider passed in here would
  // also get the sample.
  const { provider, localDriveAdapter } = config;
  if (provider === 'search') return new GoogleSearch(config);
  if (provider === 'local' && localDriveAdapter) return new LocalDrive(localDriveAdapter, config);
  if (provider !== 'local' && provider !== 'mock') Log.debug('unknown provider: ', provider);
  return new MockNetDrive(undefined, config);
}
