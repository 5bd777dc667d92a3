/*
 * Runs a real service and checks which live messages reach which clients after each request. Maya
 * makes the requests of the steps, and follow compares what the clients hear, by name and in
 * order. One service, its users and a stranger's connection are shared by all tests. The steps
 * build on each other through the ids in earlier replies, so they cannot be reordered freely.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type RunningService, startService } from '../../index';
import { devTool } from '../../testing/dev-tool';
import { LiveClient, nameOf } from '../../testing/live-client';
import { TestUser } from '../../testing/test-user';

let service: RunningService;
let maya: TestUser;
let sam: TestUser;
let stranger: LiveClient;
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
  maya = await TestUser.signIn(service, 'maya@test.example');
  sam = await TestUser.signIn(service, 'sam@test.example');
  // Lee takes part in nothing, so whatever this client hears is a message sent too widely.
  stranger = await LiveClient.open(service, await TestUser.signIn(service, 'lee@test.example'));
  // Takes away what arrived on connecting; otherwise the first check for silence would fail on it.
  await stranger.news();
});
afterAll(() => service.close());

/**
 * The type of the second argument of TestUser.call, without undefined, so steps accept just what a
 * request does.
 */
type Sent = NonNullable<Parameters<TestUser['call']>[1]>;

/** What Maya does, and what it makes the clients hear: all of them the same, or each its own. */
type Step = readonly [request: string, sent: Sent, heard: string | readonly string[]];

/** In the steps, ":thread_id" stands for the newest identifier of that name. */
async function follow(clients: readonly LiveClient[], ids: Record<string, string>, steps: Step[]) {
  // Setting up boards and opening clients causes news of its own, which must not count towards the
  // first step.
  for (const client of clients) await client.news();
  for (const [request, sent, heard] of steps) {
    // Replacing in the JSON text fills paths and nested values at once. With a board_id of b1,
    // "/board/:board_id/page" becomes "/board/b1/page". The colon after a JSON key is followed by
    // a quote and never matches. An unknown name turns into nothing, so the request then goes out
    // with a gap.
    const text = JSON.stringify([request, sent]).replace(/:(\w+_id)\b/g, (_, id) => ids[id] ?? '');
    const { status, body } = await maya.call(...(JSON.parse(text) as [string, Sent]));
    expect(status, request).toBe(200);
    // Collects ids from the reply and from objects one level down, the nested ones winning. A
    // newer id replaces the older one of the same name, which is how later steps reach what was
    // made last.
    Object.assign(ids, body, ...Object.values(body).filter((value) => typeof value === 'object'));

    const news = await Promise.all(clients.map((client) => client.news()));
    // Drops the first part of each name, so "x.updateFrame.addFrame" is compared as
    // "updateFrame.addFrame". Several messages are joined by spaces in the order they came, and
    // silence becomes an empty string.
    const names = news.map((messages) =>
      messages.map((message) => nameOf(message).replace(/^\w+\./, '')).join(' '),
    );
    // The request is part of both sides so that a failure shows which step it was. A single string
    // is repeated for every client: with two of them, "updateBoard" is expected twice.
    expect({ request, names }).toEqual({
      request,
      names: typeof heard === 'string' ? clients.map(() => heard) : heard,
    });
  }
  // Looked at once after the last step, so it covers all of them but does not say which one
  // leaked.
  expect(await stranger.news()).toEqual([]);
}

/**
 * The placeholders are filled in by follow at each step, so one path serves whichever page is the
 * newest.
 */
const PAGE = '/attachments/board/:board_id/page/:page_id';
const THREAD = `${PAGE}/thread/:thread_id`;

test('people who share a board hear of all that happens to it', async () => {
  const { board_id } = (await maya.call('POST /boards', { json: {} })).body;
  const grant = { board_ids: board_id, user_ids: sam.userId, permission: 'write' };
  // Sam gets the share before any client is opened, so the grant itself is not among the messages
  // compared here.
  await maya.call('PUT /boards/grant_users', { query: grant });
  const clients = [await LiveClient.open(service, maya), await LiveClient.open(service, sam)];
  // Both have the board open, as news of its pages and comments is expected by both.
  for (const client of clients) await client.show(board_id);

  const board = { board_id };
  const boards = { board_ids: board_id };
  // The first place in a pair is Maya, the second Sam. Stars and read marks are personal, so Sam
  // hears nothing of them. When his share of the folder is withdrawn he gets just "deleteFolders",
  // since he can no longer see the folder that the other message is about. The page, frame, thread
  // and sticker ids come from the replies on the way.
  await follow(clients, { board_id }, [
    ['PUT /boards', { query: { ...board, board_name: 'Plans' } }, 'updateBoard'],
    [
      'PUT /boards',
      { json: { ...board, background_color: '#FFFFFF' } },
      'updateBoard updatePagesPreview updatePreview',
    ],
    ['PUT /boards/star', { query: boards }, ['userBoardAction.star', '']],

    ['POST /pages', { query: board }, 'pagesSnapshot updatePagesCount updatePreview'],
    [
      'PUT /pages/board/:board_id/page/:page_id/name',
      { json: { name: 'One' } },
      'updateBoardPage.updateName',
    ],
    [
      'PUT /pages/board/:board_id/page/:page_id/landing-view',
      { json: { left: 1, right: 2 } },
      'updateBoardPage.updateLandingViewRect',
    ],

    [`POST ${PAGE}/frames`, { json: { index: -1 } }, 'updateFrame.addFrame'],
    [`PUT ${PAGE}/frame/:frame_id/skip`, {}, 'updateFrame.updateFrame'],
    [`PUT ${PAGE}/frame/:frame_id/reorder`, { json: { index: 0 } }, 'updateFrame.reorderFrames'],
    [`DELETE ${PAGE}/frame/:frame_id`, {}, 'updateFrame.deleteFrame'],

    [`POST ${PAGE}/threads`, { json: { message: 'Hi' } }, 'updateComment.addThread'],
    [`PUT ${THREAD}/read`, { json: { read_until: 1 } }, ['attachmentAction.readThread', '']],
    [`PUT ${THREAD}/move`, { json: { x: 5 } }, 'updateComment.updateThread.move'],
    [
      `PUT ${THREAD}/message`,
      { json: { message: 'Ho' } },
      'updateComment.updateThread.editMessage',
    ],
    [`PUT ${THREAD}/resolve`, {}, 'updateComment.updateThread.resolve'],
    [`POST ${THREAD}/comments`, { json: { message: 'Hi' } }, 'updateComment.addComment'],
    [
      `PUT ${THREAD}/comment/:comment_id/message`,
      { json: { message: 'Ho' } },
      'updateComment.updateComment.editMessage',
    ],
    [`DELETE ${THREAD}/comment/:comment_id`, {}, 'updateComment.deleteComment'],
    [`DELETE ${THREAD}`, {}, 'updateComment.deleteThread'],

    [`POST ${PAGE}/stickers`, { json: { message: 'Hi' } }, 'updateSticker.addSticker'],
    [
      `PUT ${PAGE}/sticker/:sticker_id/move`,
      { json: { x: 5 } },
      'updateSticker.updateSticker.move',
    ],
    [`DELETE ${PAGE}/sticker/:sticker_id`, {}, 'updateSticker.deleteSticker'],

    ['POST /folders/create_folder', { form: { folder_name: 'F' } }, ['addFolders', '']],
    [
      'POST /folders/folder/:folder_id/share',
      { json: { user_id: sam.userId, perm: 'write' } },
      ['sharedToUser addFolders', 'sharedToUser addFolders'],
    ],
    ['PUT /folders/folder/:folder_id/name', { json: { folder_name: 'G' } }, 'updateFolder'],
    [
      'PUT /folders/add_boards',
      { query: { ...boards, folder_id: ':folder_id' } },
      'addBoardsToFolder',
    ],
    ['DELETE /folders/delete_boards', { query: boards }, 'deleteBoardsFromFolder'],
    ['PUT /folders/folder/:folder_id/star', {}, ['userFolderAction.star', '']],
    [
      'PUT /folders/revoke_users',
      { query: { folder_id: ':folder_id', user_ids: sam.userId } },
      ['unsharedFromUser addFolders', 'deleteFolders'],
    ],
    ['DELETE /folders/folders', { query: { folder_ids: ':folder_id' } }, ['deleteFolders', '']],

    ['PUT /users/me', { json: { display_name: 'Maya' } }, 'addGuest'],
    // Nobody can change a board that is in the trash.
    ['DELETE /boards', { form: boards }, 'userBoardAction.softDelete setGuestBoard setGuestBoard'],
    [
      'PUT /boards/undelete',
      { query: boards },
      'userBoardAction.recover setGuestBoard setGuestBoard',
    ],
    [
      'DELETE /boards',
      { form: { ...boards, channel_id: 'smart.DELETED_BOARDS' } },
      'userBoardAction.hardDelete deleteGuest setGuestBoard',
    ],
    ['POST /boards', { json: {} }, ['userBoardAction.create', '']],
  ]);
});

test('a workspace hears of its boards, and those who lose sight of one lose it from their lists', async () => {
  const { team_id } = await devTool(service, 'workspaces', {
    name: 'Studio',
    email: 'maya@test.example',
  });
  const join = { email: 'sam@test.example' };
  // Sam has to be a member before his client opens the workspace below.
  await devTool(service, `workspaces/${team_id}/members`, join);
  // Maya is connected twice, without a workspace and inside it, to show that the same user hears a
  // change in different words depending on where they look.
  const atHome = await LiveClient.open(service, maya);
  const atWork = await LiveClient.open(service, maya, { team_id });
  const colleague = await LiveClient.open(service, sam, { team_id });

  // For events that stay inside the workspace: nothing for Maya at home, the same event for both
  // clients at work.
  const made = (name: string) => ['', `teamBoardEvent.${name}`, `teamBoardEvent.${name}`];
  const board = { board_id: ':board_id' };
  const boards = { board_ids: ':board_id' };
  // The second board starts out hidden from Sam. Changing its share type is an update for Maya,
  // who saw it already, but a "createBoard" for him. Making it private later removes it from both
  // workspace clients and adds it to Maya's own boards on each of her two.
  await follow([atHome, atWork, colleague], { team_id }, [
    [
      'POST /boards/team/:team_id/templates',
      { json: { share_type: 'team_view' } },
      made('createTemplate'),
    ],
    ['POST /boards/team/:team_id/boards', { json: {} }, ['', 'teamBoardEvent.createBoard', '']],
    [
      'PUT /boards',
      { json: { ...board, share_type: 'team_edit' } },
      ['updateBoard', 'updateBoard', 'teamBoardEvent.createBoard'],
    ],
    [
      'POST /folders/team/:team_id/folders',
      { json: { folder_name: 'F' } },
      'teamFolderEvent.teamAddFolder',
    ],
    [
      'POST /folders/team/:team_id/boards/move-to/folder/:folder_id',
      { query: boards },
      made('moveBoard'),
    ],
    [
      'DELETE /folders/folder/:folder_id',
      {},
      [
        'userBoardAction.softDelete teamFolderEvent.teamDeleteFolder',
        'teamBoardEvent.moveBoard teamBoardEvent.softDeleteBoard teamFolderEvent.teamDeleteFolder',
        'teamBoardEvent.moveBoard teamBoardEvent.softDeleteBoard teamFolderEvent.teamDeleteFolder',
      ],
    ],
    [
      'POST /boards/team/:team_id/boards/undelete',
      { query: boards },
      ['userBoardAction.recover', ...made('undeleteBoard').slice(1)],
    ],
    [
      'POST /boards/team/:team_id/board/:board_id/move-to/private',
      {},
      [
        'userBoardAction.create updatePreview',
        'teamBoardEvent.hardDeleteBoard userBoardAction.create updatePreview',
        'teamBoardEvent.hardDeleteBoard',
      ],
    ],
    [
      'POST /boards/private/:board_id/move-to/team/:team_id',
      {},
      ['userBoardAction.hardDelete', 'teamBoardEvent.moveBoard', ''],
    ],
  ]);

  // The request that added Sam, now with a role, changes the one he has.
  await devTool(service, `workspaces/${team_id}/members`, { ...join, role: 'guest' });
  // Just the first message is examined. If none came, the optional calls yield undefined and the
  // match fails.
  const [message] = await colleague.news();
  expect(message?.getTeamEvent()?.getTeamUserEvent()?.toObject()).toMatchObject({
    assignUserRole: { userId: sam.userId, role: 4 },
  });
});

test('with a folder, the boards that lie in it open to others and close again', async () => {
  const studio = { name: 'Studio', email: 'maya@test.example' };
  const { team_id } = await devTool(service, 'workspaces', studio);
  await devTool(service, `workspaces/${team_id}/members`, { email: 'sam@test.example' });
  // Sam's is the sole client followed, because the question is what opens and closes for somebody
  // other than the owner.
  const colleague = await LiveClient.open(service, sam, { team_id });

  const folder = { folder_name: 'F', share_type: 'private' };
  const share = (share_type: string) => ({ json: { share_type } });
  // Nothing is heard while folder and board are hidden. Opening the folder brings the board along
  // as "moveBoard", and closing it takes the board away as "hardDeleteBoard", though the board
  // itself was not touched. Sharing the board alone then shows it while its folder stays closed,
  // and the final share of the folder tells Sam where it lies.
  await follow([colleague], { team_id }, [
    ['POST /folders/team/:team_id/folders', { json: folder }, ''],
    ['POST /boards/team/:team_id/folder/:folder_id/boards', { json: {} }, ''],
    [
      'PUT /folders/folder/:folder_id/share-type',
      share('team_view'),
      'updateFolder teamBoardEvent.moveBoard addFolders',
    ],
    [
      'PUT /folders/folder/:folder_id/share-type',
      share('private'),
      'deleteFolders updateFolder teamBoardEvent.hardDeleteBoard',
    ],
    [
      'PUT /boards',
      { json: { board_id: ':board_id', share_type: 'team_view' } },
      'teamBoardEvent.createBoard',
    ],
    [
      'POST /folders/folder/:folder_id/share',
      { json: { user_id: sam.userId, perm: 'read' } },
      'sharedToUser addFolders teamBoardEvent.moveBoard',
    ],
  ]);
});
