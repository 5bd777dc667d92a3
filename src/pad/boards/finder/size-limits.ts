import { NetDrive } from '#core';

const MB = 2 ** 20;

/** In bytes; types without one may be of any size. */
export const FILE_SIZE_LIMITS: Readonly<Record<string, number>> = {
  'application/pdf': 200 * MB,
  'image/png': 20 * MB,
  'image/jpeg': 20 * MB,
};

/** The limit that the file exceeds, for people to read. */
export function exceededLimit(entry: NetDrive.Dir | NetDrive.RFile): string | undefined {
  const limit = FILE_SIZE_LIMITS[entry.contentType];
  const isTooLarge = entry instanceof NetDrive.RFile && limit !== undefined && entry.size > limit;
  return isTooLarge ? `${Math.floor(limit / MB)} MB` : undefined;
}
