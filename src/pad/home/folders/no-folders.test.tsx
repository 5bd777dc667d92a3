/*
 * Checks what stands in place of the folders when a team shows none: the notice for a team that
 * really has none, and the one for a list that couldn't be loaded. `openFolders` signs in, enters
 * a workspace without folders in a given role and draws the real page. Whether the list is known
 * is steered through `outdatedLists`, by a source and a text that names the team.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { createRef } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, getApi, mockChannel, mockTeam, mockUser, NetStatuses } from '#core';
import { outdatedLists } from '../../data/data-center';
import { atWork } from '../../testing/at-work';
import { FolderListPage } from '.';

const { auth, channel, team, ui } = actions;

afterEach(cleanup);

/**
 * Takes the last heading, as the page's header may hold others before the notice.
 */
const heading = () => screen.getAllByRole('heading').at(-1)?.textContent;
const button = (name: string) => screen.queryByRole('button', { name });

async function openFolders(role: 'owner' | 'guest') {
  const workspace = { ...mockTeam, teamId: 'team.1', isWorkspace: true, role };
  const tablet = await atWork(
    auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser }),
    ui.setNetStatus(NetStatuses.Valid),
    team.setTeams([workspace]),
    team.setActiveTeamId('team.1'),
    channel.setChannels([], ''),
  );
  tablet.draw(<FolderListPage place={createRef()} />);
  return tablet;
}

test('who has no folders is told so, and offered one where that is allowed', async () => {
  const { store } = await openFolders('owner');
  expect(heading()).toBe('No folders yet');
  fireEvent.click(button('New folder') as HTMLElement);
  // Gives promises started by the click a turn to settle before the store is read.
  await act(async () => {});
  expect(store.getState().ui.nameFolderInfo.visible).toBe(true);
  // The first page has to go, or its button would still be found when the guest is expected to
  // have none.
  cleanup();

  await openFolders('guest');
  expect(heading()).toBe('No folders yet');
  expect(button('New folder')).toBeNull();
});

test('folders that could not be listed are not called none, and are listed again', async () => {
  // Noted before the page is drawn, so that its first render already takes the folders for
  // unknown.
  outdatedLists.note('plim', 'folders of team.1', true);
  const { store } = await openFolders('guest');
  expect(heading()).toBe('Couldn’t load your folders');
  // The note is about 'plim', so under another source the same empty list counts as truly empty.
  act(() => void store.dispatch(actions.source.setSource('local')));
  expect(heading()).toBe('No folders yet');
  act(() => void store.dispatch(actions.source.setSource('plim')));

  const folder = { ...mockChannel, channelId: 'F', name: 'Plans', type: 'folder' } as const;
  vi.spyOn(getApi(), 'listFolders').mockImplementation(async () => {
    // The mocked call withdraws the note as it answers, so the failure doesn't outlast the
    // successful retry.
    outdatedLists.note('plim', 'folders of team.1', false);
    return { folders: [{ ...folder, teamId: 'team.1', isCreator: true }] };
  });
  fireEvent.click(button('Try again') as HTMLElement);
  await screen.findByRole('button', { name: 'Plans' });
});
