import { fileSystem } from '#native/device/file-system';
import { T } from '../../i18n';

/** Where people find the files that the application saves for them. */
export const rootDir = '/sdcard/Download';

export const getSavePlimFilePath = async (name: string): Promise<string> =>
  `${rootDir}/${await getValidFileName(rootDir, name, '.plim')}`;

/** The name, numbered when the directory holds it already. */
export async function getValidFileName(
  directory: string,
  name: string,
  extension: string,
): Promise<string> {
  const base = name || T('default-untitled');
  if (!(await fileSystem.exists(directory))) await fileSystem.makeDirectory(directory);
  const taken = new Set(await fileSystem.list(directory));
  let candidate = `${base}${extension}`;
  for (let number = 1; taken.has(candidate); number++) candidate = `${base}_${number}${extension}`;
  return candidate;
}
