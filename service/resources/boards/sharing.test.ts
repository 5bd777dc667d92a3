/*
 * Checks the rules of sharing from outside, by calling a running service as two signed-in people,
 * Maya and Sam. One service is started for all cases, and its data is reset before each one, so
 * the cases share no boards, folders or accounts. The helpers wrap single requests and reduce the
 * answers to ids, names, counts or booleans. Each row of the table runs its steps in order and
 * returns what was seen, which is compared with the expected value in the last column.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type RunningService, startService } from '../../index';
import { devTool } from '../../testing/dev-tool';
import { LiveClient } from '../../testing/live-client';
import { TestUser } from '../../testing/test-user';

let service: RunningService;
let maya: TestUser;
let sam: TestUser;
/** A workspace of Maya's in which Sam is an editor. */
let team_id: string;
// Port 0 lets the system choose a free port, so a run does not collide with another service on the
// same machine.
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
});
afterAll(() => service.close());
// The reset has to come first, since the sign-ins and the workspace after it build the state that
// the cases start from. Sam is added once the workspace exists, because its id is part of the
// path.
beforeEach(async () => {
  await devTool(service, 'reset', {});
  maya = await TestUser.signIn(service, 'maya@test.example');
  sam = await TestUser.signIn(service, 'sam@test.example');
  ({ team_id } = await devTool(service, 'workspaces', { name: 'S', email: 'maya@test.example' }));
  await devTool(service, `workspaces/${team_id}/members`, { email: 'sam@test.example' });
});

/**
 * Makes a personal board of Maya's. The share type is set by a second request, the same one that
 * the cases use later to change it.
 */
const makeBoard = async (share_type: string) => {
  const { board_id } = (await maya.call('POST /boards', { json: {} })).body;
  await share(board_id, share_type);
  return board_id as string;
};
const share = (board_id: string, share_type: string) =>
  maya.call('PUT /boards', { json: { board_id, share_type } });

/** In the workspace, by Sam. */
const makeSamsBoard = async (folder_id: string) => {
  const place = `POST /boards/team/${team_id}/folder/${folder_id}/boards`;
  const json = { board_name: 'Plan', share_type: 'team_edit' };
  return (await sam.call(place, { json })).body.board.board_id as string;
};
/**
 * The names of the deleted boards that this user finds in the workspace. Names are enough to
 * compare, as makeSamsBoard calls its board 'Plan'.
 */
const trash = async (user: TestUser) => {
  const query = { deleted: 'true' };
  const { boards } = (await user.call(`GET /boards/team/${team_id}/boards/private`, { query }))
    .body;
  return boards.map((board: { board_name: string }) => board.board_name);
};

/**
 * Makes the folder in the shared workspace, unlike the personal folder that one case creates by
 * another path.
 */
const makeFolder = async (user: TestUser, share_type: string) => {
  const json = { folder_name: 'F', share_type };
  const { body } = await user.call(`POST /folders/team/${team_id}/folders`, { json });
  return body.folder.folder_id as string;
};
const shareFolder = (folder_id: string, share_type: string) =>
  maya.call(`PUT /folders/folder/${folder_id}/share-type`, { json: { share_type } });
/** What Sam's list of folders says he may do there. */
const permissions = async () => {
  const { folders } = (await sam.call(`GET /folders/team/${team_id}/folders`)).body;
  return folders.map((folder: { shared_perm: string }) => folder.shared_perm);
};

/**
 * Tries a real change and looks at the status, so a success also leaves the board with the name
 * 'Mine'. Any other status than 200 counts as not allowed.
 */
const mayRename = async (board_id: string) =>
  (await sam.call('PUT /boards', { query: { board_id, board_name: 'Mine' } })).status === 200;
/**
 * Counts what Sam finds among the boards shared with him.
 */
const shared = async () => (await sam.call('GET /boards/shared')).body.boards.length;
/**
 * Takes a single id in spite of its name: only the first board of the answer is read.
 */
const picture = async (board_ids: string) => {
  const { boards } = (await maya.call('GET /boards/boards', { query: { board_ids } })).body;
  return boards[0].preview_url_v2 as string;
};
/** The share types that Sam's client is told while he has the board open. */
async function toldWhileOpen(board_id: string, act: () => Promise<unknown>) {
  // Sam's client shows the board first, and the first call of news is there to take what opening
  // it has brought. Only then does the act run, so the second call yields what the act caused.
  // Messages without a share type become an empty array and vanish in the flatMap.
  const client = await LiveClient.open(service, sam);
  await client.show(board_id);
  await client.news();
  await act();
  return (await client.news()).flatMap(
    (message) => message.getComposerEvent()?.getUpdateBoard()?.getShareType() || [],
  );
}

// A row holds the title that fills the %s, the steps, and the value they must return. Where the
// steps return a list, its order is the order in which things were done.
test.each<[string, () => Promise<unknown>, unknown]>([
  [
    'a folder of the workspace says what its members may do there',
    async () => {
      // The folder starts as 'team_view' and is then changed twice, with a look at Sam's list
      // after each step. The private folder is not listed with a lesser right but is gone from his
      // list, hence the empty array at the end.
      const folder_id = await makeFolder(maya, 'team_view');
      const seen = [await permissions()];
      for (const type of ['team_edit', 'private']) {
        await shareFolder(folder_id, type);
        seen.push(await permissions());
      }
      return seen;
    },
    [['read'], ['write'], []],
  ],
  [
    'nobody invites the whole world at once',
    async () => {
      // 700 addresses are over the limit of 100 and are refused as a whole; 3 are accepted. The 4
      // users at the end are Maya and those 3, which also proves that the refused request invited
      // nobody.
      const board_id = await makeBoard('private');
      const invite = async (count: number) => {
        const emails = Array.from({ length: count }, (_, at) => `${at}@t.example`).join();
        return (await maya.call('PUT /boards/share_email', { query: { board_id, emails } })).status;
      };
      const answers = [await invite(700), await invite(3)];
      const { users } = (await maya.call('GET /boards/granted_users', { query: { board_id } }))
        .body;
      return [...answers, users.length];
    },
    [400, 200, 4],
  ],
  [
    'who may edit a board still may after an invitation to look at it',
    async () => {
      // The rights follow the invitations 'read', 'write', 'read'. After the first Sam may not
      // rename, after the second he may, and the third does not take that away again.
      const board_id = await makeBoard('private');
      const invite = (permission: string) => {
        const query = { board_id, emails: 'sam@test.example', permission };
        return maya.call('PUT /boards/share_email', { query });
      };
      await invite('read');
      const rights = [await mayRename(board_id)];
      for (const permission of ['write', 'read']) {
        await invite(permission);
        rights.push(await mayRename(board_id));
      }
      return rights;
    },
    [false, true, true],
  ],
  [
    'who has a board open hears of those who come by its join code',
    async () => {
      // Maya's client must have the board open and its first news taken before Sam comes in, or
      // the message about his right could not be told from the earlier ones. The code gives him
      // 'read' although the board is private.
      const board_id = await makeBoard('private');
      const client = await LiveClient.open(service, maya);
      await client.show(board_id);
      await client.news();
      const { code } = (await maya.call(`POST /boards/board/${board_id}/code`)).body;
      await sam.call('POST /boards/open/code', { json: { code } });
      return (await client.news()).flatMap(
        (message) => message.getComposerEvent()?.getUpdatePermission()?.getPermission() || [],
      );
    },
    ['read'],
  ],
  [
    'people in a personal folder are removed by its creator alone',
    async () => {
      // Sam and Ada are both invited, so Sam's attempt to remove Ada comes from somebody who has
      // the folder himself. It has to run before Maya's, while Ada is still there to be removed.
      const ada = await TestUser.signIn(service, 'ada@test.example');
      const json = { folder_name: 'Trips' };
      const { folder_id } = (await maya.call('POST /folders/create_folder', { json })).body;
      const emails = 'sam@test.example,ada@test.example';
      await maya.call('PUT /folders/share_folder', { query: { folder_id, emails } });
      const query = { folder_id, user_ids: ada.userId };
      const remove = async (user: TestUser) =>
        (await user.call('PUT /folders/revoke_users', { query })).status;
      return [await remove(sam), await remove(maya)];
    },
    [403, 200],
  ],
  [
    'who left a folder of the workspace has left it until it is shared with them again',
    async () => {
      // After leaving, the folder is still in Sam's list but with 'none', unlike a private folder,
      // which is missing from it. Maya's later share with 'write' replaces that mark.
      const folder_id = await makeFolder(maya, 'team_edit');
      const { status } = await sam.call(`POST /folders/folder/${folder_id}/leave`);
      const left = await permissions();
      const json = { user_id: sam.userId, perm: 'write' };
      await maya.call(`POST /folders/folder/${folder_id}/share`, { json });
      return [status, left, await permissions()];
    },
    [200, ['none'], ['write']],
  ],
  [
    'who left the workspace has lost the boards in a folder that they had made',
    async () => {
      // The folder is Sam's, but the board in it is made by Maya and private. He may rename it at
      // first, so his right comes by way of the folder, and it must end with his membership.
      const folder_id = await makeFolder(sam, 'team_edit');
      const made = `POST /boards/team/${team_id}/folder/${folder_id}/boards`;
      const { board } = (await maya.call(made, { json: { share_type: 'private' } })).body;
      const before = await mayRename(board.board_id);
      await sam.call(`DELETE /teams/team/${team_id}/leave`);
      return [before, await mayRename(board.board_id)];
    },
    [true, false],
  ],
  [
    'deleted boards wait for their maker, and nobody else erases them',
    async () => {
      // Maya deletes a board that Sam made in her folder. It is not in her trash and she gets 403
      // for erasing it, while Sam finds 'Plan' and may erase it. The array is evaluated from left
      // to right, so his trash is read before his own erasing empties it.
      const query = { board_ids: await makeSamsBoard(await makeFolder(maya, 'team_edit')) };
      await maya.call(`DELETE /boards/team/${team_id}/boards`, { query });
      const path = `DELETE /boards/team/${team_id}/boards/hard-delete`;
      const erase = async (user: TestUser) => (await user.call(path, { query })).status;
      return [await trash(maya), await erase(maya), await trash(sam), await erase(sam)];
    },
    [[], 403, ['Plan'], 200],
  ],
  [
    'who deletes a folder with the boards of somebody who has left can bring them back',
    async () => {
      // The order matters: Sam closes his board and leaves the workspace before Maya deletes the
      // folder, so no maker is there to find it in the trash. It then appears in Maya's trash, and
      // after the undelete she holds 'write', which the rename confirms.
      const folder_id = await makeFolder(maya, 'team_edit');
      const board_id = await makeSamsBoard(folder_id);
      await sam.call('PUT /boards', { json: { board_id, share_type: 'private' } });
      await sam.call(`DELETE /teams/team/${team_id}/leave`);
      await maya.call(`DELETE /folders/folder/${folder_id}`);
      const found = await trash(maya);
      const path = `POST /boards/team/${team_id}/boards/undelete`;
      const { boards } = (await maya.call(path, { query: { board_ids: board_id } })).body;
      const rename = { query: { board_id, board_name: 'Ours' } };
      return [found, boards[0].shared_perm, (await maya.call('PUT /boards', rename)).status];
    },
    [['Plan'], 'write', 200],
  ],
  [
    'so can who deletes a folder with the boards of a guest, who has no trash',
    async () => {
      // Sam is a full member while he makes the board and becomes a guest by the second call for
      // the same address. When the folder is deleted after that, the board shows up in Maya's
      // trash instead of his.
      const folder_id = await makeFolder(maya, 'team_edit');
      await makeSamsBoard(folder_id);
      await devTool(service, `workspaces/${team_id}/members`, {
        email: 'sam@test.example',
        role: 'guest',
      });
      await maya.call(`DELETE /folders/folder/${folder_id}`);
      return trash(maya);
    },
    ['Plan'],
  ],
  [
    'a guest of the workspace files boards between the folders that they may edit',
    async () => {
      // Made by Maya: two folders that members may edit and one that they may only view. The
      // requests run one after another because each move starts from where the last one left the
      // board.
      const [from, to, closed] = [
        await makeFolder(maya, 'team_edit'),
        await makeFolder(maya, 'team_edit'),
        await makeFolder(maya, 'team_view'),
      ];
      const place = `POST /boards/team/${team_id}/folder/${from}/boards`;
      const { board } = (await maya.call(place, { json: {} })).body;
      const member = { email: 'sam@test.example', role: 'guest' };
      await devTool(service, `workspaces/${team_id}/members`, member);
      const statuses = [];
      // The folder for viewing refuses the board and it stays in the first folder. The moves to
      // the second folder and to the root succeed. From the root Sam can't file it again, though
      // he may edit the target folder, since the board itself is now beyond his rights.
      for (const target of [`folder/${closed}`, `folder/${to}`, 'root', `folder/${from}`]) {
        const move = `POST /folders/team/${team_id}/boards/move-to/${target}`;
        statuses.push((await sam.call(move, { query: { board_ids: board.board_id } })).status);
      }
      return statuses;
    },
    // Outside the folders it is its maker's again.
    [403, 200, 200, 403],
  ],
  [
    'a copy of a board that the workspace edits is its maker’s alone',
    async () => {
      // Sam made the original and Maya clones it. Sam's list of the workspace then has 1 board,
      // the original; a copy that took over the share type 'team_edit' would make it 2.
      const board_id = await makeSamsBoard(await makeFolder(maya, 'team_edit'));
      await maya.call(`POST /boards/board/${board_id}/clone-to/team/${team_id}`);
      const { boards } = (await sam.call(`GET /boards/team/${team_id}/boards/all`)).body;
      return boards.length;
    },
    1,
  ],
  [
    'a public board that was opened by its link is listed, and closed with the link',
    async () => {
      // Opening the board is what puts it in Sam's list, so the count is read after that call.
      // Once Maya sets it to private, both the entry and the right to rename are gone: 1 and true
      // become 0 and false.
      const board_id = await makeBoard('public_edit');
      await sam.call('PUT /boards/open_board', { query: { board_id } });
      const open = [await shared(), await mayRename(board_id)];
      await share(board_id, 'private');
      return [...open, await shared(), await mayRename(board_id)];
    },
    [1, true, 0, false],
  ],
  [
    'who has the board open hears when they may see it again',
    async () => {
      // The board goes from public to private and back while Sam has it open. He must be told of
      // both changes, so the loss of access in between may not cut his client off from the later
      // news.
      const board_id = await makeBoard('public_view');
      return toldWhileOpen(board_id, async () => {
        for (const type of ['private', 'public_edit']) await share(board_id, type);
      });
    },
    ['private', 'public_edit'],
  ],
  [
    'a change that changes nothing leaves the pictures where they are',
    async () => {
      // The first change sets the grid to 'dot' and must keep the picture's address, the second
      // sets 'square' and must give a new one. Comparing addresses is enough to see this without
      // loading a picture.
      const board_id = await makeBoard('private');
      const before = await picture(board_id);
      const change = (background_grid: string) =>
        maya.call('PUT /boards', { json: { board_id, background_grid } });
      await change('dot');
      const same = before === (await picture(board_id));
      await change('square');
      return [same, before === (await picture(board_id))];
    },
    [true, false],
  ],
])('%s', async (_, act, expected) => {
  // Compares by content and not by identity, which the nested arrays of the table need.
  expect(await act()).toEqual(expected);
});
