/*
 * Checks the permission rules on hand-made records, without a service. One list of channels serves
 * both tables: the first asks for the right in a channel alone, the second for the right on a
 * board, where the share type, the folder and a personal grant come together.
 */
import { expect, test } from 'vitest';
import type { BoardInfo } from '../model/boards/board-info';
import type { ChannelInfo } from '../model/channels/channel-info';
import { mockTeam } from '../model/people/team-info';
import type { UserTypes } from '../model/people/user-profile';
import { getActiveBoardPermission, getBoardPermission, getChannelPermission } from './permissions';
import { makeBoard, stateAfter } from './testing';

/**
 * A folder of the workspace "team.1" unless the fields say otherwise; they are spread last, so
 * even an undefined teamId replaces the default.
 */
const folder = (channelId: string, fields: Partial<ChannelInfo>): ChannelInfo => ({
  channelId,
  name: channelId,
  type: 'team_folder',
  teamId: 'team.1',
  ...fields,
});
const channels = [
  folder('open', { shareType: 'team_edit' }),
  folder('view', { shareType: 'team_view' }),
  folder('view-granted', { shareType: 'team_view', sharePermission: 'write' }),
  folder('view-left', { shareType: 'team_view', sharePermission: 'none' }),
  folder('private', { shareType: 'private' }),
  folder('private-granted', { shareType: 'private', sharePermission: 'read' }),
  folder('own', { shareType: 'private', isCreator: true }),
  folder('personal', { type: 'folder', teamId: undefined }),
  folder('channel', { type: 'channel' }),
];

// "view-left" still gives "read", because a folder the team can see never falls below that.
// "smart.RECENT" and "unknown" are both missing from the list, yet only the smart one may be
// written to.
test.each([
  ['open', 'write'],
  ['view', 'read'],
  ['view-granted', 'write'],
  ['view-left', 'read'],
  ['private', 'none'],
  ['private-granted', 'read'],
  ['own', 'write'],
  ['personal', 'write'],
  ['channel', 'write'],
  ['smart.RECENT', 'write'],
  ['unknown', 'none'],
])('the right in the channel "%s" is "%s"', (channelId, permission) => {
  expect(getChannelPermission(channels, channelId)).toBe(permission);
});

// The first row shows that deletion outranks ownership. In the one with "team.2" and the folder
// "view", the share type gives nothing and the folder gives "read", which is the result.
test.each<[Partial<BoardInfo>, UserTypes | undefined, string]>([
  [{ isDeleted: true, isOwner: true }, undefined, 'read'],
  [{ isCreator: true }, undefined, 'write'],
  [{ shareType: 'anon_edit' }, 'guest', 'write'],
  [{ shareType: 'public_edit' }, undefined, 'write'],
  [{ shareType: 'public_edit' }, 'guest', 'read'],
  [{ shareType: 'public_edit', sharedPermission: 'write' }, 'guest', 'write'],
  [{ shareType: 'public_view' }, undefined, 'read'],
  [{ shareType: 'team_edit', teamId: 'team.1' }, undefined, 'write'],
  [{ shareType: 'team_view', teamId: 'team.1' }, undefined, 'read'],
  [{ shareType: 'team_edit', teamId: 'team.2' }, undefined, 'none'],
  [{ shareType: 'team_edit', teamId: 'team.2', folderId: 'view' }, undefined, 'read'],
  [{ folderId: 'unknown' }, undefined, 'none'],
])(
  'the right on a board with %o, for a user of type %s, is "%s"',
  (fields, userType, permission) => {
    // The user belongs to "team.1" only, so boards of "team.2" get nothing from their team share
    // types.
    const teams = [{ ...mockTeam, teamId: 'team.1' }];
    expect(getBoardPermission(makeBoard('b', fields), teams, channels, userType)).toBe(permission);
  },
);

test('nobody may do anything while no board is open', () => {
  expect(getActiveBoardPermission(stateAfter())).toBe('none');
  expect(getBoardPermission(null, [], channels)).toBe('none');
});
