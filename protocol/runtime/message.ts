import { base64Decode, base64Encode } from '@bufbuild/protobuf/wire';
import { Reader } from './reader';
import { Writer } from './writer';

/** What every message class offers beside its fields. */
export interface MessageType<T extends Message = Message> {
  new (values?: FieldValues): T;
  /** Name inside of the package, such as "SharedFolder.User". */
  readonly typeName: string;
  /** Field numbers under the keys of the object form. */
  readonly fields: Readonly<Record<string, number>>;
  serializeBinaryToWriter(message: T, writer: Writer): void;
  deserializeBinaryFromReader(message: T, reader: Reader): T;
}

/** The values of a message's fields: that of field N at position N - 1. */
export type FieldValues = readonly unknown[];

export type ObjectForm = { [field: string]: unknown };

/** An enumeration's members, and every other number: peers may know members that we don't. */
export type EnumValue<Members extends Readonly<Record<string, number>>> =
  Members[keyof Members] | (number & Record<never, never>);

export type Bytes = Uint8Array | string;

export const NO_BYTES = new Uint8Array(0);

export const toBase64 = (bytes: Bytes): string =>
  typeof bytes === 'string' ? bytes : base64Encode(bytes);

export const toBytes = (bytes: Bytes): Uint8Array =>
  typeof bytes === 'string' ? base64Decode(bytes) : bytes;

const writer = new Writer();

export abstract class Message {
  /** Decodes bytes, or their base64 text, into a new message. */
  static deserializeBinary<T extends Message>(this: MessageType<T>, bytes: Bytes): T {
    try {
      return this.deserializeBinaryFromReader(new this(), new Reader(toBytes(bytes)));
    } catch (cause) {
      const reason = cause instanceof Error ? cause.message : String(cause);
      throw new Error(`These bytes are no ${this.typeName}: ${reason}`, { cause });
    }
  }

  serializeBinary(): Uint8Array<ArrayBuffer> {
    try {
      typeOf(this).serializeBinaryToWriter(this, writer);
    } catch (error) {
      writer.finish();
      throw error;
    }
    return writer.finish();
  }

  /** A deep copy. */
  clone(): this {
    const copy = new (typeOf(this))() as this;
    for (const key of Object.keys(this) as (keyof this)[]) copy[key] = cloneValue(this[key]);
    return copy;
  }

  /** The values as a plain record, for inspection. */
  toObject(includeInstance = false): ObjectForm {
    const record: ObjectForm = {};
    for (const key of Object.keys(typeOf(this).fields)) {
      record[key] = plain(accessor(this, 'get', key)(), includeInstance);
    }
    if (includeInstance) record.$instance = this;
    return record;
  }

  protected fill(values: FieldValues): void {
    for (const [key, number] of Object.entries(typeOf(this).fields)) {
      const value = values[number - 1];
      if (value !== undefined && value !== null) accessor(this, 'set', key)(value);
    }
  }
}

function typeOf<T extends Message>(message: T): MessageType<T> {
  return message.constructor as unknown as MessageType<T>;
}

function accessor(message: Message, kind: 'get' | 'set', key: string) {
  const name = kind + key.charAt(0).toUpperCase() + key.slice(1);
  const method = (message as unknown as Record<string, (value?: unknown) => unknown>)[name];
  if (method === undefined) throw new Error(`${typeOf(message).typeName} has no ${name}`);
  return method.bind(message);
}

function cloneValue<T>(value: T): T;
function cloneValue(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return value;
  if (value instanceof Message) return value.clone();
  if (value instanceof Uint8Array) return value.slice();
  if (Array.isArray(value)) return value.map(cloneValue);
  if (value instanceof Map) return new Map([...value].map(([k, v]) => [k, cloneValue(v)]));
  return value;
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
