/*
 * Checks which language the texts come in when catalogues can or can't be fetched, and how faulty
 * calls for a text are answered. `fetch` is replaced by one that reads the catalogues beside this
 * test. The loaded bundle lives in the module, so the steps depend on those before them.
 */
import { readFile } from 'node:fs/promises';
import { basename } from 'node:path';
import { beforeEach, expect, test, vi } from 'vitest';
import { getChannelName, initialize, T } from '.';

const log = vi.spyOn(console, 'error');
beforeEach(() => log.mockReset());

/**
 * Answers 404 for the named file; without a name, every file is served.
 */
function serveAllBut(missing?: string) {
  vi.stubGlobal('fetch', async (address: string) => {
    const name = basename(address);
    if (name === missing) return new Response('', { status: 404 });
    return new Response(await readFile(new URL(name, import.meta.url), 'utf8'));
  });
}

test('texts come in the language of the device, and without a catalogue in that of another', async () => {
  // This has to come before the first `initialize`, as nothing unloads a bundle afterwards.
  expect(T('default-done')).toBe('');
  expect(log).toHaveBeenCalledWith('[E]', expect.stringContaining('default-done'));

  // With nothing to read, loading fails but the built-in English is kept.
  vi.stubGlobal('fetch', async () => new Response('', { status: 404 }));
  await expect(initialize('zh')).rejects.toThrow('Failed to get i18n asset');
  expect(T('default-done')).toBe('Done');

  // One of the two Chinese files still loads, so this counts as success.
  serveAllBut('zh-cn.ftl');
  await initialize('zh');
  expect(T('default-done')).toBe('Done');
  serveAllBut();
  await initialize('zh');
  expect(T('default-done')).toBe('完成');
  await initialize('de');
  expect(T('default-done')).toBe('Done');
  serveAllBut('en-us.ftl');
  await expect(initialize('en')).rejects.toThrow('Failed to get i18n asset');
  expect(T('default-done')).toBe('Done');
});

test('a missing argument is logged, and the rest of the text is shown', async () => {
  serveAllBut();
  await initialize('en');
  expect([getChannelName('smart.RECENT'), getChannelName('0b5f')]).toEqual(['Recent', '0b5f']);
  // The cast lets the test pass identifiers and arguments that the types forbid.
  const untyped = T as (id: string, values?: object) => string;
  expect(untyped('no-such-text')).toBe('');
  expect(log).not.toHaveBeenCalled();
  expect(untyped('channel-name')).toBe('{$id}');
  expect(log).toHaveBeenCalledOnce();
});
