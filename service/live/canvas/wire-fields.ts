import { BinaryReader, BinaryWriter, WireType } from '@bufbuild/protobuf/wire';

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

/** Which number a field has in another message; or that number, and how its content changes. */
export interface Renumbering {
  readonly [field: number]: number | readonly [field: number, content: Renumbering];
}

/** In place of a field number: the content's own fields take the field's place. */
export const INLINE = 0;

/** Turns a message into another one that says the same; what has no number there is left out. */
export function renumber(bytes: Uint8Array, fields: Renumbering): Uint8Array {
  const reader = new BinaryReader(bytes);
  const writer = new BinaryWriter();
  while (reader.pos < reader.len) {
    const [number, type] = reader.tag();
    const target = fields[number];
    if (typeof target === 'number') {
      writer.tag(target, type).raw(reader.skip(type, number));
    } else if (target && type === WireType.LengthDelimited) {
      const [field, content] = target;
      const changed = renumber(reader.bytes(), content);
      if (field === INLINE) writer.raw(changed);
      else writer.tag(field, type).bytes(changed);
    } else {
      reader.skip(type, number);
    }
  }
  return writer.finish();
}
