/*
 * Checks what the home lists when fetched boards meet changes that arrive before the answer. The
 * clock is faked, so retries and delays run only as a test advances it, and held answers let a
 * test place news between a request and its reply.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getApi } from '../../api/current-api';
import type { BoardInfo } from '../../model/boards/board-info';
import { type AppAction, actions } from '../../store/actions';
import { asyncStateManager } from '../../store/optimistic-updates';
import { makeBoard } from '../../store/testing';
import { startStore } from '../testing';

const api = getApi();
const { channel, trigger } = actions;
const made = (fields: Partial<BoardInfo> = {}) => makeBoard('b', { boardName: 'Old', ...fields });
const { sagaOnUserBoardUpdate: did } = trigger;

beforeEach(() => {
  vi.useFakeTimers();
  for (const level of ['info', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  vi.spyOn(api, 'listUserBoardRecords').mockResolvedValue([]);
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

function start(channelId = 'smart.ALL_BOARDS') {
  const store = startStore(channel.setActiveChannelId(channelId));
  // Every test has its own store, so the manager of optimistic updates has to be pointed at the
  // new one.
  asyncStateManager.init(store);
  return {
    store,
    names: () => store.getState().channel.boards.map(({ boardName }) => boardName),
  };
}

/** The service answers with this when the test says so. */
function hold(name: 'getBoardByIds' | 'listBoards', boards: BoardInfo[]) {
  let answer = () => {};
  // Serves a single call, so a second hold can prepare a different answer for the next request.
  vi.spyOn(api, name).mockReturnValueOnce(
    new Promise((resolve) => {
      answer = () => resolve({ boards });
    }),
  );
  return async () => {
    answer();
    // Advancing by nothing still lets pending promise callbacks run, and the sagas with them.
    await vi.advanceTimersByTimeAsync(0);
  };
}

test('a board of which the service has told is asked for until the answer comes', async () => {
  const { store, names } = start();
  // The first request fails as a lost connection would. At 500 ms the list is still empty, and by
  // 1500 ms a repeated request has brought the board.
  vi.spyOn(api, 'getBoardByIds')
    .mockRejectedValueOnce(new TypeError('lost'))
    .mockResolvedValue({ boards: [made()] });
  store.dispatch(did('create', 'b'));
  await vi.advanceTimersByTimeAsync(500);
  expect(names()).toEqual([]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(names()).toEqual(['Old']);
});

test.each<[string, AppAction, string[]]>([
  ['renamed', channel.updateBoardFields('b', { boardName: 'New' }), ['New']],
  ['deleted', did('softDelete', 'b'), []],
  ['listed anew', channel.setBoards([made({ boardName: 'New' })]), ['New']],
  ['no longer where the home is', channel.setActiveChannelId('smart.TEMPLATES'), []],
])('a board that was %s meanwhile does not fall back', async (_what, news, expected) => {
  const { store, names } = start();
  const answer = hold('getBoardByIds', [made()]);
  store.dispatch(did('create', 'b'));
  store.dispatch(news);
  await answer();
  expect(names()).toEqual(expected);
});

test('what was told before a list was asked for is not repeated on it', async () => {
  const { store, names } = start();
  const older = hold('listBoards', [made()]);
  store.dispatch(channel.sagaLoadBoards());
  // This name is newer than the first request but older than the second. It therefore wins over
  // Old in the first reply and yields to Newest in the second.
  store.dispatch(channel.updateBoardFields('b', { boardName: 'Told' }));
  const newer = hold('listBoards', [made({ boardName: 'Newest' })]);
  store.dispatch(channel.sagaLoadBoards());
  await older();
  expect(names()).toEqual(['Told']);
  await newer();
  expect(names()).toEqual(['Newest']);
});

test('a star that was taken away elsewhere during a cut goes, soon after it was set here', async () => {
  const { store } = start();
  const stars = () => [...store.getState().channel.starredBoardIds];
  vi.spyOn(api, 'starBoards').mockResolvedValue(undefined);
  store.dispatch(channel.setBoards([made()]));
  store.dispatch(channel.sagaToggleStarOfBoard(made()));
  await vi.advanceTimersByTimeAsync(1000);
  expect(stars()).toEqual(['b']);

  // The service now lists no starred boards, which must prevail over the star set here a little
  // earlier.
  vi.spyOn(api, 'listBoards').mockResolvedValue({ boards: [] });
  store.dispatch(channel.sagaLoadStarredBoards(true));
  await vi.advanceTimersByTimeAsync(10_000);
  expect(stars()).toEqual([]);
});
