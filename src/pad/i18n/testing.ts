import { readFile } from 'node:fs/promises';
import { basename } from 'node:path';
import { vi } from 'vitest';
import { initialize } from '.';

let loaded: string | undefined;

/** Loads the texts for the tests of views, as a page does from its server. */
export async function loadTexts(language: 'en' | 'zh' = 'en'): Promise<void> {
  if (loaded === language) return;
  vi.stubGlobal('fetch', async (address: string) => {
    const file = new URL(basename(address), import.meta.url);
    return new Response(await readFile(file, 'utf8'));
  });
  await initialize(language);
  vi.unstubAllGlobals();
  loaded = language;
}
