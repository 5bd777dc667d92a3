import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type RunningService, startService } from '../../service';
import { cookieFetch } from '../../service/testing/cookie-fetch';
import { delay } from '../base/async/delay';
import { type Client, startClient } from '../testing/client';
import { changeHome, foldersOf } from '../testing/home-changes';
import { SeededRandom } from '../testing/seeded-random';
import { storySeeds } from '../testing/story-seeds';
import { UnsteadyNetwork } from '../testing/unsteady-network';

const CHANGES = 60;
const LONGEST_PAUSE = 40;
const limit = { timeout: 90_000 };

/** These changes show at once, and stay as the user made them when the request fails. */
const network = new UnsteadyNetwork(/\/(name|star|add_boards.*)$/);
let service: RunningService;
let devices: Client[];
/** Comes only when all is over, and so sees what the service has. */
let newcomer: Client;
const users = new Map<Client, string>();
beforeAll(async () => {
  vi.stubGlobal('fetch', network.fetchBy(cookieFetch()));
  vi.stubGlobal('WebSocket', network.socketClass);
  for (const level of ['info', 'debug', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  service = await startService({ port: 0, quiet: true });
  // Each keeps cookies of its own.
  const start = (device: string) =>
    startClient(service, 'nobody@test.example', { device, hasWorkflows: true });
  devices = [await start('pad'), await start('other pad')];
  newcomer = await start('new pad');
}, 60_000);
afterAll(async () => {
  for (const client of [...devices, newcomer]) client.stop();
  await service.close();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

/** Somebody signs in; what gets lost is tried again. */
async function signIn(client: Client, email: string): Promise<void> {
  users.set(client, email);
  const isIn = await client.changeUser(email).then(
    () => true,
    () => false,
  );
  if (!isIn) await signIn(client, email);
}

/** All that a user sees at home. */
function homeOf(client: Client) {
  const { state, user } = client;
  const { boards, activeChannelId } = state.channel;
  return {
    user: user.userId,
    teams: state.team.teams.map(({ teamId }) => teamId),
    folders: foldersOf(client)
      .map(({ channelId, name, isStarred = false }) => `${channelId} ${name} ${isStarred}`)
      .sort(),
    [activeChannelId]: boards
      .map(({ boardId, boardName, folderId = '', isStarred, isDeleted }) =>
        [boardId, boardName, folderId, !isDeleted && isStarred].join(' '),
      )
      .sort(),
  };
}

test.for(storySeeds)('after story %i all see the home of the service', limit, async (seed) => {
  const random = new SeededRandom(seed);
  const emails = ['maya', 'sam'].map((name) => `${name}.${seed}@test.example`);
  for (const device of devices) await signIn(device, emails[0] ?? '');

  network.random = new SeededRandom(-seed);
  const signingIn = new Map<Client, Promise<unknown>>();
  for (let change = 0; change < CHANGES; change += 1) {
    const device = random.pick(devices.filter((each) => !signingIn.has(each)));
    if (device && random.isLucky(0.03)) {
      const leaving = signIn(device, random.pick(emails) ?? '');
      signingIn.set(
        device,
        leaving.finally(() => signingIn.delete(device)),
      );
    } else if (device) {
      changeHome(device, random);
    }
    if (random.isLucky(0.1)) network.disturb(random);
    await delay(random.below(LONGEST_PAUSE));
  }
  network.random = undefined;
  await Promise.all(signingIn.values());
  await vi.waitFor(() => expect(network.isIdle).toBe(true), 10_000);

  for (const device of devices) {
    await signIn(newcomer, users.get(device) ?? '');
    const { activeChannelId } = device.state.channel;
    await vi.waitFor(() => expect(newcomer.state.channel.channelsState).toBe('DONE'));
    newcomer.dispatch(newcomer.actions.channel.setActiveChannelId(activeChannelId));
    await vi.waitFor(() => expect(newcomer.state.channel.boardsState).toBe('DONE'));
    await vi.waitFor(() => expect(homeOf(device)).toEqual(homeOf(newcomer)), {
      timeout: 15_000,
      interval: 100,
    });
  }
});
