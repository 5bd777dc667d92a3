/*
 * Plays seeded stories in which two devices change the home and now and then sign in as another
 * user, and then compares each with a third device that signs in afterwards. The users map notes
 * who is on which client, so that the newcomer can become the same person before the comparison.
 */
import { expect, test, vi } from 'vitest';
import type { Client } from '../testing/client';
import { changeHome, homeOf } from '../testing/home-changes';
import { storySeeds } from '../testing/story-seeds';
import { tellStories } from '../testing/tell-stories';

const pace = { changes: 60, longestPause: 40 };
const limit = { timeout: 90_000 };

const email = 'nobody@test.example';
const { clients, tell, rest } = tellStories(
  // These changes show at once, and stay as the user made them when the request fails.
  /\/(name|star|add_boards.*)$/,
  { email, device: 'pad' },
  { email, device: 'other pad' },
  { email, device: 'new pad' },
);
const users = new Map<Client, string>();

/** Somebody signs in; what gets lost is tried again. */
async function signIn(client: Client, email: string): Promise<void> {
  // The user is noted before the attempt, which holds because a failed attempt is repeated until
  // one succeeds or the test runs out of time.
  users.set(client, email);
  const isIn = await client.changeUser(email).then(
    () => true,
    () => false,
  );
  if (!isIn) await signIn(client, email);
}

test.for(storySeeds)('after story %i all see the home of the service', limit, async (seed) => {
  // The newcomer comes only when all is over, and so sees what the service has.
  const newcomer = clients.at(-1) as Client;
  const devices = clients.slice(0, -1);
  // Users are named after the seed, so one story doesn't meet the changes of another.
  const emails = ['maya', 'sam'].map((name) => `${name}.${seed}@test.example`);
  for (const device of devices) await signIn(device, emails[0] ?? '');

  const signingIn = new Map<Client, Promise<unknown>>();
  await tell(seed, pace, (random) => {
    // A device that is still signing in is left out, so two sign-ins never overlap on it. When
    // both are busy, this step changes nothing.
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
  });
  // The story doesn't wait for its sign-ins, so they must end before the clients can come to rest.
  await Promise.all(signingIn.values());
  await rest();

  for (const device of devices) {
    await signIn(newcomer, users.get(device) ?? '');
    const { activeChannelId } = device.state.channel;
    await vi.waitFor(() => expect(newcomer.state.channel.channelsState).toBe('DONE'));
    // The newcomer needs the same channel open, since the lists of different channels would differ
    // rightly.
    newcomer.dispatch(newcomer.actions.channel.setActiveChannelId(activeChannelId));
    await vi.waitFor(() => expect(newcomer.state.channel.boardsState).toBe('DONE'));
    await vi.waitFor(() => expect(homeOf(device)).toEqual(homeOf(newcomer)), {
      timeout: 15_000,
      interval: 100,
    });
  }
});
