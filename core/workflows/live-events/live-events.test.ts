/*
 * Each test starts a store with the user `me` in some channel, dispatches one or more reports of
 * what happened elsewhere, and checks the lists, the open board, the folders or the teams that
 * result. The spied `getBoardByIds` answers from the shared variable `fetched`, so a test sets
 * that before it dispatches a report that leads to a fetch. Reactions that need no answer finish
 * within `dispatch` and are checked at once, while the others are awaited with `settle` or
 * released by hand through `holdAnswers`.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { getApi } from '../../api/current-api';
import { ApiError } from '../../base/errors';
import { EventBus, EventNames } from '../../base/events/event-bus';
import type { BoardInfo } from '../../model/boards/board-info';
import type { ChannelInfo, ChannelPermissions } from '../../model/channels/channel-info';
import { mockTeam } from '../../model/people/team-info';
import { mockUser } from '../../model/people/user-profile';
import { type AppAction, actions } from '../../store/actions';
import { asyncStateManager } from '../../store/optimistic-updates';
import { makeBoard } from '../../store/testing';
import { holdAnswers } from '../../testing/hold-answers';
import { startStore } from '../testing';

const api = getApi();
const { auth, channel, source, team, trigger } = actions;
const folder = (channelId: string, fields: Partial<ChannelInfo> = {}): ChannelInfo => ({
  channelId,
  name: channelId,
  type: 'team_folder',
  teamId: 'team.1',
  shareType: 'team_edit',
  ...fields,
});
/**
 * The two spaces differ in `isWorkspace` alone: `plim.1` stands for the personal space and
 * `team.1` for a workspace. Tests choose between them with the second argument of `startAt`.
 */
const teams = ['plim.1', 'team.1'].map((teamId) => ({
  ...mockTeam,
  teamId,
  isWorkspace: teamId === 'team.1',
}));

/** Me in a channel, with the boards given listed and the first of them open. */
function startAt(channelId: string, teamId: string, ...listed: BoardInfo[]) {
  // Reports about team members and folder shares are compared with this id, so `me` in a report
  // means the signed-in user and `ada` means somebody else.
  const user = { ...mockUser, userId: 'me' };
  const store = startStore(
    auth.setAuthDone({ accessToken: '', sessionKey: '', user }),
    team.setTeams(teams),
    team.setActiveTeamId(teamId),
    channel.setChannels([folder('F'), folder('G')], channelId),
    channel.setBoards(listed, listed[0]?.boardId),
  );
  asyncStateManager.init(store);
  return store;
}

/** What the service answers when the board of the report is asked for. */
let fetched: Partial<BoardInfo> | undefined;
// The answer is built when the call is made, so a change to `fetched` counts up to that moment.
// While it is undefined, the service knows no such board. The hooks don't reset it: a value set by
// one test is still there in the next.
beforeEach(() => {
  vi.spyOn(api, 'getBoardByIds').mockImplementation(async () => ({
    boards: fetched ? [makeBoard('b', fetched)] : [],
  }));
});
// This also undoes the spies that single tests put on `listFolders` and `listTeams`, so that their
// answers don't reach the next test.
afterEach(() => void vi.restoreAllMocks());

const { sagaOnUserBoardUpdate: did } = trigger;
/**
 * A timer runs after the promise callbacks that are already queued. Mocked answers resolve in such
 * callbacks, so the sagas have dealt with them once this resolves.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));
const ours = makeBoard('b', { teamId: 'team.1' });

// The columns are the channel shown, the report, the service's answer and whether the board ends
// up listed. With `did('open', 'b', 5)` a record with that time is stored first, and the recent
// list asks for just such an `openAt`; without the 5 the reaction returns before it fetches. In
// the same way `shared` without a permission stops early, and a board made by another lacks the
// `isOwner` that the private list asks for.
test.each<[string, string, AppAction, Partial<BoardInfo> | undefined, boolean]>([
  ['starred elsewhere', 'smart.STARRED_BOARDS', did('star', 'b'), { isStarred: true }, true],
  ['made elsewhere', 'smart.PRIVATE_BOARDS', did('create', 'b'), { isOwner: true }, true],
  ['made by another', 'smart.PRIVATE_BOARDS', did('create', 'b'), {}, false],
  ['gone again', 'smart.ALL_BOARDS', did('create', 'b'), undefined, false],
  [
    'deleted',
    'smart.DELETED_BOARDS',
    did('softDelete', 'b'),
    { isDeleted: true, isOwner: true },
    true,
  ],
  [
    'deleted by who had shared it',
    'smart.DELETED_BOARDS',
    did('softDelete', 'b'),
    { isDeleted: true, shared: true },
    false,
  ],
  ['opened', 'smart.RECENT', did('open', 'b', 5), {}, true],
  ['opened at no time', 'smart.RECENT', did('open', 'b'), {}, false],
  ['shared', 'smart.SHARED_WITH_ME', did('shared', 'b', 0, 'read'), { shared: true }, true],
  ['shared for nothing', 'smart.SHARED_WITH_ME', did('shared', 'b'), { shared: true }, false],
  ['a template', 'smart.TEMPLATES', did('create_template', 'b'), { boardType: 'template' }, true],
  ['of a workspace', 'smart.ALL_BOARDS', trigger.sagaOnAddBoards([ours]), {}, false],
  [
    'of a workspace and shared',
    'smart.ALL_BOARDS',
    trigger.sagaOnAddBoards([{ ...ours, shared: true }]),
    {},
    true,
  ],
])(
  'a board that is %s, while the personal %s is shown',
  async (_what, at, report, answer, isListed) => {
    // Set before the report goes out, because the reaction may ask for the board during
    // `dispatch`.
    fetched = answer;
    const store = startAt(at, 'plim.1');
    store.dispatch(report);
    await settle();
    expect(store.getState().channel.boards.map(({ boardId }) => boardId)).toEqual(
      isListed ? ['b'] : [],
    );
  },
);

/**
 * Ownership is the one difference from `ours`. It decides whether a deleted board belongs in the
 * trash and whether the private list takes the board.
 */
const mine = { ...ours, isOwner: true };
// The board is both listed and open at the start. The last two columns say whether it is still
// listed and what the open copy must contain. For instance, `unshared` in `F` drops `ours`, which
// has no `folderId` of `F`, whereas `mine` stays in `smart.ALL_BOARDS` and has `shared` set to
// false in both copies.
test.each<[string, string, BoardInfo, AppAction, boolean, Partial<BoardInfo>]>([
  ['deleted', 'smart.RECENT', mine, did('softDelete', 'b'), false, { isDeleted: true }],
  ['deleted for good', 'F', mine, did('hard_delete', 'b'), false, { boardId: '' }],
  ['unshared', 'F', ours, did('unshared', 'b'), false, { sharedPermission: 'none' }],
  ['unshared', 'smart.ALL_BOARDS', mine, did('unshared', 'b'), true, { shared: false }],
  [
    'kept from the workspace',
    'smart.ALL_BOARDS',
    ours,
    channel.updateBoardFields('b', { shareType: 'private' }),
    false,
    { boardId: 'b' },
  ],
  [
    'shared otherwise',
    'smart.ALL_BOARDS',
    ours,
    channel.updateBoardFields('b', { shareType: 'team_view' }),
    true,
    { boardId: 'b' },
  ],
  [
    'taken out of its folder',
    'F',
    { ...mine, folderId: 'F' },
    trigger.sagaOnDeleteBoardsFromFolder('F', ['b']),
    false,
    { folderId: '' },
  ],
  [
    'taken out of its folder',
    'smart.ALL_BOARDS',
    { ...mine, folderId: 'F' },
    trigger.sagaOnDeleteBoardsFromFolder('F', ['b']),
    true,
    { folderId: '' },
  ],
  [
    'filed',
    'smart.PRIVATE_BOARDS',
    mine,
    trigger.sagaOnAddBoardsToFolder('F', ['b']),
    true,
    { folderId: 'F' },
  ],
  [
    'moved',
    'F',
    mine,
    trigger.sagaOnTeamMoveBoard('F', { ...mine, folderId: 'G' }),
    false,
    { folderId: 'G' },
  ],
  [
    'deleted by another',
    'smart.DELETED_BOARDS',
    mine,
    trigger.sagaOnTeamDeleteBoard({ ...mine, isDeleted: true }),
    true,
    { isDeleted: true },
  ],
  [
    'deleted for good by another',
    'smart.DELETED_BOARDS',
    mine,
    trigger.sagaOnTeamHardDeleteBoard('b'),
    false,
    { boardId: '' },
  ],
])('the open board is %s while %s is shown', (_what, at, board, report, isListed, open) => {
  // Nothing is awaited here, so a row fits this table only if its reaction gets by without an
  // answer from the service.
  const store = startAt(at, 'team.1', board);
  store.dispatch(report);
  const { boards, activeBoard } = store.getState().channel;
  expect(activeBoard).toMatchObject(open);
  // Comparing with `activeBoard` demands that the listed copy and the open copy have taken in the
  // same change; updating one of them isn't enough.
  expect(boards).toEqual(isListed ? [activeBoard] : []);
});

test.each<[string, string, AppAction]>([
  ['made', 'smart.PRIVATE_BOARDS', did('create', 'b')],
  ['deleted', 'smart.DELETED_BOARDS', trigger.sagaOnTeamDeleteBoard({ ...mine, isDeleted: true })],
])('what is %s elsewhere stays out of the boards on the device', async (_what, at, report) => {
  // The board is the user's own in both rows, so ownership can't be what keeps it out. It names no
  // `source`, which `isOfSource` takes for the service's, and that differs from `local`.
  fetched = { isOwner: true };
  const store = startAt(at, 'plim.1');
  store.dispatch(source.setSource('local'));
  store.dispatch(report);
  await settle();
  expect(store.getState().channel.boards).toEqual([]);
});

// Both reports carry a board without `sharedPermission`, as `ours` has none. `F` is neither the
// source folder `G` nor the trash, so both reactions ask the service for the board, and its answer
// says `write`. Listing the board of the report instead would lose that permission.
test.each([
  ['filed', trigger.sagaOnTeamMoveBoard('G', { ...ours, folderId: 'F' })],
  ['restored', trigger.sagaOnTeamUndeleteBoard({ ...ours, folderId: 'F' })],
])('a board of another that is %s still allows what it is shared for', async (_what, report) => {
  const shared = { teamId: 'team.1', folderId: 'F', sharedPermission: 'write' } as const;
  fetched = shared;
  const store = startAt('F', 'team.1', { ...ours, ...shared });
  store.dispatch(report);
  await settle();
  expect(store.getState().channel.boards).toMatchObject([{ sharedPermission: 'write' }]);
});

// The board of `team.2` fails on its space and the template on its type, since templates go to the
// lists of templates and of search results. Only `ours` passes both checks.
test('a workspace lists its own boards only, and no templates among them', () => {
  const store = startAt('smart.ALL_BOARDS', 'team.1');
  store.dispatch(trigger.sagaOnTeamCreateBoard(makeBoard('x', { teamId: 'team.2' })));
  store.dispatch(trigger.sagaOnTeamCreateBoard(ours));
  store.dispatch(trigger.sagaOnTeamCreateBoard({ ...ours, boardId: 't', boardType: 'template' }));
  expect(store.getState().channel.boards).toEqual([ours]);
});

// Two paths lead into the trash, and each has its own check of `isOwner`: the deletion tests it
// directly, while the creation goes through `isBoardShownInChannel`. The index keeps the ids of
// the two rounds apart, and sorting makes the order of the list irrelevant.
test('the trash of a workspace takes in only what the user made', () => {
  const store = startAt('smart.DELETED_BOARDS', 'team.1');
  for (const [index, report] of [
    trigger.sagaOnTeamDeleteBoard,
    trigger.sagaOnTeamCreateBoard,
  ].entries()) {
    store.dispatch(report({ ...ours, boardId: `ours ${index}`, isDeleted: true }));
    store.dispatch(report({ ...mine, boardId: `mine ${index}`, isDeleted: true }));
  }
  const { boards } = store.getState().channel;
  expect(boards.map(({ boardId }) => boardId).sort()).toEqual(['mine 0', 'mine 1']);
});

// Neither board is in the state when the reports come, so these change the set of starred ids:
// from `a` to `a` and `b`, then to `b` alone. `setBoards` afterwards gives the boards their stars
// from that set.
test('a star given elsewhere is there when its board is listed later', () => {
  const store = startAt('smart.PRIVATE_BOARDS', 'plim.1');
  store.dispatch(channel.setStarredBoardIds(new Set(['a'])));
  store.dispatch(did('star', 'b'));
  store.dispatch(did('unstar', 'a'));
  store.dispatch(channel.setBoards([makeBoard('a'), makeBoard('b')]));
  expect(store.getState().channel.boards).toMatchObject([
    { isStarred: false },
    { isStarred: true },
  ]);
});

describe('folders', () => {
  // Channels without a `teamId` are left out, which leaves the folders to compare.
  const names = ({ getState }: ReturnType<typeof startAt>) =>
    getState()
      .channel.channels.filter(({ teamId }) => teamId)
      .map(({ name }) => name);

  test('that the workspace may see from now on are listed, private ones are not', async () => {
    const store = startAt('smart.ALL_BOARDS', 'team.1');
    vi.spyOn(api, 'listFolders').mockResolvedValue({ folders: [folder('H'), folder('I')] });
    // The service's list still calls this folder `H`, but `Plans` is expected: what a report said
    // must outlast the answer to the listing it caused. `I` must stay out even though the list
    // contains it and the later report doesn't repeat that it is private.
    store.dispatch(trigger.sagaOnUpdateFolder('H', { name: 'Plans', shareType: 'team_view' }));
    store.dispatch(trigger.sagaOnUpdateFolder('I', { name: 'Secrets', shareType: 'private' }));
    store.dispatch(trigger.sagaOnUpdateFolder('I', { name: 'Secrets' }));
    await settle();
    expect(names(store)).toEqual(['F', 'G', 'Plans']);
  });

  // In each row the second action arrives between the request for the folders and its answer. A
  // row without a `name` expects the folder to be absent at the end.
  test.each([
    { what: 'made private', next: trigger.sagaOnUpdateFolder('H', { shareType: 'private' }) },
    { what: 'deleted', next: channel.deleteChannels(['H']) },
    { what: 'left behind', next: team.setActiveTeamId('plim.1') },
    { what: 'renamed', next: trigger.sagaOnUpdateFolder('H', { name: 'New' }), name: 'New' },
  ])('that are $what while their list is late are not as it says', async ({ next, name }) => {
    const store = startAt('smart.ALL_BOARDS', 'team.1');
    const listing = holdAnswers(api, 'listFolders');
    store.dispatch(trigger.sagaOnUpdateFolder('H', { name: 'Old', shareType: 'team_view' }));
    store.dispatch(next);
    // This answer is out of date: it describes `H` as it was before `next`.
    await listing.answer({ folders: [folder('H', { name: 'Old' })] });
    // Some of the changes make the workflow ask for the list again. Then the second answer shows
    // the folders as they are after the change; without a second request there is nothing to
    // release.
    const repeatsUntilAnswered = listing.asked.length > 1;
    if (repeatsUntilAnswered)
      await listing.answer({ folders: name ? [folder('H', { name })] : [] });
    expect(names(store)).toEqual(['F', 'G', ...(name ? [name] : [])]);
  });

  test('that become private are left, unless they are shared with me', () => {
    const store = startAt('F', 'team.1');
    const told = vi.fn();
    EventBus.default.addListener(EventNames.UPDATE_USER_FOLDER, told);
    // `member` is declared further down, which works because the function is first called after
    // that declaration has run.
    const share = (userId: string, permission: ChannelPermissions) =>
      trigger.sagaOnShareFolderToUser('F', { ...member, userId, permission });
    const member = {
      displayName: '',
      avatarUrl: '',
      isCreator: false,
      userType: 'normal',
    } as const;
    const makePrivate = trigger.sagaOnUpdateFolder('F', { shareType: 'private' });
    store.dispatch(share('me', 'read'));
    store.dispatch(share('ada', 'read'));
    // A second share for the same user replaces the permission in place: `me` stays the first of
    // two entries and goes from `read` to `write`.
    store.dispatch(share('me', 'write'));
    store.dispatch(makePrivate);
    const { channels, activeChannelId } = store.getState().channel;
    expect(activeChannelId).toBe('F');
    expect(channels.find(({ channelId }) => channelId === 'F')).toMatchObject({
      sharePermission: 'write',
      users: [
        { userId: 'me', permission: 'write' },
        { userId: 'ada', permission: 'read' },
      ],
    });
    expect(told).toHaveBeenLastCalledWith({ userId: 'me', folderId: 'F', permission: 'write' });

    store.dispatch(trigger.sagaOnUnshareFolderFromUser('F', 'ada'));
    expect(told).toHaveBeenLastCalledWith({ userId: 'ada', folderId: 'F', permission: 'none' });
    // With the user's own share gone, the same report that left the folder open before now sends
    // the user to the private boards.
    store.dispatch(channel.updateChannel({ channelId: 'F', sharePermission: 'none' }));
    store.dispatch(makePrivate);
    expect(store.getState().channel.activeChannelId).toBe('smart.PRIVATE_BOARDS');
  });
});

// The first answer still contains `team.1`, which must not bring back the team that was left
// meanwhile. The second is what a repeated request gets, with `plim.1` alone.
test('a team that I leave while the teams are listed stays left', async () => {
  const store = startAt('smart.ALL_BOARDS', 'plim.1');
  const listing = holdAnswers(api, 'listTeams');
  store.dispatch(trigger.sagaOnTeamAddUser('team.2', 'me', 'editor'));
  store.dispatch(trigger.sagaOnTeamRemoveUser('team.1', 'me'));
  await listing.answer({ teams });
  await listing.answer({ teams: teams.slice(0, 1) });
  expect(store.getState().team.teams).toMatchObject([{ teamId: 'plim.1' }]);
});

test('of the members of teams, only my own coming and going counts', async () => {
  // A refused listing leaves the teams alone, so the changes checked below come from the reports
  // themselves.
  const listTeams = vi.spyOn(api, 'listTeams').mockRejectedValue(new ApiError('refused'));
  const store = startAt('smart.ALL_BOARDS', 'plim.1');
  const before = store.getState().team.teams;
  store.dispatch(trigger.sagaOnTeamAddUser('team.2', 'ada', 'editor'));
  store.dispatch(trigger.sagaOnTeamAssignUserRole('team.1', 'ada', 'editor'));
  store.dispatch(trigger.sagaOnTeamRemoveUser('team.1', 'ada'));
  // `toBe` compares references: a report about `ada` must not even put an equal copy of the teams
  // into the state.
  expect(store.getState().team.teams).toBe(before);
  expect(listTeams).not.toHaveBeenCalled();

  store.dispatch(trigger.sagaOnTeamAddUser('team.2', 'me', 'editor'));
  expect(listTeams).toHaveBeenCalledOnce();
  store.dispatch(trigger.sagaOnTeamAssignUserRole('team.1', 'me', 'editor'));
  expect(store.getState().team.teams).toMatchObject([{ role: 'guest' }, { role: 'editor' }]);
  store.dispatch(trigger.sagaOnTeamRemoveUser('team.1', 'me'));
  expect(store.getState().team.teams).toMatchObject([{ teamId: 'plim.1' }]);
});
