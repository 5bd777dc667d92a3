/*
 * Runs two clients against one running service and checks that what one does reaches the state of
 * the other. Changes are made through a client's api, session or store, and the outcome is polled,
 * since events take a while to arrive. The service and both clients are started once, so boards
 * and folders of earlier tests are still there in later ones. The first test is one long story, in
 * which each step builds on the pages, threads and places left by the step before.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { RunningService } from '../../service';
import { devTool } from '../../service/testing/dev-tool';
import { getActiveBoardPermission } from '../store/permissions';
import { type Client, startClient } from '../testing/client';
import { startTwoClients } from '../testing/two-clients';

let service: RunningService;
let maya: Client;
let sam: Client;
let stop: () => Promise<void>;
beforeAll(async () => {
  ({ service, maya, sam, stop } = await startTwoClients());
}, 60_000);
afterAll(() => stop());

/** The actions of a burst reach a state up to half a second late. */
const soon = (read: () => unknown) => expect.poll(read, { timeout: 10_000 });

/** Both clients come to hold this. */
const both = async (read: (client: Client) => unknown, expected: unknown) => {
  for (const client of [maya, sam]) {
    await soon(() => read(client)).toEqual(expected);
  }
};

const open = (client: Client, boardId: string) =>
  new Promise<void>((resolve, reject) => {
    const { sagaOpenBoardByBoardId } = client.actions.channel;
    // Turns the callback of the action into a promise, so that a test can wait for the board; any
    // message but 'success' rejects it.
    const settle = ({ errMsg }: { errMsg: string }) =>
      errMsg === 'success' ? resolve() : reject(new Error('The board did not open.'));
    client.dispatch(sagaOpenBoardByBoardId(boardId, '', settle));
  });

const pageIds = ({ state }: Client) => state.quill.pages.map(({ pageId }) => pageId);
const pageNames = ({ state }: Client) => state.quill.pages.map(({ name }) => name);
const threads = ({ state }: Client) =>
  state.annotation.thread.annotations
    .map(({ message, resolved, position, comments }) => {
      const replies = comments.map((comment) => comment.message).join(', ');
      return `${message} (${replies}) at ${position.worldX}${resolved ? ', resolved' : ''}`;
    })
    .sort();
const permission = ({ state }: Client) => state.channel.activeBoard.sharedPermission;
/** Who is where, by the numbers of the pages. */
const people = ({ state }: Client) =>
  state.team.guests
    .map((guest) => {
      // The index is looked up in the pages of the client that is asked, not of the guest. A page
      // it doesn't list gives -1 and so the number 0, as in 'sam 0' once the board is closed to
      // Sam.
      const place = state.quill.pages.findIndex(({ pageId }) => pageId === guest.getPageId());
      return `${guest.getDisplayName()} ${place + 1}`;
    })
    .sort();

/** Refuses the next request to this path. */
const blockOnce = (path: string) => devTool(service, 'faults', { kind: 'error', path, times: 1 });

test('two people work on one board', { timeout: 60_000 }, async () => {
  const { boardId } = await maya.api.createBoard({ boardName: 'Garden' });
  const samOnBoard = { boardIds: [boardId], userIds: [sam.user.userId] };
  await maya.api.grantUsersBoards({ ...samOnBoard, permission: 'write' });
  await open(maya, boardId);
  await open(sam, boardId);
  await both(people, ['maya 1', 'sam 1']);
  // By whoever opens a board, and again once the service tells them of it.
  const asked = vi.mocked(fetch).mock.calls.filter(([url]) => /\/pages\?/.test(String(url)));
  // Two clients ask twice each, which makes four. An exact count also catches a client that loads
  // its pages once too often.
  expect(asked).toHaveLength(4);

  // Pages: made by one, named by the other, moved over the socket, and followed.
  for (const name of ['Trees', 'Paths']) {
    const { pageId } = await maya.api.createPage({ boardId });
    await sam.api.setPageName({ boardId, pageId, name });
  }
  await both(pageNames, ['', 'Trees', 'Paths']);
  const [first = '', trees = '', paths = ''] = pageIds(maya);
  // Puts the last page in front of the first: '', Trees, Paths becomes Paths, '', Trees. Trees is
  // now third, hence 'maya 3' and 'sam 3' below.
  maya.session.setPageOrder(paths, first);
  await both(pageIds, [paths, first, trees]);

  sam.dispatch(sam.actions.team.setFollowedGuestId(maya.session.myGuestId));
  maya.dispatch(maya.actions.quill.setActivePageId(trees));
  await both(people, ['maya 3', 'sam 3']);

  // Threads: opened by one, answered, moved and resolved by the other.
  const page = { boardId, pageId: trees };
  const say = (client: Client, message: string) =>
    client.api.addAnnotationThread({ ...page, body: { message, x: 1, y: 2 } });
  const { thread } = await say(sam, 'An oak?');
  const threadId = thread.thread_id;
  await say(maya, 'A hedge.');
  await maya.api.addThreadComment({ ...page, threadId, body: { message: 'Too large.' } });
  const body = { x: 30, y: 2, magnet_id: '', offset_x: 0, offset_y: 0 };
  await maya.api.moveAnnotationThread({ ...page, threadId, body });
  await maya.api.resolveAnnotationThread({ ...page, threadId });
  // In the order of sort(), which compares the texts: 'A hedge' comes before 'An oak' because a
  // space sorts before 'n'.
  const discussed = ['A hedge. () at 1', 'An oak? (Too large.) at 30, resolved'];
  await both(threads, discussed);

  // The share is withdrawn while Sam looks on, and given back.
  await maya.api.removeBoardMember(samOnBoard);
  await soon(() => permission(sam)).toBe('none');
  await soon(() => people(maya)).toEqual(['maya 3']);
  await soon(() => people(sam)).toEqual(['sam 0']);
  await say(maya, 'He should not hear this.');
  // Waiting until Maya has the third thread gives the event time to arrive; only then does it mean
  // something that Sam still holds the two he knew.
  await soon(() => threads(maya)).toHaveLength(3);
  expect(threads(sam)).toEqual(discussed);
  await maya.api.grantUsersBoards({ ...samOnBoard, permission: 'read' });
  await soon(() => permission(sam)).toBe('read');
  const all = [...discussed, 'He should not hear this. () at 1'];
  await both(threads, all);
  await both(people, ['maya 3', 'sam 3']);

  // The connection is cut, and the first try to come back fails.
  await blockOnce('/connect');
  // The fault is set before the socket closes, so that the first attempt to reconnect is the one
  // that meets it.
  sam.session.socket?.close();
  // Sam must be gone from the board before the changes below are made, or he would hear of them
  // over the old connection and nothing would have to be caught up.
  await soon(() => people(maya)).toEqual(['maya 3']);
  await maya.api.setPageName({ ...page, name: 'Bushes' });
  // With the unnamed page gone, Paths and Trees are left, so the page both are on moves from
  // number 3 to number 2.
  await maya.api.deletePages({ boardId, pageIds: [first] });
  await say(maya, 'Are you there?');
  await sam.api.createFolder({ folderName: 'Herbs' });
  await sam.api.createBoard({ boardName: 'Shed' });
  await both(people, ['maya 2', 'sam 2']);
  await soon(() => sam.state.channel.channels.map(({ name }) => name)).toContain('Herbs');
  await soon(() => sam.state.channel.boards.map(({ boardName }) => boardName)).toContain('Shed');

  // Somebody who comes only now is told what the service has.
  const newcomer = await startClient(service, 'maya@test.example', {
    device: 'mobile',
    hasWorkflows: true,
  });
  await open(newcomer, boardId);
  // Sorted again because the new thread belongs between the others: 'An oak', 'Are you there', 'He
  // should'.
  await soon(() => threads(newcomer)).toEqual([...all, 'Are you there? () at 1'].sort());
  expect(pageNames(newcomer)).toEqual(['Paths', 'Bushes']);
  // The newcomer has loaded everything afresh, so its state is the measure for the two clients
  // that were kept up to date by events and by catching up.
  await both(threads, threads(newcomer));
  await both(pageNames, pageNames(newcomer));
  // The newcomer signs in as Maya too and counts as a guest of its own, so there are two called
  // maya: one on the first page, one on the second.
  await both(people, ['maya 1', 'maya 2', 'sam 2']);
  newcomer.stop();
  await both(people, ['maya 2', 'sam 2']);

  // What Maya moves without a connection is moved when she is back.
  maya.session.socket?.close();
  // Polls every millisecond so as not to miss the short time without a connection; the pages have
  // to be moved within it.
  await vi.waitUntil(() => !maya.session.welcomed, { interval: 1 });
  maya.session.setPageOrder(trees, paths);
  await both(pageIds, [trees, paths]);

  const errors = vi.mocked(console.error).mock.calls.map(([, text]) => text);
  // The blocked connection is the one error allowed in the whole story; any other logged by then
  // fails the test.
  expect(errors).toEqual(['retry: connecting websocket']);
});

test('folders that come all at once are listed at once', async () => {
  const names = Array.from({ length: 20 }, (_, number) => `Folder ${number}`);
  const before = vi.mocked(fetch).mock.calls.length;
  for (const folderName of names) await maya.api.createFolder({ folderName });
  await soon(() => maya.state.channel.channels.map(({ name }) => name)).toEqual(
    expect.arrayContaining(names),
  );
  const asked = vi
    .mocked(fetch)
    .mock.calls.slice(before)
    .map(([url]) => String(url));
  // One listing for each new folder would make at least 20 requests; fewer show that several
  // folders shared one.
  expect(asked.filter((url) => url.includes('/folders/folders?')).length).toBeLessThan(20);
});

test('a personal folder is called private only while nobody else is in it', async () => {
  const { channelId: folderId } = await maya.api.createFolder({ folderName: 'Trips' });
  const called = () =>
    maya.state.channel.channels.find(({ channelId }) => channelId === folderId)?.shareType;
  await soon(called).toBe('private');
  await maya.api.shareFolderToEmails({ folderId, emails: ['sam@test.example'] });
  await soon(called).toBeUndefined();
  await sam.api.renameFolder({ folderId, folderName: 'Journeys' });
  // Once the new name has arrived, the update has been taken in, so the next line can tell that a
  // renaming doesn't make the folder private again.
  await soon(() => maya.state.channel.channels.map(({ name }) => name)).toContain('Journeys');
  expect(called()).toBeUndefined();
  await sam.api.leaveFolder({ folderId });
  await soon(called).toBe('private');
});

test('what a folder allows reaches also those who have its board open from another place', async () => {
  const workspace = { name: 'Yard', email: 'maya@test.example' };
  const { team_id: teamId } = await devTool(service, 'workspaces', workspace);
  await devTool(service, `workspaces/${teamId}/members`, { email: 'sam@test.example' });
  const made = { folderName: 'Plans', teamId, shareType: 'private' } as const;
  const { channelId: folderId } = await maya.api.createFolder(made);
  const { boardId } = await maya.api.createBoard({ boardName: 'Gate', teamId, folderId });
  // The board itself lets Sam read, though its folder is private. The folder's 'team_edit' then
  // raises him to 'write', and taking it back leaves him with what the board allows, 'read'.
  await maya.api.updateBoard({ boardId, shareType: 'public_view' });
  await open(sam, boardId);
  const allowed = () => getActiveBoardPermission(sam.state);
  expect(allowed()).toBe('read');
  await maya.api.updateFolderShareType({ folderId, shareType: 'team_edit' });
  await soon(allowed).toBe('write');
  await maya.api.updateFolderShareType({ folderId, shareType: 'private' });
  await soon(allowed).toBe('read');
});

test('whoever comes back into a workspace sees its board again that is still open', async () => {
  const { team_id: teamId } = await devTool(service, 'workspaces', {
    name: 'Studio',
    email: 'maya@test.example',
  });
  const addSam = () =>
    devTool(service, `workspaces/${teamId}/members`, { email: 'sam@test.example' });
  await addSam();
  const { boardId } = await maya.api.createBoard({ boardName: 'Plan', teamId });
  await maya.api.updateBoard({ boardId, shareType: 'team_edit' });
  // Sam's client has to know the team before it can be made the active one.
  await soon(() => sam.state.team.teams.map((team) => team.teamId)).toContain(teamId);
  sam.dispatch(sam.actions.team.setActiveTeamId(teamId));
  await open(sam, boardId);
  const allowed = () => getActiveBoardPermission(sam.state);
  await soon(allowed).toBe('write');
  await sam.api.leaveTeam({ teamId });
  await soon(allowed).toBe('none');
  // His home goes elsewhere, and asks what has become of the board.
  await soon(() => sam.state.channel.activeBoard.shareType).toBe('private');
  await addSam();
  await soon(allowed).toBe('write');
});

test('a board opens as it is now, whatever an older list says of it', async () => {
  const board = await maya.api.createBoard({ boardName: 'Pond' });
  const listed = () => maya.state.channel.boards.map(({ boardName }) => boardName);
  await soon(listed).toContain('Pond');
  await maya.api.deleteBoards({ boardIds: [board.boardId], channelId: 'smart.PRIVATE_BOARDS' });
  await soon(listed).not.toContain('Pond');
  // `board` was returned when the board was made and knows nothing of its deletion. That isDeleted
  // turns true shows that the service was asked after the old copy had been put in place.
  maya.dispatch(maya.actions.channel.setActiveBoard(board));
  await soon(() => maya.state.channel.activeBoard.isDeleted).toBe(true);
});
