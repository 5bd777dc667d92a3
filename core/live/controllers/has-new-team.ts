import type { TeamInfo } from '../../model/people/team-info';

export function hasNewTeam(teams: TeamInfo[], before: TeamInfo[]): boolean {
  // So it is after nearly every action.
  if (teams === before) return false;
  const known = new Set(before.map(({ teamId }) => teamId));
  return teams.some(({ teamId }) => !known.has(teamId));
}
