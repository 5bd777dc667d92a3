/*
 * Writes the lines of the JavaScript module for a schema file: enumerations as plain objects, then
 * messages as calls of `define` with their nested types and a table of fields. `definitionOf`
 * recurses into nested messages, and `describe` renders a field as a call of the runtime function
 * that `functionOf` chooses. The imports are worked out last, from the finished text. A field type
 * that isn't offered throws, so generation stops instead of writing a table with a gap.
 */
import { type DescField, type DescFile, type DescMessage, ScalarType } from '@bufbuild/protobuf';
import {
  caseEnumName,
  casesOf,
  indent,
  isOptional,
  type Members,
  membersOf,
  nameInPackage,
} from './names';

/** The functions of the runtime that describe a field of each type. */
const scalars: Partial<Record<ScalarType, string>> = {
  [ScalarType.STRING]: 'string',
  [ScalarType.BYTES]: 'bytes',
  [ScalarType.BOOL]: 'bool',
  [ScalarType.INT32]: 'int32',
  [ScalarType.UINT32]: 'uint32',
  [ScalarType.INT64]: 'int64',
  [ScalarType.SINT64]: 'sint64',
  [ScalarType.FLOAT]: 'float',
};
const functions = [
  ...Object.values(scalars),
  'int64Text',
  'list',
  'map',
  'message',
  'oneof',
  'optional',
];

/** The JavaScript module of a schema file: its message types, each with a table of its fields. */
export function moduleOf(file: DescFile): string[] {
  const code = [
    ...file.enums.map((type) => `export const ${type.name} = ${objectOf(membersOf(type))};`),
    ...file.messages.flatMap((message) =>
      definitionOf(message, `export const ${message.name} = `, ';'),
    ),
  ];
  const text = code.join('\n');
  // The lookbehind skips names after a dot, a quote or a word character. `message('user', 1,
  // SharedFolder.User)` thus calls for `SharedFolder` but not for `User`, and a field named
  // `'list'` doesn't import `list`.
  const used = (names: string[]) =>
    names
      .filter((name) => new RegExp(`(?<![.\\w'])${name}\\b`).test(text))
      .sort()
      .join(', ');
  return [
    `import { ${used(functions)} } from '../runtime/fields';`,
    "import { define } from '../runtime/message';",
    ...file.dependencies.map(
      ({ name, messages }) =>
        `import { ${used(messages.map((type) => type.name))} } from './${name}';`,
    ),
    '',
    ...code,
  ];
}

const objectOf = (members: Members): string =>
  `{ ${members.map(([name, number]) => `${name}: ${number}`).join(', ')} }`;

function definitionOf(type: DescMessage, before: string, after: string): string[] {
  const members = [
    ...type.nestedMessages.flatMap((nested) => definitionOf(nested, `${nested.name}: `, ',')),
    ...type.nestedEnums.map((nested) => `${nested.name}: ${objectOf(membersOf(nested))},`),
    ...type.oneofs.map((oneof) => `${caseEnumName(oneof)}: ${objectOf(casesOf(oneof))},`),
  ];
  // Follows the order of declaration, with a oneof at the place where it stands, because messages
  // are written in this order.
  const fields = type.members.flatMap((member) =>
    member.kind === 'field'
      ? `${describe(member)},`
      : [
          `oneof('${member.name}',`,
          ...indent(member.fields.map((field) => `${describe(field)},`)),
          '),',
        ],
  );
  // The table sits in a function, so its names are looked up when that function is called. That
  // lets a message refer to itself or to a constant further down the module.
  return [
    `${before}define('${nameInPackage(type)}', {${members.length ? '' : '}, () => ['}`,
    ...(members.length ? [...indent(members), '}, () => ['] : []),
    ...indent(fields),
    `])${after}`,
  ];
}

/** The call that describes a field, such as `list(message('boards', 1, Board))`. */
function describe(field: DescField): string {
  const value = `${functionOf(field)}('${field.name}', ${field.number}${field.message ? `, ${nameInPackage(field.message)}` : ''})`;
  // Keys must be text and values messages, text or bytes; a map to numbers or to an enumeration is
  // refused.
  if (field.fieldKind === 'map') {
    const isText = field.mapKey === ScalarType.STRING;
    const isRecord = field.message || /^(string|bytes)$/.test(functionOf(field));
    if (!isText || !isRecord) throw new Error(`${field} is a map that the messages don't offer`);
  }
  if (field.fieldKind === 'list' || field.fieldKind === 'map') {
    return `${field.fieldKind}(${value})`;
  }
  return isOptional(field) ? `optional(${value})` : value;
}

function functionOf(field: DescField): string {
  if (field.message) return 'message';
  // Members are numbers like any other on the wire.
  if (field.enum) return 'int32';
  if ('longAsString' in field && field.longAsString) return 'int64Text';
  const name = field.scalar && scalars[field.scalar];
  if (!name) throw new Error(`${field} has a type that the messages don't offer`);
  return name;
}
