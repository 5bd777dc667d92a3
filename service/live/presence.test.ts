/*
 * Runs a whole service and lets two users, and sometimes a third connection, watch what reaches
 * them while they come, go and report about themselves. Each test starts with a new board of
 * Maya's that is shared with Sam, while the service and both accounts last for the whole file.
 * Reading a client's news also uses it up, so each expectation covers just what has arrived since
 * the last reading, and the order of the readings matters.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { FARTHEST } from '#drawing';
import * as pb from '#protocol';
import { type RunningService, startService } from '../index';
import { devTool } from '../testing/dev-tool';
import { LiveClient, nameOf } from '../testing/live-client';
import { TestUser } from '../testing/test-user';

let service: RunningService;
let maya: TestUser;
let sam: TestUser;
let board_ids: string;
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
  maya = await TestUser.signIn(service, 'maya@test.example');
  sam = await TestUser.signIn(service, 'sam@test.example');
});
afterAll(() => service.close());
// A new board for each test keeps guests and rights of an earlier test out of the next one.
beforeEach(async () => {
  board_ids = (await maya.call('POST /boards', { json: {} })).body.board_id;
  await share();
});

const share = () =>
  maya.call('PUT /boards/grant_users', {
    query: { board_ids, user_ids: sam.userId, permission: 'write' },
  });
const unshare = () =>
  maya.call('PUT /boards/revoke_users', { query: { board_ids, user_ids: sam.userId } });

/**
 * The first news of each client, its welcome among them, is read and dropped here, so that tests
 * start from silence.
 */
const open = async (...users: TestUser[]) => {
  // The result is typed as a pair for easy destructuring, so a caller that passes one user must
  // not use the second entry.
  const clients = await Promise.all(users.map((user) => LiveClient.open(service, user)));
  for (const client of clients) await client.news();
  return clients as [LiveClient, LiveClient];
};
const names = async (client: LiveClient) => (await client.news()).map(nameOf);
/**
 * Messages without a guest event are left out, but they are used up all the same.
 */
const presence = async (client: LiveClient) =>
  (await client.news()).flatMap((message) => message.getGuestEvent() ?? []);

/**
 * What a guest gets on coming to a board where nobody else is, in this order: three messages from
 * sendOpenedBoard, then its own place from tellPlace.
 */
const OPENED = [
  'composerEvent.pagesSnapshot',
  'composerEvent.attachments',
  'userEvent.userBoardAction.open',
  'guestEvent.setGuestBoard',
];

test('nobody looks, or leads others, to where no page is', async () => {
  const [a, b] = await open(maya, sam);
  for (const client of [a, b]) await client.show(board_ids);
  await b.news();
  const look = (right: number) =>
    a.sendPresence((event) =>
      event.setUpdateGuestViewport(new pb.UpdateGuestViewport().setRight(right).setBottom(100)),
    );
  // The first two lie beyond the limit and are dropped, and the third lies right on it. Sending
  // the good one last also shows that the refused ones left the connection working.
  for (const right of [1e30, 2 * FARTHEST, FARTHEST]) await look(right);
  const seen = (await presence(b)).map((event) => event.getUpdateGuestViewport()?.getRight());
  expect(seen).toEqual([FARTHEST]);

  const [page] = (await maya.call('GET /pages', { query: { board_id: board_ids } })).body.pages;
  const threads = `/attachments/board/${board_ids}/page/${page.page_id}/threads`;
  const landing = `/pages/board/${board_ids}/page/${page.page_id}/landing-view`;
  // The same bound holds for requests that store a position: a thread's own place, its offset from
  // a magnet, and a landing view.
  const answers = [
    await maya.call(`POST ${threads}`, { json: { message: 'Here', x: 1e300 } }),
    await maya.call(`POST ${threads}`, {
      json: { message: 'Here', magnet_id: '7', offset_x: 1e300 },
    }),
    await maya.call(`PUT ${landing}`, { json: { left: 1e300, right: 2e300, bottom: 100 } }),
  ];
  expect(answers.map(({ status }) => status)).toEqual([400, 400, 400]);
});

test('people from different teams meet on a board and part when one leaves it', async () => {
  const [a, b] = await open(maya, sam);
  await a.show(board_ids);
  expect(await names(a)).toEqual(OPENED);
  // Sam may open the board but has not done so, and the two share no workspace, so nothing of
  // Maya's arrival reaches him.
  expect(await names(b)).toEqual([]);

  await b.show(board_ids);
  // The company is settled before the board is sent, so Maya's arrival comes ahead of the
  // snapshot.
  expect(await names(b)).toEqual(['guestEvent.addGuest', ...OPENED]);
  const [arrival, place] = await presence(a);
  expect(arrival?.getAddGuest()?.getGuest()?.getDisplayName()).toBe('sam');
  expect(place?.getSetGuestBoard()?.getGuest()?.getPermission()).toBe('write');

  // A second connection of Maya's counts as a guest of its own, and is announced as one.
  const third = await LiveClient.open(service, maya);
  await third.show(board_ids);
  expect(await names(b)).toEqual(['guestEvent.addGuest', 'guestEvent.setGuestBoard']);

  await b.show('');
  expect(await names(a)).toContain('guestEvent.deleteGuest');
  // Sam loses sight of both of Maya's guests, one message each, and then hears of his own empty
  // place, as a guest belongs to its own company.
  expect(await names(b)).toEqual([
    'guestEvent.deleteGuest',
    'guestEvent.deleteGuest',
    'guestEvent.setGuestBoard',
  ]);
  third.socket.close();
  // The service notices a closed socket a little later, so the news is asked for until it comes.
  await expect.poll(() => names(a)).toEqual(['guestEvent.deleteGuest']);
});

test('colleagues see each other in their workspace for as long as they belong to it', async () => {
  const { team_id } = await devTool(service, 'workspaces', {
    name: 'Studio',
    email: 'maya@test.example',
  });
  await devTool(service, `workspaces/${team_id}/members`, { email: 'sam@test.example' });
  const a = await LiveClient.open(service, maya, { team_id });
  await a.news();
  // Opened without the helper, because this test needs the welcome that the helper would drop.
  const b = await LiveClient.open(service, sam, { team_id });
  const [welcome] = await presence(b);
  const guests = welcome
    ?.getWelcome()
    ?.getGuestsList()
    .map((guest) => guest.getGuestId());
  // The welcome lists the newcomer itself as well. Both lists are sorted, as their order is not
  // part of the promise.
  expect(guests?.sort()).toEqual([a.guestId, b.guestId].sort());
  expect(await names(a)).toEqual(['guestEvent.addGuest']);

  // Sam's connection stays open after he leaves, yet the two part at once, because membership is
  // looked up anew and not remembered from the time of joining.
  await sam.call(`DELETE /teams/team/${team_id}/leave`);
  expect(await names(a)).toEqual(['guestEvent.deleteGuest']);
  expect(await names(b)).toEqual(['teamEvent.teamUserEvent.removeUser', 'guestEvent.deleteGuest']);
});

test('what guests tell of themselves is passed on in their own name only', async () => {
  const [a, b] = await open(maya, sam);
  await a.show(board_ids);
  await b.show(board_ids);
  await a.news();

  // Sam claims to be Maya and to be on another board, and both claims have to be replaced by the
  // truth.
  const forged = { guestId: a.guestId, boardId: 'another board' };
  const action = new pb.SetGuestAction()
    .setGuestId(forged.guestId)
    .setBoardId(forged.boardId)
    .setGuestAction(pb.GuestAction.LASSO);
  await b.sendPresence((event) => event.setSetGuestAction(action));
  const following = new pb.SetGuestFollowee().setFolloweeId(a.guestId);
  await b.sendPresence((event) => event.setSetGuestFollowee(following));
  const nonsense = new pb.UpdateGuestViewport().setRight(Number.NaN);
  await b.sendPresence((event) => event.setUpdateGuestViewport(nonsense));
  // A client may not announce that somebody has left, so this event is dropped like the viewport
  // before it.
  await b.sendPresence((event) => event.setDeleteGuest(new pb.DeleteGuest().setGuestId(a.guestId)));

  // Four events were sent and two arrive. Whatever is left in rest would be one that should have
  // been dropped.
  const [toldAction, toldFollowing, ...rest] = await presence(a);
  expect(toldAction?.getSetGuestAction()?.toObject()).toMatchObject({
    guestId: b.guestId,
    boardId: board_ids,
    guestAction: pb.GuestAction.LASSO,
  });
  expect(toldFollowing?.getSetGuestFollowee()?.toObject()).toEqual({
    guestId: b.guestId,
    followeeId: a.guestId,
  });
  expect(rest).toEqual([]);
});

test('a call to follow reaches those who come later, and ends when the caller leaves', async () => {
  const [a, b] = await open(maya, sam);
  await a.show(board_ids);
  const call = new pb.SetSpotlightAction()
    .setBoardId(board_ids)
    .setLockFollower(true)
    .setType(pb.SetSpotlightAction.Type.PRESENTATION);
  await a.sendPresence((event) => event.setSetSpotlightAction(call));

  // Sam comes only after the call was made, so he can know of it only from what settle sends to
  // newcomers.
  await b.show(board_ids);
  const calls = async () =>
    (await presence(b)).flatMap((event) => event.getSetSpotlightAction()?.toObject() ?? []);
  const { START, STOP } = pb.SetSpotlightAction.Action;
  expect(await calls()).toMatchObject([
    { guestId: a.guestId, boardId: board_ids, action: START, lockFollower: true, type: 1 },
  ]);
  // The connection breaks off without a farewell, and the call still has to be stopped for those
  // who heard it.
  a.socket.terminate();
  await expect.poll(calls).toMatchObject([{ guestId: a.guestId, action: STOP, type: 1 }]);
});

test('who loses the right to a board gets nothing more of it, until it is shared again', async () => {
  const [a, b] = await open(maya, sam);
  await a.show(board_ids);
  await b.show(board_ids);
  await b.news();

  await unshare();
  // The last message is about Sam himself: he stays connected but is placed nowhere.
  expect(await names(b)).toEqual([
    'userEvent.userBoardAction.unshared',
    'composerEvent.updatePermission',
    'guestEvent.deleteGuest',
    'guestEvent.setGuestBoard',
  ]);
  await maya.call('POST /pages', { query: { board_id: board_ids } });
  // Sam's wish to see the board is remembered although it changes nothing now: he was nowhere
  // before and is nowhere after, so no message is due.
  await b.show(board_ids, 'some page');
  expect(await names(b)).toEqual([]);

  await share();
  // Sam does not ask for the board again. His guest still shows it, so settling the rights anew
  // puts him back and sends everything as on a first opening.
  expect(await names(b)).toEqual([
    'userEvent.userBoardAction.shared',
    'composerEvent.updatePermission',
    'guestEvent.addGuest',
    ...OPENED,
  ]);
});
