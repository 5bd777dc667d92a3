import type { MessageType } from './message';
import type { Schema } from './schema';

/** The types of values, by what it takes to write and read them. */
export const Kind = {
  STRING: 0,
  BYTES: 1,
  BOOL: 2,
  INT32: 3,
  UINT32: 4,
  INT64: 5,
  /** An int64 held as decimal text, which keeps all its digits. */
  INT64_TEXT: 6,
  SINT64: 7,
  FLOAT: 8,
  MESSAGE: 9,
} as const;
export type Kind = (typeof Kind)[keyof typeof Kind];

export const Label = { SINGLE: 0, OPTIONAL: 1, ONEOF: 2, LIST: 3, MAP: 4 } as const;
export type Label = (typeof Label)[keyof typeof Label];

export const WireType = {
  VARINT: 0,
  FIXED64: 1,
  LENGTH: 2,
  START_GROUP: 3,
  END_GROUP: 4,
  FIXED32: 5,
} as const;

/** A field of a message type. That all are made here, alike, keeps the loops over them fast. */
export class Field {
  readonly name: string;
  readonly number: number;
  readonly kind: Kind;
  /** How a single value is written; lists of numbers are written as one record instead. */
  readonly wireType: number;
  /** What the getter gives when nothing is set. */
  readonly zero: unknown;
  /** That of a nested message. */
  readonly schema: Schema | undefined;
  label: Label = Label.SINGLE;
  /** Name of the oneof that the field is a member of. */
  group = '';
  /** Where the value stands among the values of a message; members of a oneof share a place. */
  slot = 0;

  constructor(
    kind: Kind,
    wireType: number,
    zero: unknown,
    name: string,
    number: number,
    schema: Schema | undefined,
  ) {
    this.kind = kind;
    this.wireType = wireType;
    this.zero = zero;
    this.name = name;
    this.number = number;
    this.schema = schema;
  }
}

const ofKind =
  (kind: Kind, wireType: number, zero: unknown) =>
  (name: string, number: number, type?: MessageType): Field =>
    new Field(kind, wireType, zero, name, number, type?.schema);

export const string = ofKind(Kind.STRING, WireType.LENGTH, '');
export const bytes = ofKind(Kind.BYTES, WireType.LENGTH, new Uint8Array(0));
export const bool = ofKind(Kind.BOOL, WireType.VARINT, false);
export const int32 = ofKind(Kind.INT32, WireType.VARINT, 0);
export const uint32 = ofKind(Kind.UINT32, WireType.VARINT, 0);
export const int64 = ofKind(Kind.INT64, WireType.VARINT, 0);
export const int64Text = ofKind(Kind.INT64_TEXT, WireType.VARINT, '0');
export const sint64 = ofKind(Kind.SINT64, WireType.VARINT, 0);
export const float = ofKind(Kind.FLOAT, WireType.FIXED32, 0);
export const message = ofKind(Kind.MESSAGE, WireType.LENGTH, undefined);

const labelled = (label: Label) => (field: Field) => Object.assign(field, { label });

export const optional = labelled(Label.OPTIONAL);
export const list = labelled(Label.LIST);
/** A map from text to the values of the field, which are text, bytes or messages. */
export const map = labelled(Label.MAP);
export const oneof = (group: string, ...members: Field[]): Field[] =>
  members.map((member) => Object.assign(member, { label: Label.ONEOF, group }));
