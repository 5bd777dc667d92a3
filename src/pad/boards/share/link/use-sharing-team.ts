import { getActiveTeamOrMock, isWorkspaceTeam, makeReader, mockTeam } from '#core';
import { T } from '../../../i18n';

/** The team whose members a share can be for: the board's own, which need not be the active one. */
export const useSharingTeam = makeReader((state, isFolderSharing: boolean) => {
  const { teamId } = state.channel.activeBoard;
  if (isFolderSharing || !isWorkspaceTeam(teamId)) return getActiveTeamOrMock(state);
  const own = state.team.teams.find((team) => team.teamId === teamId);
  // Who is invited from outside isn't told the name.
  const name = T('share-modal-limit-by-team-default');
  return own ?? { ...mockTeam, isWorkspace: true, name };
});
