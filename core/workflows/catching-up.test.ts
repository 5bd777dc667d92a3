/*
 * Checks what workflows do when a reply gets lost: the state keeps what it knew, and the request
 * goes out again later. Each test starts a fresh store, makes spied methods of the shared api fail
 * or watches them, dispatches actions and moves fake timers forward so that repeats can happen. A
 * refusal, a switch to another board or a closed board must end the asking, which is checked by
 * counting calls.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getApi } from '../api/current-api';
import { ApiError } from '../base/errors';
import { mockPage } from '../model/boards/page-info';
import { mockChannel } from '../model/channels/channel-info';
import { PageFrames } from '../model/frames/page-frame';
import { type AppAction, actions } from '../store/actions';
import type { AppState } from '../store/state';
import { makeBoard } from '../store/testing';
import { startStore } from './testing';

const { channel, quill } = actions;
const api = getApi();
const board = makeBoard('b');
/**
 * Pages share the id p, so 'Old' in the store and 'New' in a reply are two states of the same
 * page.
 */
const page = (name: string) => ({ ...mockPage, pageId: 'p', name });

beforeEach(() => {
  // Repeats wait on timers, so the minute that some tests let pass costs no real time.
  vi.useFakeTimers();
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(api, 'listUserBoardRecords').mockResolvedValue([]);
});
// The spies sit on the api object that the whole file shares. Left in place, they would carry
// their answers and call counts into the next test.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

type Request =
  | 'listBoards'
  | 'getBoardByIds'
  | 'listPages'
  | 'getBoardFrames'
  | 'listTeams'
  | 'listConnectedApps';

/**
 * A reply has to make shown differ from what the seeded store gives, or the last check fails. For
 * the frames, one page without frames reads as [0], which is not the same as an empty list.
 */
const cases: [Request, AppAction, reply: unknown, shown: (state: AppState) => unknown][] = [
  [
    'listBoards',
    channel.sagaLoadBoards(undefined, true),
    { boards: [makeBoard('b', { boardName: 'New' })] },
    ({ channel }) => channel.boards.map(({ boardName }) => boardName),
  ],
  [
    'listBoards',
    channel.sagaLoadStarredBoards(true),
    { boards: [board] },
    ({ channel }) => [...channel.starredBoardIds],
  ],
  [
    'getBoardByIds',
    channel.sagaUpdateActiveBoard(),
    { boards: [makeBoard('b', { boardName: 'New' })] },
    ({ channel }) => channel.activeBoard.boardName,
  ],
  [
    'listPages',
    channel.sagaLoadPages(board, undefined, true),
    { pages: [page('New')] },
    ({ quill }) => quill.pages.map(({ name }) => name),
  ],
  [
    'getBoardFrames',
    quill.sagaLoadBoardFrames(undefined, true),
    [new PageFrames('p', [])],
    ({ quill }) => quill.frames.map(({ frames }) => frames.length),
  ],
  // Nobody else would ask for these again.
  [
    'listBoards',
    channel.sagaLoadStarredBoards(),
    { boards: [board] },
    ({ channel }) => [...channel.starredBoardIds],
  ],
  [
    'listTeams',
    actions.team.sagaListTeams(),
    { teams: [{ teamId: 't', isWorkspace: true }] },
    ({ team }) => team.teams.map(({ teamId }) => teamId),
  ],
  [
    'listConnectedApps',
    actions.source.sagaUpdateConnectedSource(),
    [{ name: 'onedrive', email: '', isDefault: true }],
    ({ auth }) => auth.connectedApps.map(({ name }) => name),
  ],
];

test.each(cases)(
  'on a lost reply to %s what was known stays, and the service is asked again',
  async (name, catchUp, reply, shown) => {
    const store = startStore(
      channel.setActiveChannelId('smart.ALL_BOARDS'),
      channel.setBoards([board], 'b'),
      quill.setPages([page('Old')]),
    );
    const before = shown(store.getState());
    // The cast only satisfies the types; at run time the spy goes on the method that the case
    // names.
    const request = vi.spyOn(api, name as 'listPages').mockRejectedValue(new TypeError('lost'));

    store.dispatch(catchUp);
    await vi.advanceTimersByTimeAsync(5000);
    expect(shown(store.getState())).toEqual(before);
    // Somebody else who catches up takes over.
    store.dispatch(catchUp);
    // Lets the second dispatch send its own first request and lose it, so that mockClear drops
    // that call from the count.
    await vi.advanceTimersByTimeAsync(0);
    request.mockClear();
    request.mockResolvedValue(reply as never);
    await vi.advanceTimersByTimeAsync(60_000);
    // Two askers side by side would make two calls. A single one shows that the second dispatch
    // replaced the first, and that an answer ends the repeats.
    expect(request).toHaveBeenCalledOnce();
    expect(shown(store.getState())).not.toEqual(before);
  },
);

test('a board that the service refuses, or that was left, is not asked for again', async () => {
  const store = startStore(channel.setBoards([board], 'b'));
  const listPages = vi.spyOn(api, 'listPages');
  // The 403 must not be repeated at all. The lost reply would be, but the board is left before
  // that happens, so two dispatches make exactly two calls.
  const failures = [new ApiError('refused', { status: 403 }), new TypeError('lost')];
  for (const failure of failures) listPages.mockRejectedValueOnce(failure);
  for (const _ of failures) {
    store.dispatch(channel.sagaLoadPages(board, undefined, true));
    await vi.advanceTimersByTimeAsync(500);
  }
  store.dispatch(channel.setActiveBoard(makeBoard('other')));
  await vi.advanceTimersByTimeAsync(60_000);
  expect(listPages).toHaveBeenCalledTimes(2);
});

test('of a board that was closed meanwhile, nothing is asked for', async () => {
  // Without an argument no board is open, so neither workflow has an id to ask with.
  const store = startStore(channel.setActiveBoard());
  const requests = (['getBoardByIds', 'getBoardFrames'] as const).map((name) =>
    vi.spyOn(api, name),
  );
  store.dispatch(channel.sagaUpdateActiveBoard());
  store.dispatch(quill.sagaLoadBoardFrames(undefined, true));
  await vi.advanceTimersByTimeAsync(0);
  for (const request of requests) expect(request).not.toHaveBeenCalled();
});

const folder = { ...mockChannel, channelId: 'f', type: 'team_folder' as const, teamId: 'hub.t' };

test.each<
  [string, Request | 'listFolders', AppAction, reply: unknown, (state: AppState) => unknown]
>([
  [
    'the user may no longer see the open board',
    'getBoardByIds',
    channel.sagaOnFoldersDeleted(['f']),
    { boards: [] },
    ({ channel }) => channel.activeBoard.sharedPermission === 'none',
  ],
  [
    'the workspace may see one more folder',
    'listFolders',
    actions.trigger.sagaOnUpdateFolder('f', { shareType: 'team_edit' }),
    { folders: [folder] },
    ({ channel }) => channel.channels.some(({ channelId }) => channelId === 'f'),
  ],
])(
  'that %s is learnt although the first answer got lost',
  async (_, name, told, reply, isKnown) => {
    const store = startStore(channel.setBoards([board], 'b'));
    // The first call fails and later ones get the reply. In the first case getBoardByIds is lost,
    // asked again, answers with no boards, and sharedPermission turns to 'none' within the five
    // seconds.
    vi.spyOn(api, name as 'listPages')
      .mockRejectedValueOnce(new TypeError('lost'))
      .mockResolvedValue(reply as never);
    store.dispatch(told);
    await vi.advanceTimersByTimeAsync(5000);
    expect(isKnown(store.getState())).toBe(true);
  },
);
