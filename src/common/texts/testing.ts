import { readFile } from 'node:fs/promises';
import { basename } from 'node:path';
import { vi } from 'vitest';

type Language = 'en' | 'zh';

/** Loads the texts of one interface for the tests of its views, as a page does from its server. */
export function textLoader(initialize: (language: Language) => Promise<void>, folder: string) {
  let loaded: Language | undefined;
  return async (language: Language = 'en'): Promise<void> => {
    if (loaded === language) return;
    vi.stubGlobal('fetch', async (address: string) => {
      return new Response(await readFile(new URL(basename(address), folder), 'utf8'));
    });
    await initialize(language);
    vi.unstubAllGlobals();
    loaded = language;
  };
}
