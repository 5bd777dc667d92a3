import { fileSystem } from '#native/device/file-system';
import { uuidv4 } from '../random';

/** A path for a download, at which there is no file yet. */
export function getCachePath(): string {
  return `${cacheDirectory()}/${uuidv4().replaceAll('-', '')}`;
}

/** Identifiers come from elsewhere too, and must not lead out of the directory. */
export function getCachePlimFilePath(boardId: string): string {
  return `${cacheDirectory()}/${encodeURIComponent(boardId)}.plim`;
}

function cacheDirectory(): string {
  return fileSystem.getConstants().cacheDirectory;
}
