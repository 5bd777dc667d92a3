import { afterEach, expect, test, vi } from 'vitest';
import { ImageFiles } from './image-files';

afterEach(() => vi.unstubAllGlobals());

test('several painters get an image for one request, another one after it has failed, and one’s own for none', async () => {
  vi.stubGlobal(
    'Image',
    class {
      naturalWidth = 30;
      naturalHeight = 20;
      onload = () => {};
      /**
       * Loads at once, within the assignment, so `onload` has to be set before `src`.
       */
      set src(_: string) {
        this.onload();
      }
    },
  );
  vi.stubGlobal('URL', { createObjectURL: () => '', revokeObjectURL() {} });
  // Handed out in order: the first request fails with 503, the second brings the photo.
  const answers = [new Response('', { status: 503 }), new Response('photo')];
  const request = vi.fn(async () => answers.shift());
  vi.stubGlobal('fetch', request);
  const files = new ImageFiles();
  files.keep('/own', new Blob(['drawing']));
  expect(await (await files.find('/own')).file.text()).toBe('drawing');
  expect(request).not.toHaveBeenCalled();
  const find = () => Promise.allSettled([files.find('/photo'), files.find('/photo')]);

  expect((await find()).map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  const found = await find();
  // Four searches in two rounds made two requests, one for each round.
  expect(request).toHaveBeenCalledTimes(2);
  for (const each of found) {
    if (each.status === 'rejected') throw each.reason;
    expect([await each.value.file.text(), each.value.size]).toEqual(['photo', [30, 20]]);
  }
});

test('an image that never ends is given up, and not begun again', async () => {
  let parts = 0;
  const endless = new ReadableStream({
    // Each pull gives one mebibyte and the stream never closes, so only the reader can end it.
    pull(receiver) {
      parts += 1;
      receiver.enqueue(new Uint8Array(2 ** 20));
    },
  });
  const request = vi.fn(async () => new Response(endless));
  vi.stubGlobal('fetch', request);
  const files = new ImageFiles();
  for (let time = 0; time < 2; time += 1) {
    await expect(files.find('/endless')).rejects.toThrow('bytes came');
  }
  // The second search fails with the same error but without a request.
  expect(request).toHaveBeenCalledTimes(1);
  expect(parts).toBeLessThan(80);
});
