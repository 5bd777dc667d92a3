/*
 * Plays random stories in which three people change one workspace at the same time, then checks
 * that each of them ends up with the home a fresh client gets from the service. `tellStories`
 * supplies four clients: the first three act, and the fourth stays out until the changes have
 * settled. The newcomer then signs in as each person in turn, opens the same channel and is
 * compared with that person's client. The seed picks the story and also goes into the names and
 * emails.
 */
import { expect, test, vi } from 'vitest';
import { devTool } from '../../service/testing/dev-tool';
import type { Client } from '../testing/client';
import { changeHome, homeOf } from '../testing/home-changes';
import { storySeeds } from '../testing/story-seeds';
import { tellStories } from '../testing/tell-stories';

const pace = { changes: 60, longestPause: 40 };
const limit = { timeout: 90_000 };

const email = 'nobody@test.example';
const { clients, service, tell, rest } = tellStories(
  // These changes show at once, and stay as the user made them when the request fails.
  /\/(name|star|add_boards.*|share-type)$/,
  { email, device: 'pad' },
  { email, device: 'other pad' },
  { email, device: 'phone' },
  { email, device: 'new pad' },
);

/** The home shows the workspace from now on. */
async function enter(client: Client, email: string, teamId: string) {
  // The user and the active team are set before the reconnect, so that the new session starts with
  // both in place.
  await client.changeUser(email);
  const { dispatch, actions, session } = client;
  dispatch(actions.team.setActiveTeamId(teamId));
  session.disconnect(false);
  session.connect();
  await vi.waitFor(() => expect(session.welcomed).toBe(true));
}

test.for(storySeeds)('after story %i all see the workspace of the service', limit, async (seed) => {
  const emails = ['maya', 'sam', 'ada'].map((name) => `${name}.${seed}@test.example`);
  const [owner = '', ...members] = emails;
  const place = { name: `Park ${seed}`, email: owner };
  const { team_id: teamId } = await devTool(service(), 'workspaces', place);
  for (const email of members) await devTool(service(), `workspaces/${teamId}/members`, { email });

  // The newcomer comes only when all is over, and so sees what the service has.
  const newcomer = clients.at(-1) as Client;
  // Three emails stand against the first three clients, so `emails[index]` matches
  // `people[index]`.
  const people = clients.slice(0, -1);
  for (const [index, client] of people.entries()) await enter(client, emails[index] ?? '', teamId);
  await tell(seed, pace, (random) => {
    const client = random.pick(people);
    if (client) changeHome(client, random);
  });
  // Comparing earlier could catch a client with requests still on their way.
  await rest();

  for (const [index, client] of people.entries()) {
    // The newcomer takes the person's own email, so both homes belong to the same user.
    await enter(newcomer, emails[index] ?? '', teamId);
    const { activeChannelId } = client.state.channel;
    // The steps depend on each other: the channels must be loaded before one is made active, and
    // its boards before the homes are compared.
    await vi.waitFor(() => expect(newcomer.state.channel.channelsState).toBe('DONE'));
    newcomer.dispatch(newcomer.actions.channel.setActiveChannelId(activeChannelId));
    await vi.waitFor(() => expect(newcomer.state.channel.boardsState).toBe('DONE'));
    await vi.waitFor(() => expect(homeOf(client)).toEqual(homeOf(newcomer)), {
      timeout: 15_000,
      interval: 100,
    });
  }
});
