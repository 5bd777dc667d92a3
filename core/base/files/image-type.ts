/*
 * Tells an image's type from its first bytes. They are read from memory or file, written as
 * hexadecimal digits and tried against the table's patterns in order; the same table gives the
 * extension for a type.
 */
import { base64Decode } from '@bufbuild/protobuf/wire';
import { FileBlob } from '#native/device/file-blob';
import type { AnyBlob } from './any-blob';
import { bytesToHex } from './hex';
import { readBlobAsUint8Array } from './read-blob';

/** The signature is how files of the type begin, in hexadecimal digits. */
const imageTypes = [
  { type: 'image/jpeg', extension: 'jpg', signature: /^ffd8ff(?:e[01238e]|db)/ },
  { type: 'image/png', extension: 'png', signature: /^89504e470d0a1a0a/ },
  { type: 'image/webp', extension: 'webp', signature: /^52494646[\da-f]{8}57454250/ },
  { type: 'image/bmp', extension: 'bmp', signature: /^424d/ },
  { type: 'image/gif', extension: 'gif', signature: /^47494638(?:37|39)61/ },
  { type: 'image/x-icon', extension: 'ico', signature: /^00000100/ },
] as const;
export type ImageType = (typeof imageTypes)[number]['type'];

/**
 * Counted in bytes, two digits each: the WebP pattern takes 24 digits. A longer pattern in the
 * table needs a greater number here.
 */
const longestSignature = 12;

/** What a blob is by its first bytes, whatever its own type says. */
export async function getBlobFileType(blob: AnyBlob): Promise<ImageType | undefined> {
  // A blob that can't be read counts as one of unknown type, so the caller sees no rejection.
  try {
    const start = bytesToHex(await readStart(blob));
    return imageTypes.find(({ signature }) => signature.test(start))?.type;
  } catch {
    return undefined;
  }
}

export function mimeTypeToExt(mimeType: string): string | undefined {
  return imageTypes.find(({ type }) => type === mimeType)?.extension;
}

async function readStart(blob: AnyBlob): Promise<Uint8Array> {
  const end = Math.min(longestSignature, blob.size);
  // A file is asked for its first bytes only, not for its whole content.
  if (!(blob instanceof FileBlob)) return readBlobAsUint8Array(blob.slice(0, end));
  return base64Decode(await blob.base64(0, end));
}
