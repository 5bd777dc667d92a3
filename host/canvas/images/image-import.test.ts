/*
 * Checks which page ImageImport gives its pictures to when the page on show changes while they are
 * still being read.
 */
import { expect, test, vi } from 'vitest';
import { silentModule } from '../../testing';
import { deskWith } from '../testing/desk';
import { PageAlone } from '../testing/page-alone';
import { ImageImport } from './image-import';

// The blobs here are empty, and the real readImage would refuse them as no known kind of picture.
vi.mock('./read-image', () => ({
  ImageTooLarge: class extends Error {},
  readImage: async () => ({ uri: 'data:,', width: 10, height: 10 }),
}));

test('photos that were chosen together come to one page, whatever the user does meanwhile', async () => {
  const [page, next] = [new PageAlone('page'), new PageAlone('next')];
  let desk = deskWith(page);
  const images = new ImageImport({ events: silentModule(), desk: () => desk });
  const adding = images.add([new Blob(), new Blob(), new Blob()]);
  // By now add has already taken its desk, because it runs up to its first await within the call.
  desk = deskWith(next);
  await adding;
  expect([page, next].map(({ content }) => content.items.length)).toEqual([3, 0]);

  const rest = images.add([new Blob(), new Blob()]);
  // Opened anew with the same id: the pictures asked for on the former object must land on this
  // one, which is on show.
  const again = new PageAlone('next');
  desk = deskWith(again);
  await rest;
  expect([next, again].map(({ content }) => content.items.length)).toEqual([0, 2]);
});
