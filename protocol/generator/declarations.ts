/*
 * Turns the descriptor of a schema file into the lines of its `.d.ts` module. `declarationsOf`
 * builds the enumerations and classes first and the imports afterwards, because the finished text
 * decides which names are imported. `messageClass` recurses through nested messages and gets the
 * signatures of its fields from `accessors`, which asks `typeOf` for the value type. The larger
 * pieces are arrays of lines, so that `indent` can shift them as a whole.
 */
import {
  type DescEnum,
  type DescField,
  type DescFile,
  type DescMessage,
  type DescOneof,
  ScalarType,
} from '@bufbuild/protobuf';
import { getComments } from '@bufbuild/protoplugin';
import {
  capitalised,
  caseEnumName,
  casesOf,
  indent,
  isOptional,
  type Members,
  membersOf,
  nameInPackage,
} from './names';

/** The types of a schema file's module, with the comments of the schema. */
export function declarationsOf(file: DescFile): string[] {
  const code = [
    ...file.enums.flatMap((type) => enumeration(type, 'export ')),
    ...file.messages.flatMap((type) => messageClass(type, 'export ')),
  ];
  const text = code.join('\n');
  // The word boundaries keep `Board` from being imported just because `BoardFile` occurs. A name
  // that occurs merely in a copied comment does count, which costs nothing but an unused type
  // import.
  const used = (names: string[]) =>
    names.filter((name) => new RegExp(`\\b${name}\\b`).test(text)).join(', ');
  return [
    "import type { Bytes } from '../runtime/bytes';",
    "import type { EnumValue, FieldValues, Message } from '../runtime/message';",
    ...file.dependencies.map(
      ({ name, messages, enums }) =>
        `import type { ${used([...messages, ...enums].map((type) => type.name))} } from './${name}';`,
    ),
    '',
    ...code,
  ];
}

function comment(described: DescMessage | DescField | DescEnum): string[] {
  const text = getComments(described).leading?.trim();
  if (!text) return [];
  const lines = text.split('\n').map((line) => line.trim());
  return lines.length === 1
    ? [`/** ${text} */`]
    : ['/**', ...lines.map((line) => ` * ${line}`), ' */'];
}

const constant = (name: string, members: Members): string =>
  `const ${name}: { ${members.map(([member, number]) => `readonly ${member}: ${number}`).join('; ')} };`;

/**
 * The constant and the type can share one name, since values and types live apart in TypeScript.
 * Nested enumerations come without `export`, as an ambient namespace exports its declarations
 * anyway.
 */
const enumeration = (type: DescEnum, prefix = ''): string[] => [
  ...comment(type),
  `${prefix}${constant(type.name, membersOf(type))}`,
  `${prefix}type ${type.name} = EnumValue<typeof ${type.name}>;`,
];

/**
 * A oneof `action` with the member `star = 2` gives `const ActionCase: { readonly ACTION_NOT_SET:
 * 0; readonly STAR: 2 };` and a type that is the union `0 | 2`.
 */
const caseEnumeration = (oneof: DescOneof): string[] => {
  const name = caseEnumName(oneof);
  return [constant(name, casesOf(oneof)), `type ${name} = (typeof ${name})[keyof typeof ${name}];`];
};

function messageClass(type: DescMessage, prefix = ''): string[] {
  const inner = [
    ...type.nestedMessages.flatMap((nested) => messageClass(nested)),
    ...type.nestedEnums.flatMap((nested) => enumeration(nested)),
    ...type.oneofs.flatMap(caseEnumeration),
  ];
  const name = nameInPackage(type);
  return [
    ...comment(type),
    `${prefix}class ${type.name} extends Message {`,
    ...indent([
      `static deserializeBinary(bytes: Bytes): ${name};`,
      'constructor(initial?: FieldValues);',
      `get typeName(): '${name}';`,
      ...type.fields.flatMap((field) => [...comment(field), ...accessors(field)]),
      ...type.oneofs.map((oneof) => `get${caseEnumName(oneof)}(): ${name}.${caseEnumName(oneof)};`),
    ]),
    '}',
    ...(inner.length > 0 ? [`${prefix}namespace ${type.name} {`, ...indent(inner), '}'] : []),
  ];
}

function typeOf(field: DescField): string {
  if (field.message) return nameInPackage(field.message);
  if (field.enum) return nameInPackage(field.enum);
  // Has to come before the fallback to `number`: a 64-bit field whose descriptor asks for text
  // would otherwise be declared as a type that loses digits beyond 2^53.
  if (field.scalar === ScalarType.STRING || ('longAsString' in field && field.longAsString))
    return 'string';
  if (field.scalar === ScalarType.BOOL) return 'boolean';
  return field.scalar === ScalarType.BYTES ? 'Bytes' : 'number';
}

function accessors(field: DescField): string[] {
  const name = capitalised(field.name);
  const type = typeOf(field);
  if (field.fieldKind === 'list') {
    return [
      `get${name}List(): ${type}[];`,
      `set${name}List(values: ${type}[] | undefined): this;`,
      field.message
        ? `add${name}(value?: ${type}, index?: number): ${type};`
        : `add${name}(value: ${type}, index?: number): this;`,
      `clear${name}List(): this;`,
    ];
  }
  if (field.fieldKind === 'map') {
    return [`get${name}Map(): Map<string, ${type}>;`, `clear${name}Map(): this;`];
  }
  // These fields can be unset, so their setter takes `undefined` and they get `has` and `clear`.
  // The getter of an unset scalar is still declared to return a plain value.
  const hasPresence = field.message || field.oneof || isOptional(field);
  return [
    `get${name}(): ${type}${field.message ? ' | undefined' : ''};`,
    ...(type === 'Bytes' ? [`get${name}_asB64(): string;`, `get${name}_asU8(): Uint8Array;`] : []),
    `set${name}(value: ${type}${hasPresence ? ' | undefined' : ''}): this;`,
    ...(hasPresence ? [`has${name}(): boolean;`, `clear${name}(): this;`] : []),
  ];
}
