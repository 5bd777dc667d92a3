import { BinaryReader, WireType } from '@bufbuild/protobuf/wire';

/**
 * What a field holds that stands in a message with its length, as it came. Of several the last
 * one counts, as it does for every reader of messages.
 */
export function contentOf(bytes: Uint8Array, field: number): Uint8Array {
  const reader = new BinaryReader(bytes);
  let found: Uint8Array = new Uint8Array();
  while (reader.pos < reader.len) {
    const [number, type] = reader.tag();
    if (number === field && type === WireType.LengthDelimited) found = reader.bytes();
    else reader.skip(type, number);
  }
  return found;
}
