/*
 * Runs the loading of boards and stars in a started store whose API calls are replaced by spies.
 * `startHome` signs a user in with the personal team active, `load` waits for the callback of a
 * loading, and `shown` sums up what the home then displays. Console output is silenced before each
 * test and the spies are restored after it, so tests can count the lines logged.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addLocalOrDriveApi, getApi, removeLocalOrDriveApi } from '../../api/current-api';
import type { LocalOrDriveApi } from '../../api/sources/board-source';
import { delay } from '../../base/async/delay';
import { ApiError } from '../../base/errors';
import { mockTeam } from '../../model/people/team-info';
import { mockUser, type UserTypes } from '../../model/people/user-profile';
import { type AppAction, actions } from '../../store/actions';
import type { AppStore } from '../../store/create-app-store';
import { makeBoard } from '../../store/testing';
import { startStore } from '../testing';

const api = getApi();
const { auth, channel, source, team, ui } = actions;
/**
 * Of the two teams, `plim.1` serves as the personal space and `team.1` as a workspace.
 */
const teams = ['plim.1', 'team.1'].map((teamId) => ({
  ...mockTeam,
  teamId,
  isWorkspace: teamId === 'team.1',
}));
const lists = (...boards: ReturnType<typeof makeBoard>[]) =>
  vi.spyOn(api, 'listBoards').mockResolvedValue({ boards });

/**
 * The actions in `made` come last, so they meet a store that already has its user, teams and
 * active channel.
 */
function startHome(channelId: string, userType: UserTypes, ...made: AppAction[]) {
  const user = { ...mockUser, userType };
  return startStore(
    auth.setAuthDone({ accessToken: '', sessionKey: '', user }),
    team.setTeams(teams),
    team.setActiveTeamId('plim.1'),
    channel.setActiveChannelId(channelId),
    ...made,
  );
}

/**
 * Resolves only when the loader calls back. It would hang after a failure that empties the list,
 * or when a device makes its first board, so those cases dispatch directly and poll.
 */
const load = (store: AppStore) =>
  new Promise<void>((resolve) => store.dispatch(channel.sagaLoadBoards(resolve)));
/**
 * Gives the listed ids joined by commas, the state of the list and the open board's id; an empty
 * string means no boards or none open.
 */
const shown = (store: AppStore) => {
  const { boards, boardsState, activeBoard } = store.getState().channel;
  return [boards.map(({ boardId }) => boardId).join(), boardsState, activeBoard.boardId];
};

beforeEach(() => {
  for (const level of ['info', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  // An empty answer is not stored as records, so a test that needs records has to bring its own.
  vi.spyOn(api, 'listUserBoardRecords').mockResolvedValue([]);
});
afterEach(() => void vi.restoreAllMocks());

test('a board device always has a board, but an outage makes none', async () => {
  const createBoard = vi.spyOn(api, 'createBoard').mockResolvedValue(makeBoard('made'));
  const store = startHome('smart.ALL_BOARDS', 'device', channel.setActiveBoard(makeBoard('open')));
  const listBoards = vi.spyOn(api, 'listBoards').mockRejectedValue(new ApiError('refused'));
  await load(store);
  // A refusal leaves the list empty but marked as unknown, which is not the same as a device
  // without boards.
  expect(createBoard).not.toHaveBeenCalled();
  expect(shown(store)).toEqual(['', 'DONE', 'open']);
  expect(store.getState().channel.isListUnknown).toBe(true);

  listBoards.mockResolvedValue({ boards: [] });
  // Dispatched without `load`, because making the first board doesn't call back.
  store.dispatch(channel.sagaLoadBoards());
  await vi.waitFor(() => expect(shown(store)).toEqual(['made', 'DONE', 'made']));
  expect(store.getState().channel.isListUnknown).toBe(false);

  const [old, recent] = [makeBoard('old'), makeBoard('recent', { lastEditAt: 1 })];
  listBoards.mockResolvedValue({ boards: [old, recent] });
  await load(store);
  // The open board `made` is no longer listed, so the first one in order is opened: `recent`,
  // which was edited last.
  expect(shown(store)).toEqual(['recent,old', 'DONE', 'recent']);
  store.dispatch(ui.setLandingInfo({ boardId: 'old' }));
  await load(store);
  // A landing board that is listed wins over the first one, and the order stays as it was.
  expect(shown(store)).toEqual(['recent,old', 'DONE', 'old']);
});

test('a failed listing empties the list, and the drawing goes on', async () => {
  const open = makeBoard('open');
  const store = startHome('smart.TEMPLATES', 'normal', channel.setBoards([open], 'open'));
  lists(makeBoard('own'));
  const listPublicTemplates = vi.spyOn(api, 'listPublicTemplates');
  // One of the two requests for templates is enough to fail the listing; `own` is not shown alone.
  listPublicTemplates.mockRejectedValue(new ApiError('refused'));
  store.dispatch(channel.sagaLoadBoards());
  await vi.waitFor(() => expect(shown(store)).toEqual(['', 'IDLE', 'open']));
  expect(console.error).toHaveBeenCalledOnce();

  // Somebody else deals with a lost sign-in.
  store.dispatch(channel.setBoards([open]));
  const lostSignIn = new ApiError('signed out', { status: 403, code: 1003 });
  listPublicTemplates.mockRejectedValue(lostSignIn);
  store.dispatch(channel.sagaLoadBoards());
  await vi.waitFor(() => expect(console.info).toHaveBeenCalledWith('[I]', 'Reset authentication.'));
  // Neither the list nor its pending state is touched, unlike after the refusal above, which led
  // to `IDLE`.
  expect(shown(store)).toEqual(['open', 'PENDING', 'open']);
});

test('a list that has loaded stays when the stars cannot be loaded', async () => {
  const store = startHome('smart.PRIVATE_BOARDS', 'normal');
  // Filled in once the stars are asked for, so that the test can fail that request after the list
  // has loaded.
  let refuse = () => {};
  vi.spyOn(api, 'listBoards').mockImplementation(async ({ channelId }) => {
    if (channelId !== 'smart.STARRED_BOARDS') return { boards: [makeBoard('own')] };
    return new Promise((_, reject) => {
      refuse = () => reject(new ApiError('refused'));
    });
  });
  store.dispatch(channel.sagaLoadStarredBoards());
  await load(store);
  refuse();
  await vi.waitFor(() => expect(console.error).toHaveBeenCalledOnce());
  expect(shown(store)).toEqual(['own', 'DONE', '']);
});

test.each<[string, AppAction]>([
  ['channel', channel.setActiveChannelId('smart.SHARED_WITH_ME')],
  ['team', team.setActiveTeamId('team.1')],
  ['source', source.setSource('local')],
])('a list that arrives after its %s was left is dropped', async (_what, leave) => {
  const store = startHome('smart.RECENT', 'normal');
  vi.spyOn(api, 'listBoards').mockImplementation(async () => {
    // The home is left while the request is under way, so the answer always comes too late.
    store.dispatch(leave);
    return { boards: [makeBoard('late')] };
  });
  await load(store);
  // The callback still comes, or `load` would hang; the list keeps the pending state from the
  // start of the loading.
  expect(shown(store)).toEqual(['', 'PENDING', '']);
  // When a board was opened holds for any view, so it is noted before the late list is dropped.
  expect(store.getState().channel.boardRecords.has('late')).toBe(true);
});

test('what was opened before is asked for also once another board is open', async () => {
  const store = startHome('smart.ALL_BOARDS', 'normal');
  lists(makeBoard('old'));
  const openAt = new Date();
  // The first request for records fails without harm to the list. The second load must ask again
  // although a record for `open` exists by then, and the third must not: two calls in all.
  const listRecords = vi.spyOn(api, 'listUserBoardRecords').mockRejectedValueOnce(new TypeError());
  listRecords.mockResolvedValue([{ boardId: 'old', openAt }]);
  await load(store);
  store.dispatch(channel.addOrUpdateBoardRecords([{ boardId: 'open', openAt }]));
  await load(store);
  expect(store.getState().channel.boardRecords.has('old')).toBe(true);
  await load(store);
  expect(listRecords).toHaveBeenCalledTimes(2);
});

test.each(['smart.RECENT', 'smart.STARRED_BOARDS'])(
  '%s shows the boards of the active team, and in the personal space those shared with the user',
  async (channelId) => {
    lists(
      makeBoard('personal'),
      makeBoard('ours', { teamId: 'team.1' }),
      makeBoard('theirs', { teamId: 'team.2' }),
      makeBoard('shared', { teamId: 'team.2', shared: true }),
    );
    const store = startHome(channelId, 'normal');
    await load(store);
    // `ours` and `theirs` belong to workspaces and are not shared, so the personal space leaves
    // them out; `shared` gets in by its flag, whatever its team.
    expect(shown(store)[0]).toBe('personal,shared');
    store.dispatch(team.setActiveTeamId('team.1'));
    await load(store);
    expect(shown(store)[0]).toBe('ours');
  },
);

test.each(['local', 'plim'] as const)(
  'boards of "%s" tell themselves in which order they were opened',
  async (place) => {
    const opened = (boardId: string, time: number) =>
      makeBoard(boardId, { openAt: time ? new Date(time) : undefined });
    const store = startHome('smart.PRIVATE_BOARDS', 'normal', source.setSource(place));
    lists(opened('first', 2), opened('never', 0), opened('last', 3), opened('before', 1));
    store.dispatch(channel.sagaSortBoards('LASTVIEW'));
    await load(store);
    expect(shown(store)[0]).toBe('last,first,before,never');
    store.dispatch(channel.addOrUpdateBoardRecords([{ boardId: 'before', openAt: new Date(4) }]));
    await load(store);
    // The second listing still says 1 for `before`, but the known 4 is later and stays, which puts
    // it ahead of `last` with 3.
    expect(shown(store)[0]).toBe('before,last,first,never');
  },
);

test('a channel that nobody knows stays pending', async () => {
  // With the channels idle the active id finds no channel, so there is nothing to ask for.
  const store = startHome('smart.RECENT', 'normal', channel.setChannelsIdle());
  const callback = vi.fn();
  store.dispatch(channel.sagaLoadBoards(callback));
  // Lets the workflow run on; waiting for the callback would never end, as it isn't called here.
  await new Promise((resolve) => setTimeout(resolve));
  expect(callback).not.toHaveBeenCalled();
  expect(shown(store)[1]).toBe('PENDING');
  expect(console.error).toHaveBeenCalledOnce();
});

test('the device stands in for a service that keeps silent, until that answers after all', async () => {
  vi.useFakeTimers();
  const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);
  const copies = { listBoards: async () => ({ boards: ['a', 'old'].map((id) => makeBoard(id)) }) };
  addLocalOrDriveApi('plim', copies as unknown as LocalOrDriveApi);
  vi.spyOn(api, 'listBoards').mockImplementation(async () => {
    // On the faked clock the service answers after 8000 ms. The copies show up between 4900 and
    // 5100, and the last step ends at 8100, just past the answer.
    await delay(8000);
    return { boards: [makeBoard('a'), makeBoard('new')] };
  });
  const store = startHome('smart.PRIVATE_BOARDS', 'normal');
  store.dispatch(channel.sagaLoadBoards());
  await pass(4900);
  expect(shown(store)).toEqual(['', 'PENDING', '']);
  await pass(200);
  expect(shown(store)).toEqual(['a,old', 'DONE', '']);

  store.dispatch(channel.updateBoardFields('a', { boardName: 'Renamed' }));
  await pass(3000);
  expect(shown(store)).toEqual(['a,new', 'DONE', '']);
  // The service still gives the old name, but the change came while its request ran and is applied
  // again on top of the answer.
  expect(store.getState().channel.boards[0]?.boardName).toBe('Renamed');
  // Restoring the spies undoes neither the registered copies nor the faked clock.
  removeLocalOrDriveApi('plim');
  vi.useRealTimers();
});
