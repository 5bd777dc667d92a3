/*
 * Checks the permission accessors against stores filled by real actions. Small builders make the
 * folders, teams and signed-in user, each case dispatches them while opening the store, and the
 * hooks are then drawn together and compared as one array or object. The tables put neighbouring
 * rules side by side, so that a change to one of them shows up as a single differing value.
 */
import { expect, test } from 'vitest';
import type { BoardInfo } from '../../model/boards/board-info';
import type { ChannelInfo } from '../../model/channels/channel-info';
import { mockTeam, type TeamInfo } from '../../model/people/team-info';
import { mockUser, type UserTypes } from '../../model/people/user-profile';
import { type AppAction, actions } from '../../store/actions';
import { makeBoard } from '../../store/testing';
import { openStore } from '../testing';
import * as activeChannel from './active-channel';
import * as boards from './boards';
import * as folders from './folders';

const { auth, channel, quill, team, ui } = actions;

/**
 * The fields come last and so can replace any default, the name and type included.
 */
const folder = (channelId: string, fields: Partial<ChannelInfo> = {}): ChannelInfo => ({
  channelId,
  name: channelId,
  type: 'folder',
  ...fields,
});
const workspace = (role: TeamInfo['role']) => ({
  ...mockTeam,
  teamId: 'team.w',
  isWorkspace: true,
  role,
});
const personal: TeamInfo = { ...mockTeam, teamId: 'plim.me' };
/**
 * The user id "me" matches the creator of the folders below, which makes them own folders in the
 * sorted list.
 */
const signIn = (userType: UserTypes = 'normal') =>
  auth.setAuthDone({
    accessToken: '',
    sessionKey: '',
    user: { ...mockUser, userId: 'me', userType },
  });

// The trash can be written to but not moved from, because moving accepts only own folders and the
// private boards. Having no channel counts as writable but never as movable. For the guest of a
// workspace the role settles it: roleAllows gives false, and the fallback to isCreator is used
// only for undefined.
test.each<
  [
    what: string,
    active: ChannelInfo | undefined,
    role: TeamInfo['role'],
    [writable: boolean, movable: boolean, strictlyWritable: boolean],
  ]
>([
  ['no channel', undefined, 'editor', [true, false, false]],
  ['the private boards', folder('smart.PRIVATE_BOARDS'), 'editor', [true, true, true]],
  ['the trash', folder('smart.DELETED_BOARDS'), 'editor', [true, false, true]],
  ['all boards', folder('smart.ALL_BOARDS'), 'editor', [false, false, false]],
  ['an own folder', folder('F', { isCreator: true }), 'editor', [true, true, true]],
  ["somebody's folder", folder('F'), 'editor', [false, false, false]],
  ['a workspace folder', folder('F', { teamId: 'team.w' }), 'editor', [true, true, true]],
  [
    'an own folder of a workspace that made the user a guest',
    folder('F', { teamId: 'team.w', isCreator: true }),
    'guest',
    [false, false, false],
  ],
  [
    'an own folder of a personal team with a guest role',
    folder('F', { teamId: 'plim.me', isCreator: true }),
    'editor',
    [true, true, false],
  ],
])('writing in %s', (_what, active, role, expected) => {
  // The selected board b is not owned by the user, so whether it is movable depends on the active
  // channel alone.
  const { draw } = openStore(
    team.setTeams([personal, workspace(role)]),
    ...(active ? [channel.setChannels([active], active.channelId)] : []),
    channel.setBoards([makeBoard('b')]),
    channel.setSelectedBoardIds(['b']),
  );
  // The personal team with a guest role tells these hooks apart: the first two skip teams that are
  // no workspaces and fall back to isCreator, giving true, while useChannelWritable counts the
  // role and gives false.
  const { result } = draw(() => [
    activeChannel.useIsActiveChannelWritable(),
    activeChannel.useIsSelectedBoardsMovable(),
    activeChannel.useChannelWritable(),
  ]);
  expect(result.current).toEqual(expected);
});

test('a selection may be deleted and moved by its owner, but not while it is empty', () => {
  // Folder F has no team and is not the user's own, so the channel allows nothing and only the
  // ownership of the boards can give true.
  const { store, draw } = openStore(
    channel.setChannels([folder('F')], 'F'),
    channel.setBoards([makeBoard('mine', { isOwner: true }), makeBoard('other')]),
  );
  // The hooks are drawn anew after each selection, so every result belongs to the ids just
  // dispatched.
  const after = (...boardIds: string[]) => {
    store.dispatch(channel.setSelectedBoardIds(boardIds));
    return draw(() => [
      activeChannel.useIsSelectedBoardsDeletable(),
      activeChannel.useIsSelectedBoardsMovable(),
    ]).result.current;
  };
  // An empty selection needs the check of the length, since every would hold for no boards.
  expect(after()).toEqual([false, false]);
  expect(after('mine')).toEqual([true, true]);
  // One board of somebody else is enough to refuse the whole selection.
  expect(after('mine', 'other')).toEqual([false, false]);
});

/**
 * Three kinds of sharing within the workspace, two folders outside it, and a private one that the
 * user made. The last differs from "closed" only by its maker, which is why it is listed where
 * "closed" is not.
 */
const workspaceFolders = [
  folder('writable', { teamId: 'team.w', shareType: 'team_edit' }),
  folder('readable', { teamId: 'team.w', shareType: 'team_view', visible: true }),
  folder('closed', { teamId: 'team.w', shareType: 'private' }),
  folder('own', { isCreator: true, creator: 'me' }),
  folder('shared', { teamId: '' }),
  folder('made', { teamId: 'team.w', shareType: 'private', isCreator: true, creator: 'me' }),
];

// The two answers are independent. In plim.me a board with a write share cannot be moved, yet it
// can leave the user's own folder; in team.w a board with a write share but no folder can be moved
// and has nothing to leave. The offline board in "readable" may go out although it is not movable.
test.each<
  [activeTeamId: string, board: Partial<BoardInfo>, [isMovable: boolean, canMoveOut: boolean]]
>([
  ['plim.me', { isOwner: true, folderId: 'shared' }, [true, true]],
  ['plim.me', { sharedPermission: 'write', folderId: 'own' }, [false, true]],
  ['plim.me', { folderId: 'shared' }, [false, false]],
  ['team.w', { teamId: 'team.other', isOwner: true }, [false, false]],
  ['team.w', { teamId: 'team.w', isOwner: true, folderId: 'readable' }, [true, true]],
  ['team.w', { teamId: 'team.w', sharedPermission: 'write' }, [true, false]],
  ['team.w', { teamId: 'team.w', folderId: 'writable' }, [true, true]],
  ['team.w', { teamId: 'team.w', folderId: 'readable' }, [false, false]],
  ['team.w', { boardId: 'OFFLINE-1', teamId: 'team.w', folderId: 'readable' }, [false, true]],
])('in %s, moving the board %o', (activeTeamId, fields, expected) => {
  const { draw } = openStore(
    signIn(),
    team.setTeams([personal, workspace('editor')]),
    team.setActiveTeamId(activeTeamId),
    channel.setChannels(workspaceFolders, ''),
  );
  // The fields replace the defaults, so a row names only what matters to its rule, and even the id
  // b gives way to OFFLINE-1.
  const board = makeBoard('b', fields);
  const { result } = draw(() => [
    boards.useIsBoardMovable(board),
    boards.useBoardMoveOutAble(board),
  ]);
  expect(result.current).toEqual(expected);
});

test('folders belong to the active team, but own ones of no workspace are always listed', () => {
  const { store, draw } = openStore(
    signIn(),
    team.setTeams([personal, workspace('editor')]),
    channel.setChannels(workspaceFolders, ''),
    channel.setFolderSort('Z2A'),
  );
  // The same store is switched from team to team, so the second result also shows that the kept
  // lists are made again for the new team.
  const inTeam = (teamId: string) => {
    store.dispatch(team.setActiveTeamId(teamId));
    return draw(() => ({
      sorted: folders.useSortedFolderIds().join(),
      open: folders
        .useActiveTeamFolders()
        .map(({ channelId }) => channelId)
        .join(),
      deletable: folders.useFolderDeletable('own'),
      leavable: ['own', 'shared', 'writable'].map(folders.useFolderLeavable),
    })).result.current;
  };
  // Sorting from Z to A puts "shared" before "own", while the unsorted hook keeps the order in
  // which the folders were set. "writable" cannot be left here because it is not among the folders
  // of this team.
  expect(inTeam('plim.me')).toEqual({
    sorted: 'shared,own',
    open: 'own,shared',
    deletable: true,
    leavable: [false, true, false],
  });
  // "own" is still in the sorted list but no longer among the folders of the active team, so it is
  // not deletable now. "writable" is found this time, but it has no sharePermission and therefore
  // still cannot be left.
  expect(inTeam('team.w')).toEqual({
    sorted: 'writable,readable,own,made',
    open: 'writable,readable,made',
    deletable: false,
    leavable: [false, false, false],
  });
});

// The first row adds no action and shows that the starting state allows saving; each later row
// breaks one condition.
test.each<[what: string, AppAction | undefined, boolean]>([
  ['a drawing made on a device', undefined, true],
  ['the drawing of a normal user', signIn(), false],
  ['an empty board', quill.setPageEmpty(true), false],
  ['a board behind the home screen', ui.setHomeVisible(true), false],
  ['an offline board', channel.setActiveBoard(makeBoard('OFFLINE-1', { isCreator: true })), false],
])('%s can be saved to an account: %s', (_what, action, expected) => {
  // The action of the row is dispatched last, so that it overrides what the set-up before it has
  // put in place.
  const { draw } = openStore(
    signIn('device'),
    ui.setHomeVisible(false),
    channel.setActiveBoard(makeBoard('b', { isCreator: true })),
    ...(action ? [action] : []),
  );
  expect(draw(boards.useCanSaveToAccount).result.current).toBe(expected);
});
