import { type Bytes, toBytes } from './bytes';
import { type Field, Kind, Label, WireType } from './fields';
import type { Message } from './message';
import type { Reader } from './reader';
import type { Schema, Values } from './schema';
import type { Writer } from './writer';

// Held here, they cost nothing in the loops below, in whatever form modules are bundled.
const { STRING, BYTES, BOOL, INT32, UINT32, INT64, INT64_TEXT, SINT64, FLOAT, MESSAGE } = Kind;
const { SINGLE, OPTIONAL, ONEOF, LIST, MAP } = Label;
const { LENGTH } = WireType;

const MAP_KEY = 1;
const MAP_VALUE = 2;

export function writeFields({ places, byNumber }: Schema, values: Values, writer: Writer): void {
  for (const field of places) {
    const value = values[field.slot];
    switch (field.label) {
      case SINGLE:
        if (value !== field.zero && !isZero(field, value)) {
          writeValue(field, field.number, value, writer);
        }
        break;
      case OPTIONAL:
        if (value !== undefined) writeValue(field, field.number, value, writer);
        break;
      case ONEOF: {
        const member = byNumber[values[field.slot + 1] as number];
        if (member) writeValue(member, member.number, value, writer);
        break;
      }
      case LIST:
        if ((value as unknown[]).length > 0) writeList(field, value as unknown[], writer);
        break;
      case MAP:
        for (const [key, item] of value as Map<string, unknown>) {
          const start = writer.begin(field.number);
          writer.string(MAP_KEY, key);
          writeValue(field, MAP_VALUE, item, writer);
          writer.end(start);
        }
    }
  }
}

/** Bytes and the text of a number have more than one form of their zero value. */
function isZero({ kind }: Field, value: unknown): boolean {
  if (kind === BYTES) return (value as Bytes).length === 0;
  // Most numbers show by their first digit that they are not zero.
  return kind === INT64_TEXT && !((value as string) >= '1') && Number(value) === 0;
}

/** Numbers near zero get short when their sign is moved to the last bit. */
const toZigzag = (value: number): number => (value < 0 ? -2 * value - 1 : 2 * value);

function writeValue(field: Field, number: number, value: unknown, writer: Writer): void {
  switch (field.kind) {
    case STRING:
      writer.string(number, value as string);
      break;
    case BYTES:
      writer.bytes(number, toBytes(value as Bytes));
      break;
    case BOOL:
      writer.integer(number, value ? 1 : 0);
      break;
    case INT32:
    case UINT32:
    case INT64:
      writer.integer(number, value as number);
      break;
    case INT64_TEXT:
      writer.integerText(number, value as string);
      break;
    case SINT64:
      writer.integer(number, toZigzag(value as number));
      break;
    case FLOAT:
      writer.float(number, value as number);
      break;
    case MESSAGE: {
      const start = writer.begin(number);
      writeFields(field.schema as Schema, (value as Message).values, writer);
      writer.end(start);
    }
  }
}

function writeList(field: Field, values: readonly unknown[], writer: Writer): void {
  switch (field.kind) {
    case BOOL:
      writer.integers(field.number, values.map(Number));
      break;
    case INT32:
    case UINT32:
    case INT64:
      writer.integers(field.number, values as number[]);
      break;
    case INT64_TEXT:
      writer.integerTexts(field.number, values as string[]);
      break;
    case SINT64:
      writer.integers(field.number, (values as number[]).map(toZigzag));
      break;
    case FLOAT:
      writer.floats(field.number, values as number[]);
      break;
    default:
      for (const value of values) writeValue(field, field.number, value, writer);
  }
}

/** Reads fields until the record at hand ends. */
export function readFields({ byNumber }: Schema, values: Values, reader: Reader): void {
  for (let tag = reader.tag(); tag !== 0; tag = reader.tag()) {
    const number = tag >>> 3;
    const field = number < byNumber.length ? byNumber[number] : undefined;
    if (field === undefined) {
      reader.skip(tag);
    } else if ((tag & 7) !== field.wireType) {
      // Lists of numbers may come as one record or as single values.
      if (field.label === LIST && (tag & 7) === LENGTH) readPacked(field, values, reader);
      else reader.skip(tag);
    } else if (field.label === SINGLE) {
      values[field.slot] = readValue(field, reader);
    } else if (field.label === LIST) {
      (values[field.slot] as unknown[]).push(readValue(field, reader));
    } else if (field.label === MAP) {
      readEntry(field, values[field.slot] as Map<string, unknown>, reader);
    } else {
      values[field.slot] = readValue(field, reader);
      if (field.label === ONEOF) values[field.slot + 1] = number;
    }
  }
}

function readValue(field: Field, reader: Reader): unknown {
  switch (field.kind) {
    case STRING:
      return reader.string();
    case BYTES:
      return reader.bytes();
    case BOOL:
      return reader.bool();
    case INT32:
      return reader.int32();
    case UINT32:
      return reader.uint32();
    case INT64:
      return reader.int64();
    case INT64_TEXT:
      return reader.int64Text();
    case SINT64:
      return reader.sint64();
    case FLOAT:
      return reader.float();
    case MESSAGE: {
      const schema = field.schema as Schema;
      const message = new schema.type();
      const outer = reader.enter();
      readFields(schema, message.values, reader);
      reader.leave(outer);
      return message;
    }
  }
}

function readPacked(field: Field, values: Values, reader: Reader): void {
  const list = values[field.slot] as unknown[];
  if (field.kind === FLOAT) {
    values[field.slot] = reader.floats(list as number[]);
    return;
  }
  const outer = reader.enter();
  while (reader.hasMore()) list.push(readValue(field, reader));
  reader.leave(outer);
}

function readEntry(field: Field, map: Map<string, unknown>, reader: Reader): void {
  let key = '';
  let value: unknown;
  const outer = reader.enter();
  for (let tag = reader.tag(); tag !== 0; tag = reader.tag()) {
    if (tag === MAP_KEY * 8 + LENGTH) key = reader.string();
    else if (tag === MAP_VALUE * 8 + LENGTH) value = readValue(field, reader);
    else reader.skip(tag);
  }
  reader.leave(outer);
  map.set(key, value ?? (field.schema ? new field.schema.type() : field.zero));
}
