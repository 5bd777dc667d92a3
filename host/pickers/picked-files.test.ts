/*
 * Checks `PickedFiles` on a file store over a fake IndexedDB: it removes its own copies and leaves
 * other paths alone.
 */
import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { FileStore } from '../files/file-store';
import { PickedFiles } from './picked-files';

test('only copies of what was picked can be deleted', async () => {
  const files = await FileStore.open('device');
  const picked = new PickedFiles(files);
  const directory = `${files.cacheDirectory}/picked`;
  await files.write('/application/documents/board', new Blob(['board']));
  const [kept, used] = [await picked.keep(new Blob(['1'])), await picked.keep(new Blob(['2']))];

  // Near misses: the folder itself, what lies above it, and a way out of it through `..`.
  const others = [
    '',
    '/',
    '/application',
    directory,
    `${directory}/`,
    `${directory}/../../documents/board`,
  ];
  // The valid path comes last, so the refused ones before it must not throw.
  for (const path of [...others, '/application/documents/board', used]) await picked.delete(path);
  expect(files.exists('/application/documents/board')).toBe(true);
  expect([kept, used].map((path) => files.exists(path))).toEqual([true, false]);
});
