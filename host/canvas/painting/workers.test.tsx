/*
 * Plays a worker that answers each order at once, to check that the news of an image waits its
 * turn behind the paintings made without it.
 */
import { expect, test, vi } from 'vitest';
import type { FromWorker, ToWorker } from './messages';
import { PaintingWorkers } from './workers';

test('an image counts as arrived once all is there that was painted without it', () => {
  const page = new EventTarget();
  const tell = (data: FromWorker) => page.dispatchEvent(new MessageEvent('message', { data }));
  const postMessage = (message: ToWorker) => {
    if (message.kind !== 'paint') return;
    const painting = { picture: {} as ImageBitmap, version: 0, isUnfinished: true };
    // This answer comes while `postMessage` still runs, so the job must be noted in its hand
    // before it is sent.
    tell({ kind: 'painted', id: message.id, painting });
  };
  vi.stubGlobal(
    'Worker',
    class {
      addEventListener = page.addEventListener.bind(page);
      postMessage = postMessage;
    },
  );
  const heard: string[] = [];
  const hear = (name: string) => () => void heard.push(name);
  const workers = new PaintingWorkers(1, {
    onPainting() {},
    onImage: hear('image'),
    onLateImages() {},
  });
  const order = { scale: 1, left: 0, top: 0, width: 1, height: 1 };
  for (const name of ['a', 'b', 'c']) workers.paint(order, 'now', () => true, hear(name));
  tell({ kind: 'arrived' });
  // The first round gives 'a' and 'b', the second 'c' and the image, which leaves nothing and ends
  // the loop.
  while (workers.handOut(2));
  expect(heard).toEqual(['a', 'b', 'c', 'image']);
});
