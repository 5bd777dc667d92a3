/*
 * Checks that embedPictures puts the picture's own data in place of its address and leaves
 * everything else about the image as it was.
 */
import { createCanvas } from '@napi-rs/canvas';
import { expect, test, vi } from 'vitest';
import { imagesIn } from '#drawing';
import * as pb from '#protocol';
import { PageAlone } from '../testing/page-alone';
import { embedPictures } from './embed-pictures';

test('a picture of the service that is pasted on a board of the device needs no network later', async () => {
  const picture = createCanvas(20, 10).toDataURL();
  // Whatever address is asked for, the answer holds the bytes of the drawn picture.
  vi.stubGlobal('fetch', async () => new Response(await (await originalFetch(picture)).blob()));
  const image = new pb.Image().setUri('https://service.example/1').setWidth(20).setHeight(10);
  const magnet = new pb.Magnet().setMagnetId('1').setPositionX(5).setImage(image);
  const page = new PageAlone();
  page.changeBySomebody([{ to: magnet }]);
  await embedPictures(page, [magnet]);
  const [embedded] = imagesIn(page.content.items.map(({ content }) => content));
  expect(embedded?.toObject()).toEqual({ ...image.toObject(), uri: picture });
});

/**
 * Runs when the module loads, before the test's body, and so keeps the real fetch that the stub
 * needs to read the data address.
 */
const originalFetch = fetch;
