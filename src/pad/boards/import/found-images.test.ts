/*
 * Feeds readFoundImages with texts that a page might post, and checks the url, type and size of
 * each image that comes out.
 */
import { expect, test } from 'vitest';
import { GoogleSearch } from '#core';
import { readFoundImages } from './found-images';

const search = new GoogleSearch({ provider: 'search' });
const read = (text: string) =>
  readFoundImages(text, search).map(({ url, contentType, width, height }) =>
    [url, contentType, width, height].join(' '),
  );

test('images are read in their order, whatever else the page posts', () => {
  // The entry without a url and the null drop out. 640.7 is cut to 640, and the width 'wide' and
  // the missing height both become 500.
  const found = [
    { type: 'image/png', url: 'https://a.example/1', width: 640.7, height: 480 },
    { type: 'image/png' },
    null,
    { type: 'image/jpeg', url: 'https://a.example/2', width: 'wide' },
  ];
  expect(read(JSON.stringify(found))).toEqual([
    'https://a.example/1 image/png 640 480',
    'https://a.example/2 image/jpeg 500 500',
  ]);
  expect([read('{"url":"a"}'), read('null'), read('no JSON')]).toEqual([[], [], []]);
});
