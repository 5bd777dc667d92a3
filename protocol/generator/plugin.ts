import type { DescEnum, DescField, DescFile, DescMessage } from '@bufbuild/protobuf';
import {
  createEcmaScriptPlugin,
  type GeneratedFile,
  runNodeJs,
  type Schema,
} from '@bufbuild/protoplugin';
import { fieldCode, oneofCode } from './field';
import { caseEnumName, className, fieldKey, nameInPackage, upperSnake } from './names';

runNodeJs(
  createEcmaScriptPlugin({
    name: 'protoc-gen-messages',
    version: 'v1',
    generateTs(schema: Schema) {
      for (const file of schema.files)
        printFile(schema.generateFile(`${file.name.replace('.proto', '')}.ts`), file);
    },
  }),
);

function printFile(f: GeneratedFile, file: DescFile): void {
  f.print('// Generated from ', file.name, '.proto: change that file, not this one.');
  f.print(
    "import { type Bytes, type EnumValue, type FieldValues, Message, NO_BYTES, toBase64, toBytes } from '../runtime/message';",
  );
  f.print("import type { Reader } from '../runtime/reader';");
  f.print("import type { Writer } from '../runtime/writer';");
  for (const dependency of file.dependencies) {
    const names = [
      ...allMessages(dependency.messages).map(className),
      ...dependency.enums.map((e) => e.name),
    ];
    const used = names.filter((name) => usedBy(file).has(name));
    f.print('import { ', used.join(', '), " } from './", dependency.name, "';");
  }
  for (const type of file.enums) {
    f.print('export const ', type.name, ' = ', members(type), ' as const;');
    f.print('export type ', type.name, ' = EnumValue<typeof ', type.name, '>;');
  }
  for (const message of file.messages) printMessage(f, message);
}

const allMessages = (messages: readonly DescMessage[]): DescMessage[] =>
  messages.flatMap((message) => [message, ...allMessages(message.nestedMessages)]);

function usedBy(file: DescFile): Set<string> {
  const names = new Set<string>();
  for (const { fields } of allMessages(file.messages)) {
    for (const { message, enum: type } of fields) {
      if (message) names.add(className(message));
      if (type) names.add(type.name);
    }
  }
  return names;
}

const members = ({ values }: DescEnum) =>
  `{ ${values.map(({ name, number }) => `${name}: ${number}`).join(', ')} }`;

const caseMembers = (name: string, fields: readonly DescField[]) =>
  `{ ${[`${upperSnake(name)}_NOT_SET: 0`, ...fields.map((field) => `${upperSnake(field.name)}: ${field.number}`)].join(', ')} }`;

const realOneofs = (message: DescMessage) =>
  message.oneofs.filter((oneof) => !oneof.fields.some((field) => field.proto.proto3Optional));

function printMessage(f: GeneratedFile, message: DescMessage): void {
  for (const nested of message.nestedMessages) printMessage(f, nested);
  const name = className(message);
  const oneofs = realOneofs(message);
  const codes = [
    ...message.fields.map(fieldCode),
    ...oneofs.map((oneof) =>
      oneofCode(oneof.name, `${nameInPackage(message)}.${caseEnumName(oneof)}`, oneof.fields),
    ),
  ];
  const print = (line: string) => f.print('  ', line);
  f.print('export class ', name, ' extends Message {');
  print(`static readonly typeName = '${nameInPackage(message)}';`);
  const keys = message.fields.map((field) => `${fieldKey(field)}: ${field.number}`);
  print(`static readonly fields = { ${keys.join(', ')} };`);
  for (const nested of message.nestedMessages)
    print(`static readonly ${nested.name} = ${className(nested)};`);
  for (const nested of message.nestedEnums)
    print(`static readonly ${nested.name} = ${members(nested)} as const;`);
  for (const oneof of oneofs) {
    print(
      `static readonly ${caseEnumName(oneof)} = ${caseMembers(oneof.name, oneof.fields)} as const;`,
    );
  }
  for (const { property } of codes) if (property) print(property);
  print('constructor(values?: FieldValues) { super(); if (values) this.fill(values); }');
  for (const { accessors } of codes) accessors.forEach(print);
  print(`static serializeBinaryToWriter(m: ${name}, w: Writer): void {`);
  for (const { write } of codes) if (write) print(`  ${write}`);
  print('}');
  print(`static deserializeBinaryFromReader(m: ${name}, r: Reader): ${name} {`);
  print('  for (let tag = r.tag(); tag !== 0; tag = r.tag()) {');
  print('    switch (tag) {');
  for (const line of codes.flatMap(({ read }) => read)) print(`      ${line}`);
  print('      default: r.skip(tag);');
  print('    }');
  print('  }');
  print('  return m;');
  print('}');
  f.print('}');
  f.print('export declare namespace ', name, ' {');
  printTypes(f, message);
  f.print('}');
}

function printTypes(f: GeneratedFile, message: DescMessage): void {
  const name = className(message);
  for (const nested of message.nestedMessages) {
    f.print('type ', nested.name, ' = ', className(nested), ';');
    f.print('namespace ', nested.name, ' {');
    printTypes(f, nested);
    f.print('}');
  }
  for (const { name: nested } of message.nestedEnums) {
    f.print('type ', nested, ' = EnumValue<typeof ', name, '.', nested, '>;');
  }
  for (const oneof of realOneofs(message)) {
    const type = caseEnumName(oneof);
    f.print(
      'type ',
      type,
      ' = (typeof ',
      name,
      '.',
      type,
      ')[keyof typeof ',
      name,
      '.',
      type,
      '];',
    );
  }
}
