import { type Field, Label } from './fields';
import type { Message, MessageType } from './message';
import type { Schema } from './schema';

interface Rules {
  /** For fields that mean the same under different names: one name for all of them. */
  readonly names?: Readonly<Record<string, string>>;
  /** Values for fields that the message lacks, by name, in whatever is made. */
  readonly given?: Readonly<Record<string, unknown>>;
}

/**
 * The same content in a message of another type. Fields go by their names; those that only one of
 * the two types has are left out.
 */
export function convert<T extends Message>(
  message: Message,
  type: MessageType<T>,
  { names = {}, given = {} }: Rules = {},
): T {
  const nameOf = ({ name }: Field) => names[name] ?? name;

  const convertValue = (value: unknown, schema: Schema): unknown => {
    if (Array.isArray(value)) return value.map((each) => convertValue(each, schema));
    const part = value as Message;
    return part.schema === schema ? part : convertMessage(part, schema.type);
  };

  function convertMessage<T extends Message>(from: Message, type: MessageType<T>): T {
    const to = new type();
    const sources = new Map(from.schema.fields.map((field) => [nameOf(field), field]));
    for (const field of to.schema.fields) {
      const source = sources.get(nameOf(field));
      const value = source ? valueIn(from, source) : given[field.name];
      if (value === undefined) continue;
      to.values[field.slot] = field.schema ? convertValue(value, field.schema) : value;
      if (field.label === Label.ONEOF) to.values[field.slot + 1] = field.number;
    }
    return to;
  }
  return convertMessage(message, type);
}

const valueIn = ({ values }: Message, { label, slot, number }: Field): unknown =>
  label === Label.ONEOF && values[slot + 1] !== number ? undefined : values[slot];
