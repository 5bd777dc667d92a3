import { base64Encode } from '@bufbuild/protobuf/wire';
import type { FileBlob } from '#native/device/file-blob';
import { fileSystem } from '#native/device/file-system';
import { hexToBytes } from '../../base/files/hex';

/** The SHA-1 digest of a file in base64. */
export const shaDigest = async ({ path }: FileBlob): Promise<string> =>
  base64Encode(new Uint8Array(hexToBytes(await fileSystem.sha1(path))));
