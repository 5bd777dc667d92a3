/*
 * Orders pictures of one page, shows another before they are made, and checks that each file was
 * still made from the first. The worker here notes the items of a save order when it comes in, but
 * answers only when work is called, so that orders are pending while the page changes.
 */
import { expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { PageAlone } from '../testing/page-alone';
import type { FromWorker, SceneChange, ToWorker } from './messages';

/** Takes all that it is told, and saves files only when it is asked to. */
class SlowWorker extends EventTarget {
  static readonly all: SlowWorker[] = [];
  readonly saved: (string[] | undefined)[] = [];
  #shown: SceneChange | undefined;
  #orders: Extract<ToWorker, { kind: 'save' }>[] = [];

  constructor() {
    super();
    SlowWorker.all.push(this);
  }

  postMessage(message: ToWorker) {
    if (message.kind === 'change') this.#shown = message.change;
    if (message.kind !== 'save') return;
    this.#orders.push(message);
    // Without a page of its own, an order means the page last told to this worker.
    this.saved.push((message.page ?? this.#shown)?.put?.map(({ key }) => key));
  }

  work() {
    // Emptied before answering, so that orders which an answer brings on wait for the next call.
    for (const { id } of this.#orders.splice(0)) {
      const data: FromWorker = { kind: 'saved', id, files: [new Blob()] };
      this.dispatchEvent(new MessageEvent('message', { data }));
    }
  }
}

test('pictures show the page that they were ordered of, also when it is left meanwhile', async () => {
  vi.stubGlobal('Worker', SlowWorker);
  // The painter listens to the document's fonts as soon as it is made.
  Object.defineProperty(document, 'fonts', { value: new EventTarget() });
  const { Painter } = await import('./painter');
  const painter = new Painter();
  const pageWith = (magnetId: string) => {
    const page = new PageAlone(magnetId);
    page.edited.change([{ to: new pb.Magnet().setMagnetId(magnetId).setLayerId('0') }]);
    return page.content;
  };
  const [left, next] = [pageWith('1'), pageWith('2')];
  painter.show(left);
  const area = { left: 0, top: 0, right: 10, bottom: 10 };
  const orders = Array.from({ length: 9 }, () => painter.pictures(left, [{ area, width: 10 }]));
  // Lets promises that are due go on, so that the change of page comes while orders are under way.
  await Promise.resolve();
  painter.show(next);
  const files = Promise.all(orders);
  // Nine rounds are enough even if only one order is answered in each.
  for (let round = 0; round < 9; round++) {
    await new Promise((resolve) => setTimeout(resolve));
    for (const worker of SlowWorker.all) worker.work();
  }
  expect(await files).toHaveLength(9);
  const saved = SlowWorker.all.flatMap((worker) => worker.saved);
  expect(saved).toHaveLength(9);
  for (const keys of saved) expect(keys?.join()).toContain('1');
});
