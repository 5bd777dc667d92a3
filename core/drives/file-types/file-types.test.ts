/*
 * Checks how the ending of a file name leads to its type, and what is given when none is known.
 */
import { expect, test } from 'vitest';
import { mimeTypeOfExtension, mimeTypeOfFileName } from './mime-types';

// `pdf` has no dot, so it is no ending; `constructor` is inherited by objects and must not count
// as an entry.
test.each([
  ['Trip.JPG', 'image/jpeg'],
  ['deck.gslides', 'application/vnd.google-apps.presentation'],
  ['font.woff2', 'font/woff2'],
  // Where the table names an ending twice, the later type counts.
  ['old.wmz', 'application/x-msmetafile'],
  ['archive.tar.gz', 'none'],
  ['dic', 'none'],
  ['pdf', 'none'],
  ['ends with.', 'none'],
  ['a.constructor', 'none'],
])('%s is of type %s', (name, type) => {
  expect(mimeTypeOfFileName(name, 'none')).toBe(type);
});

test('without a fallback, an unknown ending gives the empty text', () => {
  expect(mimeTypeOfExtension('heic')).toBe('');
});
