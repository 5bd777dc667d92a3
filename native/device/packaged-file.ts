import { Image } from 'react-native';

/** What importing a file that is no script gives: the bundler's number or address for it. */
export type PackagedFile = number | string;

/**
 * Where a packaged file can be read. A script that came from a server has its files there, under a
 * web address; any other address is for `getRawResource` of `plimModule`.
 */
export function packagedFileAddress(file: PackagedFile): string {
  return Image.resolveAssetSource(typeof file === 'string' ? { uri: file } : file).uri;
}
