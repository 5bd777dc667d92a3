import { Log } from '#core';
import { type PackagedFile, packagedFileAddress } from '#native/device/packaged-file';
import { plimModule } from '#native/plim';

/** A script that came from a server has its catalogues there; others are packaged with them. */
export async function readCatalogue(file: PackagedFile): Promise<string> {
  const address = packagedFileAddress(file);
  if (!/^(https?|data):/.test(address)) return plimModule.getRawResource(address);
  Log.debug('Dev server URL:', address);
  const response = await fetch(address);
  if (!response.ok) throw new Error(`Failed to get i18n asset: ${address}`);
  return response.text();
}
