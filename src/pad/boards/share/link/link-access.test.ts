/*
 * Checks by tables how link access is worked out: what a board and its folder allow together,
 * which change a new choice sends, and which choices are offered.
 */
import { expect, test } from 'vitest';
import type { BoardInfo, FolderShareTypes } from '#core';
import {
  accessChoices,
  boardChange,
  boardSharing,
  type LinkSharing,
  type ShareTypeIds,
} from './link-access';

// For a team the wider permission wins, from either side: team_view in a team_edit folder gives
// write, and so does team_edit in a team_view folder. A private board in a team_view folder is
// open to the team for reading. A public board keeps its own permission, whatever the folder says.
test.each<[Partial<BoardInfo>, FolderShareTypes | undefined, ShareTypeIds, 'read' | 'write']>([
  [{ shareType: 'public_edit' }, undefined, 'public', 'write'],
  [{ shareType: 'public_edit', limitShareByDomain: true }, undefined, 'domain', 'write'],
  [{ shareType: 'anon_edit', limitShareByDomain: true, teamId: 't' }, undefined, 'public', 'write'],
  [{ shareType: 'public_view' }, 'team_edit', 'public', 'read'],
  [{ shareType: 'team_view' }, 'team_edit', 'team', 'write'],
  [{ shareType: 'team_edit' }, 'team_view', 'team', 'write'],
  [{ shareType: 'private' }, 'team_view', 'team', 'read'],
  [{ shareType: 'private' }, 'private', 'private', 'read'],
])('a board with %o in a folder for %s is open to %s, who may %s', (board, folder, ...sharing) => {
  const [access, permission] = sharing;
  expect(boardSharing(board, folder)).toEqual({ access, permission });
});

const at = (access: ShareTypeIds, permission: 'read' | 'write'): LinkSharing => ({
  access,
  permission,
});

// The limit is part of the change only when it has to be switched. Going to the domain sends "on"
// unless the board is limited already; leaving it, or closing a limited board, sends "off".
// Writing is anon_edit for the public but public_edit for a domain.
test.each([
  [at('public', 'read'), at('public', 'write'), false, { shareType: 'anon_edit' }],
  [at('private', 'read'), at('domain', 'write'), false, { shareType: 'public_edit', limit: 'on' }],
  [at('domain', 'read'), at('domain', 'write'), true, { shareType: 'public_edit' }],
  [at('domain', 'read'), at('public', 'read'), false, { shareType: 'public_view', limit: 'off' }],
  [at('public', 'read'), at('private', 'read'), true, { shareType: 'private', limit: 'off' }],
])('from %o to %o, limited already: %s', (before, next, isLimited, change) => {
  expect(boardChange(next, before, isLimited)).toEqual(change);
});

// The choices are joined into one text, so their order is checked as well.
test.each<[string, Partial<Parameters<typeof accessChoices>[0]>, string]>([
  ['a personal board', {}, 'public private'],
  ['a workspace', { isWorkspace: true }, 'public team private'],
  ['a folder', { isFolderSharing: true, isWorkspace: true }, 'team private'],
  ['an owner with a domain', { mayLimitByDomain: true }, 'public private domain'],
  [
    'a limited board of others',
    { board: { isOwner: false, limitShareByDomain: true } },
    'private domain',
  ],
])('%s offers these', (_, situation, choices) => {
  // The situation is spread last to replace the usual values. Its board replaces the whole default
  // board, so a row has to give isOwner itself.
  const usual = { isFolderSharing: false, isWorkspace: false, mayLimitByDomain: false };
  expect(accessChoices({ ...usual, board: { isOwner: true }, ...situation }).join(' ')).toBe(
    choices,
  );
});
