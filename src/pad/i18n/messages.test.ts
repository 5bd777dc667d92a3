/*
 * Generates declarations from both catalogues and compares them as text, so the order of messages
 * and arguments counts too. The English result is also held against `messages.ts`.
 */
import { readFile } from 'node:fs/promises';
import { expect, test } from 'vitest';
import { declareMessages } from './declare-messages';

const read = (name: string) => readFile(new URL(name, import.meta.url), 'utf8');

test('both catalogues have the same messages, which take the same arguments', async () => {
  const english = declareMessages(await read('en-us.ftl'));
  await expect(english).toMatchFileSnapshot('./messages.ts');
  expect(declareMessages(await read('zh-cn.ftl'))).toBe(english);
});
