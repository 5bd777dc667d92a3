/*
 * Checks which entries the menu of one folder offers, and in what order, as the folder's fields
 * and the store around it change. Each case lays its fields over a mock folder, hands its own
 * actions to the store between the sign-in and the listing of the folder, opens the real menu and
 * compares the texts of its entries with one expected line. No entry is chosen, so what the
 * entries do isn't covered here.
 */
import { cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { type AppAction, actions, type ChannelInfo, mockChannel, mockTeam, mockUser } from '#core';
import { atWork } from '../../testing/at-work';
import { FolderItemDropdown } from './folder-item-dropdown';

const { auth, channel, source, team } = actions;

afterEach(cleanup);

const own = { isCreator: true, shareType: 'private' } as const;
const toRead = { teamId: 'team.1', shareType: 'private', sharePermission: 'read' } as const;
const workspace = { ...mockTeam, teamId: 'team.1', isWorkspace: true, role: 'editor' } as const;
/**
 * A workspace case needs both: the first makes the team known, the second makes it the active one.
 */
const inWorkspace = [team.setTeams([workspace]), team.setActiveTeamId('team.1')];

test.each<[string, Partial<ChannelInfo>, AppAction[], string]>([
  ['of the user', own, [], 'Invite people,Star,Rename,New folder,Delete folder'],
  [
    'with a star',
    { ...own, isStarred: true },
    [],
    'Invite people,Remove star,Rename,New folder,Delete folder',
  ],
  ['that others share', {}, [], 'Invite people,Star,Rename,New folder,Leave folder'],
  [
    'of a workspace',
    { ...own, teamId: 'team.1' },
    inWorkspace,
    'Invite people,Rename,New folder,Delete folder',
  ],
  ['of a workspace, to read', toRead, inWorkspace, 'Invite people,New folder,Leave folder'],
  ['on a drive', own, [source.setSource('google')], 'Rename,New folder,Delete folder'],
])('the menu of a folder %s', async (_what, fields, made, offered) => {
  // The fields come last, so a case can override any default; an empty object leaves the mock
  // folder's own.
  const folder: ChannelInfo = {
    ...mockChannel,
    channelId: 'F',
    name: 'Plans',
    type: 'folder',
    ...fields,
  };
  const { draw } = await atWork(
    auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser }),
    ...made,
    channel.setChannels([folder], 'F'),
  );
  draw(<FolderItemDropdown folder={folder} />);
  fireEvent.click(screen.getByRole('button'));
  const items = await screen.findAllByRole('menuitem');
  // `join` puts commas without spaces between the texts, so an entry that is lacking, extra or out
  // of order changes the string.
  expect(items.map((item) => item.textContent).join()).toBe(offered);
});
