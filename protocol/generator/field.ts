/*
 * Produces TypeScript source text for the fields of a message class. `fieldCode` picks a generator
 * by the shape of the field, and `kindOf` supplies value type, zero value and wire details. The
 * result is a `FieldCode`, whose `write` and `read` parts expect a message `m`, a writer `w` and a
 * reader `r` in the scope where they are placed. Members of a oneof need the output of `oneofCode`
 * in the same class, since it declares the property, the case number and the private `put…` method
 * that they use.
 */
import { type DescField, type DescMessage, ScalarType } from '@bufbuild/protobuf';
import { capitalised, caseEnumName, className, fieldKey, nameInPackage } from './names';

/** How the values of one type are typed, held, written and read. */
interface Kind {
  type: string;
  /**
   * Source text to be pasted into the class, not the value itself: the text form of a 64-bit
   * number has `'0'` with its quotes, the number kinds a bare `0`.
   */
  zero: string;
  /** Name of the writer's and the reader's operation. */
  codec: string;
  wireType: number;
}

const VARINT = 0;
const LENGTH = 2;
const FIXED32 = 5;

const scalarKinds: Partial<Record<ScalarType, Kind>> = {
  [ScalarType.STRING]: { type: 'string', zero: "''", codec: 'string', wireType: LENGTH },
  [ScalarType.BYTES]: { type: 'Bytes', zero: 'NO_BYTES', codec: 'bytes', wireType: LENGTH },
  [ScalarType.BOOL]: { type: 'boolean', zero: 'false', codec: 'bool', wireType: VARINT },
  [ScalarType.INT32]: { type: 'number', zero: '0', codec: 'int32', wireType: VARINT },
  [ScalarType.UINT32]: { type: 'number', zero: '0', codec: 'uint32', wireType: VARINT },
  [ScalarType.INT64]: { type: 'number', zero: '0', codec: 'int64', wireType: VARINT },
  [ScalarType.SINT64]: { type: 'number', zero: '0', codec: 'sint64', wireType: VARINT },
  [ScalarType.FLOAT]: { type: 'number', zero: '0', codec: 'float', wireType: FIXED32 },
};

/**
 * Stands outside the table because `longAsString` on the field selects it, not the scalar type. It
 * shares the wire type of INT64, so the tag doesn't depend on how the number is held.
 */
const int64Text: Kind = { type: 'string', zero: "'0'", codec: 'int64Text', wireType: VARINT };

function kindOf(field: DescField): Kind {
  const { scalar, message } = field;
  if (message) {
    const name = className(message);
    return { type: name, zero: `new ${name}()`, codec: 'message', wireType: LENGTH };
  }
  if (field.enum) {
    return { type: nameInPackage(field.enum), zero: '0', codec: 'int32', wireType: VARINT };
  }
  const isText = 'longAsString' in field && field.longAsString;
  const kind = isText ? int64Text : scalar && scalarKinds[scalar];
  if (!kind) throw new Error(`${field} has a type that the wire code does not offer`);
  return kind;
}

/**
 * Multiplies instead of shifting, because a shift works on signed 32-bit numbers and would turn
 * the tags of large field numbers negative. Field 9 with `LENGTH` gives 9 * 8 + 2 = 74, the byte
 * 4a.
 */
const tagOf = (number: number, wireType: number) => number * 8 + wireType;

/** The parts of a message class that belong to one of its fields. */
export interface FieldCode {
  property?: string;
  accessors: string[];
  write: string;
  read: string[];
}

export function fieldCode(field: DescField): FieldCode {
  switch (field.fieldKind) {
    case 'list':
      return listCode(field);
    case 'map':
      return mapCode(field);
    default:
      // Tested before `message`, as a message can be a member of a oneof too and must then share
      // the group's property rather than get its own.
      if (field.oneof) return memberCode(field, field.oneof.name, caseEnumName(field.oneof));
      if (field.message) return messageCode(field);
      return field.proto.proto3Optional ? optionalCode(field) : scalarCode(field);
  }
}

const readMessage = (message: DescMessage) =>
  `r.message(new ${className(message)}(), ${className(message)}.deserializeBinaryFromReader)`;

const writeMessage = (message: DescMessage) => `${className(message)}.serializeBinaryToWriter`;

function bytesAccessors(field: DescField): string[] {
  const name = capitalised(field.name);
  return [
    `get${name}_asB64() { return toBase64(this.get${name}()); }`,
    `get${name}_asU8() { return toBytes(this.get${name}()); }`,
  ];
}

function scalarCode(field: DescField): FieldCode {
  const { name, number } = field;
  const { type, zero, codec, wireType } = kindOf(field);
  const tag = tagOf(number, wireType);
  const held = codec === 'bytes' ? `toBytes(m.${name})` : `m.${name}`;
  return {
    property: `private ${name}: ${type} = ${zero};`,
    accessors: [
      `get${capitalised(name)}() { return this.${name}; }`,
      `set${capitalised(name)}(value: ${type}) { this.${name} = value; return this; }`,
      ...(codec === 'bytes' ? bytesAccessors(field) : []),
    ],
    write: `w.${codec}(${tag}, ${held});`,
    read: [`case ${tag}: m.${name} = r.${codec}(); break;`],
  };
}

/**
 * `undefined` stands for unset, which keeps a zero that was set apart from no value: after
 * `set…(0)` the `has…` method gives true and the `put…` call is reached. The getter hides the
 * difference by falling back to the zero value.
 */
function optionalCode(field: DescField): FieldCode {
  const { name, number } = field;
  const { type, zero, codec, wireType } = kindOf(field);
  const Name = capitalised(name);
  const tag = tagOf(number, wireType);
  const held = codec === 'bytes' ? `toBytes(m.${name})` : `m.${name}`;
  return {
    property: `private ${name}: ${type} | undefined = undefined;`,
    accessors: [
      `get${Name}() { return this.${name} ?? ${zero}; }`,
      `set${Name}(value: ${type} | undefined) { this.${name} = value; return this; }`,
      `has${Name}() { return this.${name} !== undefined; }`,
      `clear${Name}() { this.${name} = undefined; return this; }`,
      ...(codec === 'bytes' ? bytesAccessors(field) : []),
    ],
    write: `if (m.${name} !== undefined) w.put${capitalised(codec)}(${tag}, ${held});`,
    read: [`case ${tag}: m.${name} = r.${codec}(); break;`],
  };
}

/**
 * The write statement has no check of its own, so `w.message` is handed `undefined` when the field
 * is unset. Reading builds a new instance each time, so a field that occurs twice keeps the later
 * message whole instead of merging the two.
 */
function messageCode(field: DescField & { message: DescMessage }): FieldCode {
  const { name, number, message } = field;
  const type = className(message);
  const Name = capitalised(name);
  const tag = tagOf(number, LENGTH);
  return {
    property: `private ${name}: ${type} | undefined = undefined;`,
    accessors: [
      `get${Name}() { return this.${name}; }`,
      `set${Name}(value: ${type} | undefined) { this.${name} = value; return this; }`,
      `has${Name}() { return this.${name} !== undefined; }`,
      `clear${Name}() { this.${name} = undefined; return this; }`,
    ],
    write: `w.message(${tag}, m.${name}, ${writeMessage(message)});`,
    read: [`case ${tag}: m.${name} = ${readMessage(message)}; break;`],
  };
}

/** A member of a oneof: all members share one property, beside the number of the one that is set. */
function memberCode(field: DescField, group: string, caseEnum: string): FieldCode {
  const { name, number, message } = field;
  const { type, zero, codec, wireType } = kindOf(field);
  const Name = capitalised(name);
  const tag = tagOf(number, wireType);
  const isSet = (owner: string) => `${owner}.${group}Case === ${number}`;
  const absent = message ? 'undefined' : zero;
  const put = `put${capitalised(group)}`;
  // The reading case stores value and number together without `put…`, so when two members occur in
  // the bytes the later one displaces the earlier. The casts are needed because the shared
  // property has the union type of all members.
  return {
    accessors: [
      `get${Name}() { return ${isSet('this')} ? (this.${group} as ${type}) : ${absent}; }`,
      `set${Name}(value: ${type} | undefined) { return this.${put}(${number}, value); }`,
      `has${Name}() { return ${isSet('this')}; }`,
      `clear${Name}() { return this.${put}(${number}, undefined); }`,
    ],
    write: message
      ? `if (${isSet('m')}) w.message(${tag}, m.${group} as ${type}, ${writeMessage(message)});`
      : `if (${isSet('m')}) w.put${capitalised(codec)}(${tag}, m.${group} as ${type});`,
    read: [
      `case ${tag}: m.${group} = ${message ? readMessage(message) : `r.${codec}()`}; m.${group}Case = ${number}; break;`,
    ],
  };
}

/**
 * The generated `put…` clears the group only if the number it is given is the current one. With
 * member 3 set, clearing member 2 changes nothing, while clearing member 3 resets the case to 0.
 * `write` and `read` stay empty, as the members bring their own.
 */
export function oneofCode(group: string, caseEnum: string, members: DescField[]): FieldCode {
  const types = [...new Set(members.map((member) => kindOf(member).type))].join(' | ');
  return {
    property: [
      `private ${group}: ${types} | undefined = undefined;`,
      `private ${group}Case: ${caseEnum} = 0;`,
    ].join('\n  '),
    accessors: [
      `get${capitalised(group)}Case() { return this.${group}Case; }`,
      `private put${capitalised(group)}(number: ${caseEnum}, value: ${types} | undefined) {
    if (value !== undefined) {
      this.${group} = value;
      this.${group}Case = number;
    } else if (this.${group}Case === number) {
      this.${group} = undefined;
      this.${group}Case = 0;
    }
    return this;
  }`,
    ],
    write: '',
    read: [],
  };
}

function listCode(field: DescField): FieldCode {
  const { name, number, message } = field;
  const { type, codec, wireType } = kindOf(field);
  const Name = capitalised(name);
  const key = capitalised(fieldKey(field));
  const packed = tagOf(number, LENGTH);
  const add = message
    ? `add${Name}(value = new ${type}(), index = this.${name}.length) { this.${name}.splice(index, 0, value); return value; }`
    : `add${Name}(value: ${type}, index = this.${name}.length) { this.${name}.splice(index, 0, value); return this; }`;
  // Numbers can arrive packed in one record or one by one, so both tags get a case: for field 1 of
  // type INT64 these are 10 and 8.
  const read = () => {
    if (message) return [`case ${packed}: m.${name}.push(${readMessage(message)}); break;`];
    if (codec === 'string') return [`case ${packed}: m.${name}.push(r.string()); break;`];
    return [packed, tagOf(number, wireType)].map(
      (tag) => `case ${tag}: r.list(${tag}, m.${name}, (r) => r.${codec}()); break;`,
    );
  };
  // The setter keeps the array it is given, so a later `add…` changes the caller's array as well.
  // Clearing puts a new array in place and leaves the old one untouched.
  return {
    property: `private ${name}: ${type}[] = [];`,
    accessors: [
      `get${key}() { return this.${name}; }`,
      `set${key}(values: ${type}[] | undefined) { this.${name} = values ?? []; return this; }`,
      add,
      `clear${key}() { this.${name} = []; return this; }`,
    ],
    write: message
      ? `w.messages(${packed}, m.${name}, ${writeMessage(message)});`
      : `w.${codec}s(${packed}, m.${name});`,
    read: read(),
  };
}

function mapCode(field: DescField): FieldCode {
  const { name, number, message } = field;
  const { type, zero, codec } = kindOf(field);
  const key = capitalised(fieldKey(field));
  const tag = tagOf(number, LENGTH);
  // A map entry is a small message with the key as field 1 and the value as field 2, so this tag
  // is 2 * 8 + 2 = 18.
  const value = tagOf(2, LENGTH);
  return {
    property: `private ${name} = new Map<string, ${type}>();`,
    accessors: [
      `get${key}() { return this.${name}; }`,
      `clear${key}() { this.${name}.clear(); return this; }`,
    ],
    write: message
      ? `w.map(${tag}, m.${name}, (w, value) => w.message(${value}, value, ${writeMessage(message)}));`
      : `w.map(${tag}, m.${name}, (w, value) => w.putBytes(${value}, toBytes(value)));`,
    read: [
      `case ${tag}: r.entry<${type}>(m.${name}, ${zero}, ${value}, (r) => ${message ? readMessage(message) : `r.${codec}()`}); break;`,
    ],
  };
}
