import { afterEach, expect, test, vi } from 'vitest';
import { actions, getApi, guestSocketHandler, mockTeam, type TeamInfo } from '#core';
import { atWork } from '../testing/at-work';
import { useLeaveTeam } from './teams';

afterEach(() => void vi.restoreAllMocks());

const team = (teamId: string): TeamInfo => ({ ...mockTeam, teamId, isWorkspace: true });

test('whoever leaves the active team comes to the first of the others', async () => {
  for (const name of ['disconnect', 'connect', 'reconnect'] as const) {
    vi.spyOn(guestSocketHandler, name).mockImplementation(() => {});
  }
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { store, use, started, takeTexts } = await atWork(
    actions.team.setTeams([team('team.1'), team('team.2'), team('team.3')]),
    actions.team.setActiveTeamId('team.1'),
  );
  const refused = new Error('refused');
  const leaveTeam = vi.spyOn(getApi(), 'leaveTeam').mockRejectedValue(refused);
  expect(await use(useLeaveTeam)('team.1')).toBe(refused);
  expect(await takeTexts()).toEqual(['Couldn’t leave the team']);
  expect(started).toEqual([]);

  leaveTeam.mockResolvedValue({ status: 200 });
  await use(useLeaveTeam)('team.3');
  await takeTexts();
  expect(store.getState().team.activeTeamId).toBe('team.1');
  await use(useLeaveTeam)('team.1');
  await takeTexts();
  expect(store.getState().team.activeTeamId).toBe('team.2');
});
