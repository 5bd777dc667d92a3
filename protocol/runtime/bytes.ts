import { base64Decode, base64Encode } from '@bufbuild/protobuf/wire';

/** Bytes, or their base64 text. */
export type Bytes = Uint8Array | string;

export const toBytes = (bytes: Bytes): Uint8Array =>
  typeof bytes === 'string' ? base64Decode(bytes) : bytes;

export const toBase64 = (bytes: Bytes): string =>
  typeof bytes === 'string' ? bytes : base64Encode(bytes);
