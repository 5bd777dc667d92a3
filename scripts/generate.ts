/*
 * Runs `buf` for the protocol, then derives type declarations from the English and Chinese texts
 * of both apps.
 */
import { execFileSync } from 'node:child_process';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { command } from './command.ts';
import { textTypes } from './text-types.ts';

/** Writes what follows from other files into the folders `gen`, which git leaves out. */
await command(async () => {
  const buf = ['generate', 'protocol', '--template', 'protocol/buf.gen.yaml'];
  // A failing `buf` throws here, so the text types are not written either.
  execFileSync('buf', buf, { stdio: 'inherit' });

  for (const folder of ['src/pad/i18n', 'src/phone/i18n']) {
    const [original, translation] = ['en-us.ftl', 'zh-cn.ftl'];
    const read = (name: string) => readFileSync(`${folder}/${name}`, 'utf8');
    const types = textTypes(read(original), { [translation]: read(translation) });
    // With `recursive`, a folder that already exists is no error.
    mkdirSync(`${folder}/gen`, { recursive: true });
    writeFileSync(`${folder}/gen/messages.d.ts`, types);
  }
});
