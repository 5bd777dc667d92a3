import { nativeModule } from '../lookup';

/**
 * The application's files. A path also serves as the address of an image and as the `uri` of a part
 * of a form.
 */
export interface FileSystem {
  getConstants(): { readonly cacheDirectory: string; readonly documentsDirectory: string };
  exists(path: string): Promise<boolean>;
  makeDirectory(path: string): Promise<void>;
  /** The names in a directory. */
  list(path: string): Promise<readonly string[]>;
  /** Deletes a file, or a directory with all that it holds; a path that leads nowhere is fine. */
  remove(path: string): Promise<void>;
  /** In bytes. */
  size(path: string): Promise<number>;
  readText(path: string): Promise<string>;
  /** The bytes from `from` up to `to` as base64 text. */
  readBase64(path: string, from: number, to: number): Promise<string>;
  writeText(path: string, text: string): Promise<void>;
  /** Writes the bytes from `from` up to `to` into a file of their own. */
  copySlice(path: string, from: number, to: number, target: string): Promise<void>;
  /** In lower-case hexadecimal digits. */
  sha1(path: string): Promise<string>;
}

export const fileSystem = nativeModule('FileSystem');

let temporaryFiles = 0;

/** A path in the cache directory at which there is no file yet. */
export function temporaryPath(): string {
  temporaryFiles += 1;
  const { cacheDirectory } = fileSystem.getConstants();
  return `${cacheDirectory}/${Date.now().toString(36)}-${temporaryFiles.toString(36)}`;
}
