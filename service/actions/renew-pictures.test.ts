/*
 * Checks against a running service that the address of a page picture stops working once somebody
 * loses sight of the board, and that the owner is told a new one. Each row of the table names a
 * way to give Sam access and the matching way to withdraw it; the test body is the same for all.
 * The service, both users and the workspace are set up once and shared, while every row makes its
 * own board.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type RunningService, startService } from '../index';
import { devTool } from '../testing/dev-tool';
import { LiveClient } from '../testing/live-client';
import { TestUser } from '../testing/test-user';

let service: RunningService;
let maya: TestUser;
let sam: TestUser;
let team_id: string;
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
  maya = await TestUser.signIn(service, 'maya@test.example');
  sam = await TestUser.signIn(service, 'sam@test.example');
  ({ team_id } = await devTool(service, 'workspaces', { name: 'S', email: 'maya@test.example' }));
  await devTool(service, `workspaces/${team_id}/members`, { email: 'sam@test.example' });
});
afterAll(() => service.close());

type Act = (board_id: string) => Promise<unknown>;
const share = (share_type: string): Act => {
  return (board_id) => maya.call('PUT /boards', { json: { board_id, share_type } });
};
/**
 * The move comes first: moveBoard turns a team share private when the workspace changes, so a
 * share set before would be lost.
 */
const inWorkspace: Act = async (board_id) => {
  await maya.call(`POST /boards/private/${board_id}/move-to/team/${team_id}`);
  await share('team_view')(board_id);
};
/**
 * Set when the folder row gives access and read when the same row withdraws it.
 */
let folder_id: string;

// The last row takes Sam out of the shared workspace for good, so rows that need the membership
// have to stand before it.
test.each<[string, Act, Act]>([
  [
    'a share of the board',
    (board_ids) =>
      maya.call('PUT /boards/grant_users', { query: { board_ids, user_ids: sam.userId } }),
    (board_ids) =>
      maya.call('PUT /boards/revoke_users', { query: { board_ids, user_ids: sam.userId } }),
  ],
  ['a board open to all', share('public_view'), share('private')],
  [
    'a shared folder',
    async (board_ids) => {
      const form = { folder_name: 'F' };
      folder_id = (await maya.call('POST /folders/create_folder', { form })).body.folder_id;
      const json = { user_id: sam.userId, perm: 'read' };
      await maya.call(`POST /folders/folder/${folder_id}/share`, { json });
      await maya.call('PUT /folders/add_boards', { query: { folder_id, board_ids } });
    },
    () => maya.call('PUT /folders/revoke_users', { query: { folder_id, user_ids: sam.userId } }),
  ],
  [
    'a board of the workspace',
    inWorkspace,
    (board_id) => maya.call(`POST /boards/team/${team_id}/board/${board_id}/move-to/private`),
  ],
  ['the workspace', inWorkspace, () => sam.call(`DELETE /teams/team/${team_id}/leave`)],
])('who loses %s loses its pictures too, and the others do not', async (_, give, withdraw) => {
  const { board_id } = (await maya.call('POST /boards', { json: {} })).body;
  await give(board_id);
  const pages = await sam.call('GET /pages', { query: { board_id } });
  const known = pages.body.pages[0].preview_url_v2;
  // A plain fetch without any sign-in: knowing the address is enough to see the picture.
  expect((await fetch(known)).status).toBe(200);

  // The owner has to be connected and showing the board before the withdrawal, or the news of it
  // would not arrive here.
  const owner = await LiveClient.open(service, maya);
  await owner.show(board_id);
  // Takes away what opening the board has brought, so that `told` holds only what the withdrawal
  // causes.
  await owner.news();
  await withdraw(board_id);
  expect((await fetch(known)).status).toBe(404);
  const told = (await owner.news()).flatMap(
    (message) => message.getComposerEvent()?.getUpdatePagesPreview()?.getPreviewUrlsV2List() ?? [],
  );
  // The new board has a single page, so one renewal brings exactly one address; a second would
  // mean that the pictures were renewed twice.
  expect(told).toHaveLength(1);
  expect((await fetch(told[0] ?? '')).status).toBe(200);
});
