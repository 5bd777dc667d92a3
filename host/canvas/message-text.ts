import { base64Encode } from '@bufbuild/protobuf/wire';

/** Messages reach the application as base64 text of their binary form. */
export const textOfMessage = (message: { serializeBinary(): Uint8Array }): string =>
  base64Encode(message.serializeBinary());

/** So do pictures, without a word on their kind. */
export const textOfPicture = async (picture: Blob): Promise<string> =>
  base64Encode(new Uint8Array(await picture.arrayBuffer()));
