import { base64Encode } from '@bufbuild/protobuf/wire';

/** The content itself as an address, which every view can show and every record can hold. */
export async function dataUrl(content: Blob): Promise<string> {
  const bytes = new Uint8Array(await content.arrayBuffer());
  return `data:${content.type};base64,${base64Encode(bytes)}`;
}
