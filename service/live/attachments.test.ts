import { afterAll, beforeAll, expect, test } from 'vitest';
import * as pb from '#protocol';
import { type RunningService, startService } from '../index';
import { importBoard } from '../testing/import-board';
import { LiveClient } from '../testing/live-client';
import { TestUser } from '../testing/test-user';

const MEGABYTE = 1024 * 1024;
const LONG = '字'.repeat(5000);

let service: RunningService;
let maya: TestUser;
let sam: TestUser;
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
  maya = await TestUser.signIn(service, 'maya@test.example');
  sam = await TestUser.signIn(service, 'sam@test.example');
});
afterAll(() => service.close());

/** The address of the comments on the board's first page, which everybody may see. */
async function open(board_id: string): Promise<string> {
  await maya.call('PUT /boards', { form: { board_id, share_type: 'public_view' } });
  const { pages } = (await maya.call('GET /pages', { query: { board_id } })).body;
  return `/attachments/board/${board_id}/page/${pages[0].page_id}/threads`;
}

/** What somebody is given who opens the board, and how long the longest message is. */
async function look(boardId: string) {
  const client = await LiveClient.open(service, maya);
  await client.show(boardId);
  const longest = Math.max(...client.frames.map(({ length }) => length));
  const threads = (await client.news())
    .flatMap((message) => message.getComposerEvent()?.getAttachments() ?? [])
    .flatMap((attachments) => attachments.getPageAttachmentsList())
    .flatMap((page) => page.getThreadsList());
  client.socket.close();
  return { longest, messages: threads.map((thread) => thread.getMsg()) };
}

test('nobody fills a board with comments, and the others can go on', async () => {
  const { board_id } = (await maya.call('POST /boards', { json: {} })).body;
  const threads = await open(board_id);
  const write = (user: TestUser, message: string) =>
    user.call(`POST ${threads}`, { json: { message } });
  const first = (await write(sam, LONG)).body.thread;
  const answers = await Promise.all(Array.from({ length: 100 }, () => write(sam, LONG)));
  expect(answers.map(({ status }) => status)).toContain(400);
  expect((await look(board_id)).longest).toBeLessThan(1.1 * MEGABYTE);

  expect((await write(maya, LONG)).status).toBe(200);
  // What is there already can be written anew, and makes room when it goes.
  const own = threads.replace(/s$/, `/${first.thread_id}`);
  const edited = await sam.call(`PUT ${own}/message`, { json: { message: LONG } });
  expect(edited.status).toBe(200);
  await sam.call(`DELETE ${own}`, { form: {} });
  expect((await write(sam, LONG)).status).toBe(200);
});

test('a board that holds too many comments already opens with those that fit', async () => {
  const thread = new pb.ThreadInfo().setMsg(LONG).setCreator(sam.userId);
  const pinned = new pb.PageAttachments()
    .setPageId('1')
    .setThreadsList(Array.from({ length: 700 }, () => thread));
  const page = new pb.PageFile().setPageId('1');
  const file = new Blob([pb.writeBoardFile(new pb.BoardFile(), [page], [], [pinned])]);
  const { board_id } = (await importBoard(maya, file)).result;
  await maya.call(`POST ${await open(board_id)}`, { json: { message: 'Mine' } });

  const { longest, messages } = await look(board_id);
  expect(longest).toBeLessThan(9 * MEGABYTE);
  expect(messages.length).toBeGreaterThan(500);
  expect(messages.at(-1)).toBe('Mine');
});
