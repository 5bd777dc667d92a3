/*
 * Starts a real service in the process and lets two simulated tablets draw on one page over a bad
 * network, once for each of eight fixed seeds. Every round cuts, restarts, connects or draws by
 * chance, and the number of each step drawn goes into `done`. Then the faults are switched off and
 * a third tablet joins late. The service's log must hold exactly the steps in `done`, and the page
 * of each tablet must come to look like a replay of that log.
 */
import 'fake-indexeddb/auto';
import { setTimeout as wait } from 'node:timers/promises';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { PageLog } from '#drawing';
import { look } from '#drawing/testing/look';
import { Random } from '#drawing/testing/random';
import { randomSteps } from '#drawing/testing/random-steps';
import type * as pb from '#protocol';
import { type RunningService, startService } from '../../../service';
import { LiveClient } from '../../../service/testing/live-client';
import { TestUser } from '../../../service/testing/test-user';
import { NO_FAULTS } from './testing/faulty-socket';
import { Tablet } from './testing/tablet';

let service: RunningService;
let maya: TestUser;
let sam: TestUser;
beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  service = await startService({ port: 0, quiet: true });
  maya = await TestUser.signIn(service, 'maya@test.example');
  sam = await TestUser.signIn(service, 'sam@test.example');
});
afterAll(() => service.close());

async function newPage() {
  const { board_id } = (await maya.call('POST /boards', { json: {} })).body;
  const { pages } = (await maya.call('GET /pages', { query: { board_id } })).body;
  const query = { board_ids: board_id, user_ids: sam.userId, permission: 'write' };
  await maya.call('PUT /boards/grant_users', { query });
  return { boardId: board_id, pageId: pages[0].page_id };
}

type Place = Awaited<ReturnType<typeof newPage>>;

/**
 * Counted up for the whole file, so that no two tablets start as the same device, not even under
 * different seeds.
 */
let devices = 0;
const start = (user: TestUser, place: Place, random = new Random(1)) =>
  Tablet.start({ service, user, random, device: `tablet-${++devices}` }, place);

/** All steps that the service has of the page. */
async function logOf({ boardId, pageId }: Place): Promise<readonly pb.PageEvent[]> {
  // A new client for each reading, because the steps are taken from the snapshots that come once a
  // board is shown. A page that is not among them gives an empty list.
  const client = await LiveClient.open(service, maya);
  await client.show(boardId);
  const snapshots = (await client.news()).flatMap(
    (message) => message.getComposerEvent()?.getPagesSnapshot() ?? [],
  );
  client.socket.close();
  const file = snapshots[0]?.getPageFilesList().find((each) => each.getPageId() === pageId);
  return file?.getPageEventsList() ?? [];
}

test.each(Array.from({ length: 8 }, (_, seed) => seed + 1))(
  'two who draw on one page see the same, whatever the network does (%i)',
  { timeout: 60_000 },
  async (seed) => {
    const random = new Random(seed);
    const place = await newPage();
    const tablets = [await start(maya, place, random), await start(sam, place, random)];
    for (const tablet of tablets) {
      tablet.faults = { loss: 0.05, repetition: 0.1, disorder: 0.1 };
      await tablet.connect();
    }
    const done: number[] = [];
    for (let round = 0; round < 150; round += 1) {
      const tablet = random.one(tablets);
      if (!tablet) continue;
      // For example, 0.01 cuts, 0.04 restarts and 0.1 connects. On a tablet that is connected
      // already, 0.1 falls through to drawing.
      const chance = random.next();
      if (chance < 0.03) tablet.cut();
      else if (chance < 0.05) await tablet.restart();
      else if (chance < 0.2 && !tablet.isConnected) await tablet.connect();
      else {
        for (const step of randomSteps(random, tablet.page.content)) {
          tablet.page.edit(step);
          done.push(step.getMessageId());
        }
      }
      if (random.happens(0.5)) await wait(random.below(10));
    }

    const late = await start(maya, place);
    for (const tablet of [...tablets, late]) {
      tablet.faults = NO_FAULTS;
      if (!tablet.isConnected) await tablet.connect();
    }
    const soon = { timeout: 10_000, interval: 50 };
    const numbers = async () => (await logOf(place)).map((step) => step.getMessageId());
    // Both sides are sorted in the same way, so order does not count here, but a step that is lost
    // or stored twice does.
    await expect.poll(async () => (await numbers()).sort(), soon).toEqual(done.sort());
    const expected = look(new PageLog(await logOf(place)).content);
    for (const { page } of [...tablets, late]) {
      await expect.poll(() => look(page.content), soon).toEqual(expected);
    }
    expect(tablets.flatMap(({ notices }) => notices)).toEqual([]);
  },
);
