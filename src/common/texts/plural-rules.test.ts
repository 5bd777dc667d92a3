/*
 * Stubs `Intl` before the import, as the module adds its rules once, while loading, and only where
 * they are missing.
 */
import { expect, test, vi } from 'vitest';

test('a script engine without plural rules gets those of the two languages', async () => {
  vi.stubGlobal('Intl', {});
  await import('./plural-rules');
  const plural = (locale: string, count: number) => new Intl.PluralRules([locale]).select(count);
  expect([plural('en-US', 1), plural('en-US', 2), plural('zh-CN', 1)]).toEqual([
    'one',
    'other',
    'other',
  ]);
});
