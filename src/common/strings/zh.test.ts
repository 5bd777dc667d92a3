/*
 * Fails when a Chinese text lacks, adds or misspells a placeholder of its English counterpart, or
 * is missing.
 */
import { expect, test } from 'vitest';
import { StringsEN } from './en';
import { StringsZH } from './zh';

/**
 * Sorted, since a translation may order its values differently.
 */
const placeholders = (texts: object): object =>
  Object.fromEntries(
    Object.entries(texts).map(([name, text]) => [
      name,
      typeof text === 'string' ? (text.match(/\$\(\w+\)/g) ?? []).sort() : placeholders(text),
    ]),
  );

test('a translated text takes the same values as the English one', () => {
  expect(placeholders(StringsZH)).toMatchObject(placeholders(StringsEN));
});
