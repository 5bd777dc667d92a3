/*
 * Runs as a plugin of the protobuf compiler and writes a `.js` and a `.d.ts` file for each schema
 * file it is given. Both go through `generate`, which differs just in the extension and in the
 * function that supplies the lines.
 */
import type { DescFile } from '@bufbuild/protobuf';
import { createEcmaScriptPlugin, runNodeJs, type Schema } from '@bufbuild/protoplugin';
import { declarationsOf } from './declarations';
import { moduleOf } from './module';

const generate = (extension: string, linesOf: (file: DescFile) => string[]) => (schema: Schema) => {
  for (const file of schema.files) {
    const generated = schema.generateFile(`${file.name}${extension}`);
    generated.print(`// Generated from ${file.name}.proto: change that file, not this one.`);
    for (const line of linesOf(file)) generated.print(line);
  }
};

runNodeJs(
  createEcmaScriptPlugin({
    name: 'messages',
    version: 'v1',
    generateJs: generate('.js', moduleOf),
    generateDts: generate('.d.ts', declarationsOf),
    generateTs() {
      throw new Error('The messages come as JavaScript with declarations: use target=js+dts');
    },
  }),
);
