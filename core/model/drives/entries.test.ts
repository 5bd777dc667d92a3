/*
 * Checks how file entries choose between opening directly and opening as PDF, and what they report
 * for missing sizes and times. A stub drive stands behind the entries and answers with blobs whose
 * text tells which of its methods was called.
 */
import { expect, test } from 'vitest';
import type { EntryDrive } from './drive';
import { RFile, RImageFile } from './entries';

const drive: EntryDrive = {
  provider: 'google',
  opendir: async () => ({ files: [] }),
  // RFile asks this once, in its constructor, and keeps the answer for open().
  canOpenAsPDF: ({ contentType }) => contentType === 'text/slides',
  openfile: async ({ name }) => new Blob([name]),
  openAsPDF: async ({ name }) => new Blob([`${name} as PDF`]),
};

const fields = { api: drive, id: '1', name: 'plan', size: 1500 };

test.each([
  ['image/png', 'image/png', 'plan'],
  ['text/slides', 'application/pdf', 'plan as PDF'],
])('a file of type %s opens as %s', async (contentType, opened, content) => {
  const { blob, ...rest } = await new RFile({ ...fields, contentType }).open();
  expect(rest).toEqual({ id: '1', name: 'plan', contentType: opened, provider: 'google' });
  expect(await (blob as Blob).text()).toBe(content);
});

test('sizes and times that a drive does not tell', () => {
  const file = new RFile({ ...fields, contentType: '' });
  // 1500 bytes are 1.5 units of 1000, which no decimals round up to 2.
  expect(file.getHumanFileSize()).toBe('2 KB');
  expect(file.lastModifiedAt).toBeUndefined();
  const image = new RImageFile({
    ...fields,
    contentType: '',
    size: RFile.SIZE_UNKNOWN,
    width: 1,
    height: 1,
  });
  expect(image.getHumanFileSize()).toBe('-');
  // An image defaults its time to 0, where a plain file leaves it undefined.
  expect(image.lastModifiedAt).toBe(0);
});
