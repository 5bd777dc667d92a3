/*
 * Runs the store's workflows against a real service started for this file, and has the service's
 * fault tool spoil the request that makes something. Each row names a path, the action that uses
 * it and a way to count the results. The counts are read from the service through the API, so they
 * show what really exists there and not what the store believes.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type RunningService, startService } from '../../service';
import { cookieFetch } from '../../service/testing/cookie-fetch';
import { devTool } from '../../service/testing/dev-tool';
import { getApi } from '../api/current-api';
import type { BoardInfo } from '../model/boards/board-info';
import { SmartChannels } from '../model/channels/smart-channels';
import { EditFrame } from '../model/frames/page-frame';
import { actions } from '../store/actions';
import { outcomeOf, type Start, signInStores, startStore } from './testing';

const { channel, quill } = actions;

let service: RunningService;
beforeAll(async () => {
  // The stub has to be in place before the sign-in, whose requests go through it. Port 0 lets the
  // system pick a free port.
  vi.stubGlobal('fetch', cookieFetch());
  service = await startService({ port: 0, quiet: true });
  await signInStores(service, 'tomas@harbour.example');
});
afterAll(async () => {
  await service.close();
  vi.unstubAllGlobals();
});

const api = getApi();
const boards = async () => (await api.listBoards({ channelId: 'smart.ALL_BOARDS' })).boards;
const pagesOf = async ({ boardId }: BoardInfo) => (await api.listPages({ boardId })).pages;
const framesOf = async ({ boardId }: BoardInfo) =>
  (await api.getBoardFrames({ boardId })).flatMap(({ frames }) => frames);

/**
 * `make` gets the board and its first page only once the test has created them, and returns a
 * function that takes the callback reporting the outcome.
 */
type Row = [
  path: string,
  make: (board: BoardInfo, pageId: string) => Start,
  list: (board: BoardInfo) => Promise<unknown[]>,
];

test.each<Row>([
  [
    '/v1/boards',
    () => (callback) => channel.sagaNewBoard(SmartChannels.PRIVATE_BOARDS, '', {}, callback),
    boards,
  ],
  [
    '/v1/boards/clone',
    ({ boardId }) =>
      (callback) =>
        channel.sagaCloneBoards(SmartChannels.PRIVATE_BOARDS, [boardId], callback),
    boards,
  ],
  [
    '/v1/pages',
    ({ boardId }) =>
      (callback) =>
        quill.sagaCreatePage(boardId, '', true, callback),
    pagesOf,
  ],
  [
    '/v1/pages/clone',
    ({ boardId }, pageId) =>
      (callback) =>
        quill.sagaClonePages(boardId, [pageId], callback),
    pagesOf,
  ],
  [
    '*/frames',
    ({ boardId }, pageId) =>
      (callback) =>
        quill.sagaAddPageFrame(
          new EditFrame(boardId, pageId, { left: 0.5, right: 9, bottom: 9 }),
          callback,
        ),
    framesOf,
  ],
])(
  'what %s has made although its answer got lost is there once, and no failure',
  async (...row) => {
    const [path, make, list] = row;
    // The failures are provoked, so their error output would only be noise.
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const board = await api.createBoard({});
    const pages = await pagesOf(board);
    const store = startStore(
      channel.setBoards(await boards(), board.boardId),
      quill.setPages(pages),
    );
    const change = make(board, pages[0]?.pageId ?? '');
    // Counted once, before both faults. As the first attempt must add nothing, the 1 expected of
    // the second is its own.
    const before = (await list(board)).length;
    const outcomeAt = async (kind: string) => {
      // The rows don't say which method their request uses, so a fault is set for both, each good
      // for one request.
      for (const method of ['POST', 'PUT']) {
        await devTool(service, 'faults', { kind, path, method, times: 1 });
      }
      const { errMsg } = await outcomeOf(store, change);
      // Clears the fault of the method that wasn't used, which would otherwise hit a later
      // request.
      await fetch(`${service.url}/dev-tools/faults`, { method: 'DELETE' });
      return [errMsg, (await list(board)).length - before];
    };
    // `cut` must leave nothing behind and report a failure. With `lost` the thing has been made: a
    // failure reported here would be wrong, and a plain repetition that made it again would give
    // 2.
    expect(await outcomeAt('cut')).toEqual(['failed', 0]);
    expect(await outcomeAt('lost')).toEqual(['success', 1]);
  },
);
