/*
 * Checks that isShareable judges a picture by its first bytes alone.
 */
import { expect, test } from 'vitest';
import { isShareable } from './is-shareable';

// Each letter stands for one byte. The sound begins with RIFF as WebP does, and differs only from
// the ninth byte on.
test.each([
  ['PNG', '\x89PNG\r\n\x1a\n', true],
  ['JPEG', '\xff\xd8\xff\xe0', true],
  ['GIF', 'GIF89a', true],
  ['WebP', 'RIFF\n\0\r\nWEBPVP8 ', true],
  ['a sound', 'RIFF\n\0\r\nWAVEfmt ', false],
  ['SVG', '<svg xmlns="http://www.w3.org/2000/svg"/>', false],
  ['AVIF', '\0\0\0 ftypavif', false],
  ['nothing', '', false],
])('%s: %s', async (_, beginning, expected) => {
  const bytes = Uint8Array.from(beginning, (letter) => letter.charCodeAt(0));
  // All claim to be PNG, so believing the type would let the last four pass.
  expect(await isShareable(new Blob([bytes], { type: 'image/png' }))).toBe(expected);
});
