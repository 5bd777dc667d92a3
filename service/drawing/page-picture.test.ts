/*
 * Imports one-page boards into a running service as a signed-in user and judges the page that GET
 * /pages tells of. One service and one user are shared by the tests, and pageOf makes a new board
 * for each call.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { poisonedPages } from '#drawing/testing/poisoned-pages';
import * as pb from '#protocol';
import { type RunningService, startService } from '../index';
import { boardFile, importBoard } from '../testing/import-board';
import { hasColor } from '../testing/pixels';
import { TestUser } from '../testing/test-user';

let service: RunningService;
let maya: TestUser;
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
  maya = await TestUser.signIn(service, 'maya@test.example');
});
afterAll(() => service.close());

/**
 * The import's result serves as the query as it is, and the board has a single page, so the first
 * is the one wanted.
 */
async function pageOf(steps: readonly pb.PageEvent[], board?: pb.BoardFile) {
  const page = new pb.PageFile().setPageId('1').setPageEventsList([...steps]);
  const { result } = await importBoard(maya, boardFile([page], board));
  const { status, body } = await maya.call('GET /pages', { query: result });
  expect(status).toBe(200);
  return body.pages[0];
}

test.each(poisonedPages)('%s leaves the rest of the picture', async (_, steps) => {
  // The red that is looked for must still be painted when another part of the same page is broken.
  const { preview_url_v2 } = await pageOf(steps());
  expect(await hasColor(preview_url_v2, [255, 0, 0])).toBe(true);
});

test('a page has no side that nobody could draw on', async () => {
  const board = new pb.BoardFile()
    .setRestrictedType(3)
    .setRestrictedWidth(1)
    .setRestrictedHeight(1e9);
  // Neither the width of 1 nor the height of a billion reaches the answer.
  expect(await pageOf([], board)).toMatchObject({ right: 400, bottom: 250 });
});
