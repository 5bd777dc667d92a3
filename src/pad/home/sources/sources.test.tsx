/*
 * Tests how the source, the active team and the default drive depend on each other, with a store
 * that atWork sets up. Two tests change the source and look at the active team, one reads which
 * sources are offered, and the last has the service refuse a default drive and then accept it.
 */
import { act } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { actions, getApi, guestSocketHandler, mockTeam, mockUser, NetStatuses } from '#core';
import { useSources } from '../../boards/sources/use-sources';
import { atWork } from '../../testing/at-work';
import { ProfileRow } from '../side-panel/team-switcher';
import { useDriveManagerModalHelper } from './drive-manager';
import { useTeamOfSource } from './team-of-source';

test('whoever has no team of their own gets one for the boards on the device', async () => {
  // Emptied, so that no guest connection is opened or closed during the test.
  vi.spyOn(guestSocketHandler, 'connect').mockImplementation(() => {});
  vi.spyOn(guestSocketHandler, 'disconnect').mockImplementation(() => {});
  const { store, use } = await atWork(
    actions.team.setTeams([{ ...mockTeam, teamId: 'team.1', isWorkspace: true }]),
    actions.team.setActiveTeamId('team.1'),
    actions.source.setSource('local'),
  );
  const teams = () => store.getState().team.teams.map(({ teamId }) => teamId);
  // Runs the hook's effect. As local isn't the service and there is only a workspace, the offline
  // team is put after it and becomes active.
  use(useTeamOfSource);
  expect([teams(), store.getState().team.activeTeamId]).toEqual([
    ['plim.offline', 'team.1'],
    'plim.offline',
  ]);

  // Watched only from here on, for the way back: the offline team is dropped, and as no personal
  // team is left, the API is given undefined as its id.
  const setState = vi.spyOn(getApi('plim'), 'setState');
  act(() => void store.dispatch(actions.source.setSource('plim')));
  expect([teams(), store.getState().source.source]).toEqual([['team.1'], 'plim']);
  expect(setState).toHaveBeenLastCalledWith({ personalTeamId: undefined });
});

test('whoever goes from a workspace to a drive is in their own space there', async () => {
  vi.spyOn(guestSocketHandler, 'connect').mockImplementation(() => {});
  vi.spyOn(guestSocketHandler, 'disconnect').mockImplementation(() => {});
  const { store, draw } = await atWork(
    actions.auth.setAuthDone({
      accessToken: '',
      sessionKey: '',
      user: { ...mockUser, userType: 'normal' },
    }),
    actions.team.setTeams([
      { ...mockTeam, teamId: 'plim.maya' },
      { ...mockTeam, teamId: 'team.1', isWorkspace: true },
    ]),
    actions.team.setActiveTeamId('team.1'),
  );
  // Draws the whole row and not just the hook, which is mounted only for someone logged in; hence
  // the user in the setup.
  draw(<ProfileRow />);
  expect(store.getState().team.activeTeamId).toBe('team.1');
  act(() => void store.dispatch(actions.source.setSource('google')));
  expect(store.getState().team.activeTeamId).toBe('plim.maya');
});

test('of the drives only the default one is offered, as long as there is a network', async () => {
  const app = { email: 'maya@harbour.example', isDefault: false };
  // Google is connected as well but isn't the default, so it is missing from both lists. Without a
  // network box goes too, while plim and local stay.
  const { store, use } = await atWork(
    actions.auth.setConnectedApps([
      { ...app, name: 'google' },
      { ...app, name: 'box', isDefault: true },
    ]),
    actions.ui.setNetStatus(NetStatuses.Valid),
  );
  const offered = () => use(useSources).map(({ id }) => id);
  expect(offered()).toEqual(['plim', 'local', 'box']);
  store.dispatch(actions.ui.setNetStatus(NetStatuses.Invalid));
  expect(offered()).toEqual(['plim', 'local']);
});

test('a drive that the service doesn’t take for the first one leaves the choice open, and says so', async () => {
  const { use, takeTexts } = await atWork();
  const choosing = vi.spyOn(getApi(), 'updateDefaultNetDrive').mockRejectedValue(new Error('no'));
  const onClose = vi.fn();
  // Takes the handlers from the hook anew for each pick.
  const choose = () => use(() => useDriveManagerModalHelper(onClose)).onSelectPress('google');
  await choose();
  expect(await takeTexts()).toEqual(['Couldn’t change that setting']);
  expect(onClose).not.toHaveBeenCalled();
  // Now the same call succeeds, so there is no toast and the dialog is closed.
  choosing.mockResolvedValue({ status: 200 });
  await choose();
  expect(await takeTexts()).toEqual([]);
  expect(onClose).toHaveBeenCalled();
});
