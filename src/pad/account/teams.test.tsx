/*
 * Checks what follows when a user leaves a workspace: a refusal, the choice of the next active
 * team, and two calls at once. Each test begins with three workspaces, the first of them active.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { holdAnswers } from '#common/testing/held-answers';
import { actions, getApi, guestSocketHandler, mockTeam, type TeamInfo } from '#core';
import { atWork } from '../testing/at-work';
import { useLeaveTeam } from './teams';

beforeEach(() => {
  for (const name of ['disconnect', 'connect', 'reconnect'] as const) {
    vi.spyOn(guestSocketHandler, name).mockImplementation(() => {});
  }
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => void vi.restoreAllMocks());

const team = (teamId: string): TeamInfo => ({ ...mockTeam, teamId, isWorkspace: true });
const inFirstOfThree = () =>
  atWork(
    actions.team.setTeams([team('team.1'), team('team.2'), team('team.3')]),
    actions.team.setActiveTeamId('team.1'),
  );

test('whoever leaves the active team comes to the first of the others', async () => {
  const { store, use, started, takeTexts } = await inFirstOfThree();
  const refused = new Error('refused');
  const leaveTeam = vi.spyOn(getApi(), 'leaveTeam').mockRejectedValue(refused);
  expect(await use(useLeaveTeam)('team.1')).toBe(refused);
  expect(await takeTexts()).toEqual(['Couldn’t leave the workspace']);
  // A refusal is returned, not thrown, and comes before the teams would be refreshed.
  expect(started).toEqual([]);

  leaveTeam.mockResolvedValue({ status: 200 });
  // Leaving `team.3` doesn't touch the active team, as the two ids differ.
  await use(useLeaveTeam)('team.3');
  await takeTexts();
  expect(store.getState().team.activeTeamId).toBe('team.1');
  // The next team is the first in the list with another id, here `team.2`.
  await use(useLeaveTeam)('team.1');
  await takeTexts();
  expect(store.getState().team.activeTeamId).toBe('team.2');
});

test('whoever has gone to another team meanwhile stays there, and leaves but once', async () => {
  const { store, use, takeTexts } = await inFirstOfThree();
  const leaving = holdAnswers(getApi(), 'leaveTeam');
  // Both calls ask under the key `leave team.1`, so the second shares the request of the first.
  const both = [use(useLeaveTeam)('team.1'), use(useLeaveTeam)('team.1')];
  // Switched while the answer is held back, so the team being left is no longer the active one.
  store.dispatch(actions.team.setActiveTeamId('team.3'));
  await leaving.answer({ status: 200 });
  await Promise.all(both);
  expect(await takeTexts()).toEqual([]);
  expect(leaving.asked).toHaveLength(1);
  expect(store.getState().team.activeTeamId).toBe('team.3');
});
