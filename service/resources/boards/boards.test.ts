/*
 * Tests boards, folders, the trash and sharing as two users see them, through a running service.
 * The service is shared by the whole file, but its data is reset before each test and both users
 * sign in anew, so names such as Plan can be used again and the tests do not depend on their
 * order. Both belong to the workspace `common`, while `foreign` is closed to Maya. Many checks let
 * one of them act and the other one look.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { type RunningService, startService } from '../../index';
import { TestUser } from '../../testing/test-user';

let service: RunningService;
let maya: TestUser;
let jonas: TestUser;
/** A workspace of both, and one of Jonas alone. */
let common: string;
let foreign: string;

beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
});
afterAll(() => service.close());

beforeEach(async () => {
  // Has to come first: the sign-ins and team ids gathered below belong to the data as it is after
  // the reset.
  await fetch(`${service.url}/dev-tools/reset`, { method: 'POST' });
  maya = await TestUser.signIn(service, 'maya@harbour.example');
  jonas = await TestUser.signIn(service, 'jonas@fieldnote.example');
  const { teams } = (await jonas.call('GET /teams/teams')).body;
  // Fails at once if no team has the name, so a change of the starting data shows up here and not
  // in a later check.
  const find = (name: string) =>
    teams.find((team: { display_name: string }) => team.display_name === name).team_id;
  common = find('Lighthouse Project');
  foreign = find('Fieldnote Labs');
});

/**
 * The board is private to its maker until a test shares it. Its id is what the other requests
 * need.
 */
async function makeBoard(user: TestUser, name = 'Plan'): Promise<string> {
  const made = await user.call('POST /boards', { query: { board_name: name }, json: {} });
  return made.body.board_id;
}

/**
 * Keeps only the names of a listed answer, in the order of the list. The query usually names the
 * channel, which picks the list to read.
 */
const names = async (user: TestUser, path: string, query = {}) => {
  const { boards } = (await user.call(`GET ${path}`, { query })).body;
  return boards.map((board: { board_name: string }) => board.board_name);
};

describe('rights', () => {
  test('a private board is closed to others, and a reader may not change it', async () => {
    const board_id = await makeBoard(maya);
    // A function, as the same request is sent again after the rights have changed.
    const pages = () => jonas.call('GET /pages', { query: { board_id } });
    const rename = () => jonas.call('PUT /boards', { query: { board_id, board_name: 'Mine' } });
    expect((await pages()).status).toBe(403);

    // Leaves the permission out, so the same board and user can be granted reading first and
    // writing later.
    const grant = { board_ids: board_id, user_ids: jonas.userId };
    await maya.call('PUT /boards/grant_users', { query: { ...grant, permission: 'read' } });
    expect((await pages()).body.pages).toHaveLength(1);
    expect((await rename()).status).toBe(403);
    expect(await names(jonas, '/boards/shared')).toContain('Plan');

    // A second grant to the same user raises the permission, which lets the rename through that
    // was refused before.
    await maya.call('PUT /boards/grant_users', { query: { ...grant, permission: 'write' } });
    expect((await rename()).status).toBe(200);
    // Naming the trash as the channel asks for deletion for good, which the right to write does
    // not include.
    const erase = { form: { board_ids: board_id, channel_id: 'smart.DELETED_BOARDS' } };
    expect((await jonas.call('DELETE /boards', erase)).status).toBe(403);
  });

  test('an editor of a workspace takes no board away from colleagues', async () => {
    // Colleagues may look at the board but not change it, which is where the first round of
    // requests starts.
    const json = { board_name: 'Plan', share_type: 'team_view' };
    const { board } = (await maya.call(`POST /boards/team/${common}/boards`, { json })).body;
    const { board_id } = board;
    // Jonas makes both target folders himself, so a refusal below comes from his rights to the
    // board and not to the folder.
    const drafts = { json: { folder_name: 'Drafts' } };
    const { folder } = (await jonas.call(`POST /folders/team/${common}/folders`, drafts)).body;
    const { folder_id } = folder;
    const elsewhere = (await jonas.call(`POST /folders/team/${foreign}/folders`, drafts)).body;
    const toFolderOf = (teamId: string) => `POST /folders/team/${teamId}/boards/move-to/folder`;
    const erase = `DELETE /boards/team/${common}/boards`;
    // Ways to take a board from its place. The plain erase stands last because it succeeds in the
    // second round and puts the board into the trash, which could change the answers of any
    // request after it.
    const moves = [
      ['PUT /folders/add_boards', { folder_id, board_ids: board_id }],
      [`${toFolderOf(common)}/${folder_id}`, { board_ids: board_id }],
      // Only its maker takes a board elsewhere or, unless it is in the trash, erases it.
      [`POST /boards/private/${board_id}/move-to/team/${foreign}`, {}],
      [`${toFolderOf(foreign)}/${elsewhere.folder.folder_id}`, { board_ids: board_id }],
      [`${erase}/hard-delete`, { board_ids: board_id }],
      [erase, { board_ids: board_id }],
    ] as const;
    const statuses = async () => {
      const answers = [];
      // Sent one after another, since all of them act on the same board and their order matters.
      for (const [request, query] of moves) answers.push(await jonas.call(request, { query }));
      return answers.map(({ status }) => status);
    };

    // Every request is refused while colleagues may only look, so the second round finds the board
    // where it was.
    expect(await statuses()).toEqual([403, 403, 403, 403, 403, 403]);
    await maya.call('PUT /boards', { json: { board_id, share_type: 'team_edit' } });
    // Editing opens the two moves within the workspace and the way into the trash. Taking the
    // board to another workspace and erasing it for good stay closed.
    expect(await statuses()).toEqual([200, 200, 403, 403, 403, 200]);
  });

  test('a workspace is closed to those outside', async () => {
    expect((await maya.call(`GET /boards/team/${foreign}/boards/all`)).status).toBe(403);
    // Making a board is refused as well as reading, so neither way in depends on the other.
    const made = await maya.call(`POST /boards/team/${foreign}/boards`, { json: {} });
    expect(made.status).toBe(403);
  });
});

describe('the trash', () => {
  test('takes a board out of its lists until it is restored or deleted for good', async () => {
    const board_id = await makeBoard(maya);
    const all = () => names(maya, '/boards', { channel_id: 'smart.ALL_BOARDS' });
    const trash = () => names(maya, '/boards', { channel_id: 'smart.DELETED_BOARDS' });
    // The channel decides what the deletion means: from the list of all boards it moves the board
    // into the trash, from the trash it erases it.
    const drop = (channel_id: string) =>
      maya.call('DELETE /boards', { form: { board_ids: board_id, channel_id } });

    await drop('smart.ALL_BOARDS');
    expect(await all()).not.toContain('Plan');
    expect(await trash()).toContain('Plan');
    const restored = await maya.call('PUT /boards/undelete', { query: { board_ids: board_id } });
    // A restored board is no longer due to expire, which the zero tells.
    expect(restored.body.boards).toMatchObject([{ board_id, deleted: false, expire_at: 0 }]);
    expect(await all()).toContain('Plan');

    // The board has just been restored, so it is erased here without lying in the trash. Its maker
    // may do that.
    await drop('smart.DELETED_BOARDS');
    expect(await trash()).not.toContain('Plan');
    // Looks the board up by its id, which shows that it is gone and not merely absent from the
    // lists.
    const found = await maya.call('GET /boards/boards', { query: { board_ids: board_id } });
    expect(found.body.boards).toEqual([]);
  });

  test('deleting a shared board from the list of shared ones only ends the share', async () => {
    const board_id = await makeBoard(maya);
    const query = { board_ids: board_id, user_ids: jonas.userId, permission: 'write' };
    await maya.call('PUT /boards/grant_users', { query });
    // The same request as for the trash, but the channel of shared boards makes it end the share.
    // Jonas may send it although the board is not his.
    const form = { board_ids: board_id, channel_id: 'smart.SHARED_WITH_ME' };
    await jonas.call('DELETE /boards', { form });
    expect(await names(jonas, '/boards/shared')).not.toContain('Plan');
    // The board has to remain with its maker, outside the trash.
    expect(await names(maya, '/boards', { channel_id: 'smart.ALL_BOARDS' })).toContain('Plan');
  });
});

test('a board moves into a workspace folder, where others find it, and back', async () => {
  const board_id = await makeBoard(maya);
  const json = { folder_name: 'Drafts', share_type: 'team_edit' };
  const { folder } = (await maya.call(`POST /folders/team/${common}/folders`, { json })).body;
  // Read as Jonas, to show that the move makes the board visible to colleagues and not just to its
  // maker.
  const inFolder = () => names(jonas, `/boards/team/${common}/folder/${folder.folder_id}/boards`);
  const own = () => names(maya, '/boards', { channel_id: 'smart.PRIVATE_BOARDS' });

  // Kept in a variable because the board goes into the folder twice, the second time after it was
  // moved out to the root.
  const to = `/boards/private/${board_id}/move-to/team/${common}/folder/${folder.folder_id}`;
  expect((await maya.call(`POST ${to}`)).status).toBe(200);
  expect(await inFolder()).toEqual(['Plan']);
  expect(await own()).not.toContain('Plan');

  // Boards of several workspaces leave their folders in one request, which names only one of them.
  const root = `/folders/team/${foreign}/boards/move-to/root`;
  // The path names a workspace that is not the board's. The board must still leave its folder, and
  // the checks below show that it stays in its own workspace.
  await maya.call(`POST ${root}`, { query: { board_ids: board_id } });
  expect(await inFolder()).toEqual([]);
  expect(await names(maya, `/boards/team/${common}/boards/all`)).toContain('Plan');
  expect((await maya.call(`POST ${to}`)).status).toBe(200);

  const back = `/boards/team/${common}/board/${board_id}/move-to/private`;
  // The refused attempt comes first, while the board is still in the workspace; after Maya's it
  // would no longer be there to take.
  expect((await jonas.call(`POST ${back}`)).status).toBe(403);
  expect((await maya.call(`POST ${back}`)).status).toBe(200);
  expect(await inFolder()).toEqual([]);
  expect(await own()).toContain('Plan');
});

describe('joining', () => {
  test('a code opens a private board for reading and comments, until the share ends', async () => {
    const board_id = await makeBoard(maya);
    // Jonas has no right to the board yet, so he cannot make himself a code for it.
    expect((await jonas.call(`POST /boards/board/${board_id}/code`)).status).toBe(403);
    const { code } = (await maya.call(`POST /boards/board/${board_id}/code`)).body;
    expect(code).toMatch(/^\d{10}$/);

    const open = (text: string) => jonas.call('POST /boards/open/code', { json: { code: text } });
    expect((await open('0000000000')).body).toEqual({ state: 'not_exist' });
    // People type codes in groups: 1234567890 becomes 123-456-7890, and the dashes must not
    // matter.
    const typed = `${code.slice(0, 3)}-${code.slice(3, 6)}-${code.slice(6)}`;
    expect((await open(typed)).body.board).toMatchObject({ board_id, shared_perm: 'read' });

    const { pages } = (await jonas.call('GET /pages', { query: { board_id } })).body;
    const threads = `/attachments/board/${board_id}/page/${pages[0].page_id}/threads`;
    // Reading is enough to comment. The thread is the first on its page, hence the order of 1.
    const comment = () => jonas.call(`POST ${threads}`, { json: { message: 'Hello', x: 1, y: 2 } });
    expect((await comment()).body.thread).toMatchObject({ order: 1, magnet_id: '0' });

    const query = { board_ids: board_id, user_ids: jonas.userId };
    // Ends the share that came from the code, so the comment that worked a moment ago is refused.
    await maya.call('PUT /boards/revoke_users', { query });
    expect((await comment()).status).toBe(403);
    // For a board that exists but is closed to the caller the answer is a state of its own, unlike
    // that for an unknown code.
    const byId = await jonas.call('POST /boards/open/id', { json: { board_id } });
    expect(byId.body).toEqual({ state: 'no_permission' });
  });

  test('a link lists a public board among the shared ones, whose copies are private', async () => {
    const board_id = await makeBoard(maya);
    await maya.call('PUT /boards', { form: { board_id, share_type: 'public_view' } });
    // Opening the board by its id is what a link does, and the list of shared boards is read only
    // afterwards.
    const opened = await jonas.call('PUT /boards/open_board', { query: { board_id } });
    expect(opened.body.board).toMatchObject({ board_id, is_creator: false, board: { board_id } });
    expect(await names(jonas, '/boards/shared')).toContain('Plan');

    // The copy belongs to Jonas. It must be private although the board it was made from is public.
    await jonas.call('PUT /boards/clone', { query: { board_ids: board_id } });
    const query = { channel_id: 'smart.PRIVATE_BOARDS' };
    const { boards } = (await jonas.call('GET /boards', { query })).body;
    expect(boards).toContainEqual(
      expect.objectContaining({ board_name: 'Plan (copy)', share_type: 'private' }),
    );
  });
});

test('deleting a shared folder gives back what others put into it', async () => {
  const form = { folder_name: 'Ideas' };
  const { folder_id } = (await maya.call('POST /folders/create_folder', { form })).body;
  await maya.call('PUT /folders/share_folder', {
    query: { folder_id, emails: 'jonas@fieldnote.example' },
  });
  const own = await makeBoard(maya, 'Of Maya');
  // One board from each user, so that the deletion of the folder can be seen to treat them
  // differently.
  const lent = await makeBoard(jonas, 'Of Jonas');
  await maya.call('PUT /folders/add_boards', { query: { folder_id, board_ids: own } });
  await jonas.call('PUT /folders/add_boards', { query: { folder_id, board_ids: lent } });
  expect(await names(jonas, '/folders/list_boards', { folder_id })).toEqual([
    'Of Maya',
    'Of Jonas',
  ]);
  // Whoever shares the folder sees the boards of both in the list of all boards, not only in the
  // folder.
  for (const user of [maya, jonas]) {
    const all = await names(user, '/boards', { channel_id: 'smart.ALL_BOARDS' });
    expect(all).toEqual(expect.arrayContaining(['Of Maya', 'Of Jonas']));
  }

  // Jonas may put boards into the folder but not delete it. This is tried while the folder still
  // exists, so the refusal concerns his rights.
  expect(
    (await jonas.call('DELETE /folders/folders', { query: { folder_ids: folder_id } })).status,
  ).toBe(403);
  await maya.call('DELETE /folders/folders', { query: { folder_ids: folder_id } });
  // The board of the folder's owner goes into her trash, while the one that Jonas put there
  // returns to his private boards.
  expect(await names(maya, '/boards', { channel_id: 'smart.DELETED_BOARDS' })).toContain('Of Maya');
  expect(await names(jonas, '/boards', { channel_id: 'smart.PRIVATE_BOARDS' })).toContain(
    'Of Jonas',
  );
});
