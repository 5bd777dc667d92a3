import { getActiveTeamOrMock, makeReader } from '#core';

/** The team whose members a share can be for: the board's own, which need not be the active one. */
export const useSharingTeam = makeReader((state, isFolderSharing: boolean) => {
  const { teamId } = state.channel.activeBoard;
  const ownTeam = state.team.teams.find((team) => team.teamId === teamId);
  return (!isFolderSharing && ownTeam) || getActiveTeamOrMock(state);
});
