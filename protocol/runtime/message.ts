import { keyOf } from './accessors';
import { type Bytes, toBase64, toBytes } from './bytes';
import { readFields, writeFields } from './codec';
import { type Field, Label } from './fields';
import { Reader } from './reader';
import { Schema, type Values } from './schema';
import { Writer } from './writer';

/** The values of a message's fields: that of field N at position N - 1. */
export type FieldValues = readonly unknown[];

export type ObjectForm = { [field: string]: unknown };

/** An enumeration's members, and every other number: peers may know members that we don't. */
export type EnumValue<Members extends Readonly<Record<string, number>>> =
  Members[keyof Members] | (number & Record<never, never>);

/** What all message classes offer. */
export interface MessageType<T extends Message = Message> {
  new (initial?: FieldValues): T;
  readonly schema: Schema;
  deserializeBinary(bytes: Bytes): T;
}

const reasonOf = (cause: unknown): string => (cause instanceof Error ? cause.message : `${cause}`);

const sharedWriter = new Writer();

/** What the messages of all types have in common. */
export abstract class Message {
  static readonly schema: Schema;

  /** Made anew by the constructor of each class. */
  readonly values: Values = [];

  static serializeBinaryToWriter(message: Message, writer: Writer): void {
    writeFields(message.schema, message.values, writer);
  }

  /** Reads fields into the message until the record at hand ends. */
  static deserializeBinaryFromReader<T extends Message>(message: T, reader: Reader): T {
    readFields(message.schema, message.values, reader);
    return message;
  }

  static toObject(includeInstance: boolean, message: Message): ObjectForm {
    return message.toObject(includeInstance);
  }

  get schema(): Schema {
    return (this.constructor as typeof Message).schema;
  }

  /** Name inside of the package, such as "SharedFolder.User". */
  get typeName(): string {
    return this.schema.typeName;
  }

  serializeBinary(): Uint8Array<ArrayBuffer> {
    try {
      writeFields(this.schema, this.values, sharedWriter);
      return sharedWriter.finish();
    } catch (cause) {
      sharedWriter.reset();
      throw new Error(`This ${this.typeName} cannot be encoded: ${reasonOf(cause)}`, { cause });
    }
  }

  /** A deep copy. */
  clone(): this {
    const copy = new this.schema.type() as this;
    this.values.forEach((value, slot) => {
      copy.values[slot] = copyOf(value);
    });
    return copy;
  }

  /** The values under the names of their fields, for inspection. */
  toObject(includeInstance = false): ObjectForm {
    const form: ObjectForm = {};
    for (const field of this.schema.fields) {
      const isUnset = field.label === Label.ONEOF && this.values[field.slot + 1] !== field.number;
      const value = isUnset ? undefined : this.values[field.slot];
      form[keyOf(field)] = plain(value ?? field.zero, includeInstance);
    }
    if (includeInstance) form.$instance = this;
    return form;
  }

  /** Lets reports of tests and logs show the fields by their names. */
  toJSON(): ObjectForm {
    return this.toObject();
  }
}

function copyOf(value: unknown): unknown {
  if (typeof value !== 'object') return value;
  if (value instanceof Message) return value.clone();
  // Lists hold one kind of thing; those of numbers can be very long.
  if (Array.isArray(value)) return typeof value[0] === 'object' ? value.map(copyOf) : value.slice();
  if (value instanceof Map) return new Map([...value].map(([key, item]) => [key, copyOf(item)]));
  // A `Buffer` would only give another view of the same bytes when sliced.
  return value instanceof Uint8Array ? new Uint8Array(value) : value;
}

function plain(value: unknown, includeInstance: boolean): unknown {
  if (value instanceof Message) return value.toObject(includeInstance);
  if (value instanceof Uint8Array) return toBase64(value);
  if (Array.isArray(value)) return value.map((item) => plain(item, includeInstance));
  if (value instanceof Map) {
    return [...value].map(([key, item]) => [
      key,
      item instanceof Message ? item.toObject(includeInstance) : item,
    ]);
  }
  return value;
}

function fill(values: Values, { fields }: Schema, initial: FieldValues): void {
  for (const { slot, number, label } of fields) {
    const value = initial[number - 1];
    if (value === undefined || value === null) continue;
    values[slot] = value;
    if (label === Label.ONEOF) values[slot + 1] = number;
  }
}

/** Makes the class of a message type; `members` are the types and enumerations inside of it. */
export function define(
  typeName: string,
  members: Readonly<Record<string, unknown>>,
  declareFields: () => (Field | Field[])[],
): MessageType {
  // A class that extends Message takes several times as long to construct as a plain function.
  const type = function (this: { values: Values }, initial?: FieldValues) {
    this.values = schema.blank();
    if (initial) fill(this.values, schema, initial);
  } as unknown as MessageType;
  Object.setPrototypeOf(type, Message);
  Object.setPrototypeOf(type.prototype, Message.prototype);
  const schema = new Schema(typeName, type, declareFields);

  /** Decodes bytes, or their base64 text, into a new message. */
  function deserializeBinary(bytes: Bytes): Message {
    try {
      const message = new type();
      readFields(schema, message.values, new Reader(toBytes(bytes)));
      return message;
    } catch (cause) {
      throw new Error(`These bytes are no ${typeName}: ${reasonOf(cause)}`, { cause });
    }
  }
  Object.defineProperty(type, 'name', { value: typeName });
  return Object.assign(type, members, { schema, deserializeBinary });
}
