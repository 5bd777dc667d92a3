/*
 * Checks which entries channelMenu offers for a channel and a set of rights. Each expected menu is
 * one string: ids within a group are parted by spaces, groups by bars, and empty groups are
 * dropped. The tables take smart channels first, then folders, personal and in a workspace, and
 * the last test covers guests.
 */
import { expect, test } from 'vitest';
import type { ChannelInfo } from '#core';
import { type ChannelRights, channelMenu } from './channel-menu';

/**
 * The sorting and view groups as offered prints them. The order of ids counts, since whole strings
 * are compared.
 */
const looks = 'A2Z Z2A LASTVIEW LASTMODIFIED | list grid';

/**
 * The rows spread these rights and change just what they are about.
 */
const nobody: ChannelRights = {
  writable: false,
  isWorkspace: false,
  isPlimSource: true,
  hasBoards: true,
  canWriteFolder: false,
  canDeleteFolder: false,
  canLeaveFolder: false,
};
const member = { ...nobody, writable: true };
const inWorkspace = { ...member, isWorkspace: true };

/**
 * The defaults are spread first, so a row can replace the id and the type. Groups that are all
 * empty print as an empty string.
 */
const offered = (channel: Partial<ChannelInfo>, rights: ChannelRights) =>
  channelMenu({ channelId: 'F', name: 'Plans', type: 'folder', ...channel }, rights)
    .filter((ids) => ids.length > 0)
    .map((ids) => ids.join(' '))
    .join(' | ');

test.each<[string, ChannelRights, string]>([
  ['PRIVATE_BOARDS', nobody, `${looks} | move delete`],
  ['STARRED_BOARDS', member, `${looks} | move delete`],
  ['ALL_BOARDS', nobody, looks],
  ['SHARED_WITH_ME', nobody, `${looks} | remove`],
  ['DELETED_BOARDS', member, 'clearTrash'],
  ['DELETED_BOARDS', { ...member, hasBoards: false }, ''],
  ['DELETED_BOARDS', nobody, ''],
  ['TEMPLATES', member, 'deleteTemplate'],
  ['TEMPLATES', nobody, ''],
  ['RECENT', nobody, 'clearSearchHistory'],
  ['SEARCH', nobody, 'clearSearchHistory'],
])('%s with %o offers %s', (key, rights, menu) => {
  expect(offered({ channelId: `smart.${key}`, type: 'smart_channel' }, rights)).toBe(menu);
});

test.each<[Partial<ChannelInfo>, ChannelRights, string]>([
  [{ isCreator: true }, member, 'shareFolder renameFolder starFolder | move delete | deleteFolder'],
  [
    { isStarred: true },
    member,
    'shareFolder renameFolder unstarFolder | move delete | leaveFolder',
  ],
  [
    { isCreator: true },
    { ...member, isPlimSource: false },
    'renameFolder | move delete | deleteFolder',
  ],
  [{}, inWorkspace, 'shareFolder'],
  [
    {},
    { ...inWorkspace, canWriteFolder: true, canDeleteFolder: true },
    'shareFolder renameFolder | move delete | deleteFolder',
  ],
  [{}, { ...inWorkspace, canLeaveFolder: true }, 'shareFolder | leaveFolder'],
])('a folder %o with %o offers %s', (folder, rights, menu) => {
  expect(offered(folder, rights)).toBe(`${looks} | ${menu}`);
});

test('guests of a workspace only choose how its folders look', () => {
  // canWriteFolder is true here to show that it counts for nothing while writable is false.
  expect(offered({}, { ...nobody, isWorkspace: true, canWriteFolder: true })).toBe(looks);
});
