import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type RunningService, startService } from '../../service';
import { cookieFetch } from '../../service/testing/cookie-fetch';
import { delay } from '../base/async/delay';
import { type Client, startClient } from '../testing/client';
import { changeAnything } from '../testing/random-changes';
import { SeededRandom } from '../testing/seeded-random';
import { storySeeds } from '../testing/story-seeds';
import { UnsteadyNetwork } from '../testing/unsteady-network';

const CHANGES = 80;
const LONGEST_PAUSE = 30;
const limit = { timeout: 60_000 };

/** These changes show at once, and stay as the user made them when the request fails. */
const network = new UnsteadyNetwork(/\/(move|skip|unskip|transition|reorder)$/);
let service: RunningService;
let people: Client[];
/** Comes to the board only when all is over, and so sees what the service has. */
let newcomer: Client;
beforeAll(async () => {
  vi.stubGlobal('fetch', network.fetchBy(cookieFetch()));
  vi.stubGlobal('WebSocket', network.socketClass);
  for (const level of ['info', 'debug', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  service = await startService({ port: 0, quiet: true });
  const start = (name: string) =>
    startClient(service, `${name}@test.example`, { hasWorkflows: true });
  people = [await start('maya'), await start('sam'), await start('ada')];
  newcomer = await start('ben');
}, 60_000);
afterAll(async () => {
  for (const client of [...people, newcomer]) client.stop();
  await service.close();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const open = (client: Client, boardId: string) =>
  new Promise<void>((resolve, reject) => {
    const { sagaOpenBoardByBoardId } = client.actions.channel;
    const settle = ({ errMsg }: { errMsg: string }) =>
      errMsg === 'success' ? resolve() : reject(new Error('The board did not open.'));
    client.dispatch(sagaOpenBoardByBoardId(boardId, '', settle));
  });

const byId = (a: { id: string }, b: { id: string }) => a.id.localeCompare(b.id);

/** All that people share on the open board. */
function boardOf({ state, annotations }: Client) {
  const { boardName, backgroundColor, backgroundGrid, pageCount } = state.channel.activeBoard;
  const { thread, sticker } = state.annotation;
  const framesOf = (id: string) =>
    state.quill.frames
      .find(({ pageId }) => pageId === id)
      ?.frames.map(({ index: _index, thumbnail: _thumbnail, ...frame }) => frame);
  return {
    board: { boardName, backgroundColor, backgroundGrid, pageCount },
    pages: state.quill.pages.map(({ pageId, name }) => ({
      pageId,
      name,
      frames: framesOf(pageId),
    })),
    threads: thread.annotations
      .map(({ id, pageId, message, resolved, position, comments }) => {
        const texts = comments.map((comment) => comment.message);
        return { id, pageId, message, resolved, x: position.worldX, texts };
      })
      .sort(byId),
    olderThreads: state.comment.commentThreads
      .map(({ thread_id: id, message, resolved, x, comments }) => {
        const texts = comments.map((comment) => comment.message);
        return { id, message, resolved, x, texts };
      })
      .sort(byId),
    stickers: sticker.annotations
      .map(({ id, pageId, message, position }) => {
        return { id: annotations.toServerId(id), pageId, message, x: position.worldX };
      })
      .sort(byId),
  };
}

test.for(storySeeds)('after story %i all have the board of the service', limit, async (seed) => {
  const random = new SeededRandom(seed);
  const [maya] = people as [Client];
  const { boardId } = await maya.api.createBoard({ boardName: `Story ${seed}` });
  const userIds = [...people, newcomer].map(({ user }) => user.userId);
  await maya.api.grantUsersBoards({ boardIds: [boardId], userIds, permission: 'write' });
  for (const client of people) {
    await open(client, boardId);
    await vi.waitFor(() => expect(client.state.quill.pages).toHaveLength(1));
  }

  network.random = new SeededRandom(-seed);
  for (let change = 0; change < CHANGES; change += 1) {
    const client = random.pick(people);
    if (client) changeAnything(client, random);
    if (random.isLucky(0.1)) network.disturb(random);
    await delay(random.below(LONGEST_PAUSE));
  }
  network.random = undefined;
  await vi.waitFor(() => expect(network.isIdle).toBe(true), 10_000);
  for (const client of people) client.sendUnsent();
  await vi.waitFor(() => expect(network.isIdle).toBe(true), 10_000);

  await open(newcomer, boardId);
  await vi.waitFor(
    () => {
      const expected = boardOf(newcomer);
      expect(expected.pages).not.toEqual([]);
      for (const client of people) expect(boardOf(client)).toEqual(expected);
    },
    { timeout: 15_000, interval: 100 },
  );
});
