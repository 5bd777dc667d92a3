import { isWorkspaceTeam, mockTeam, type TeamInfo } from '../../model/people/team-info';
import type { TeamState } from '../slices/team';

interface WithTeams {
  team: Pick<TeamState, 'teams' | 'activeTeamId'>;
}

/** A user can have a personal team from each way to sign in; the later of these counts for more. */
const personalTeamKinds = ['plim', 'slack', 'saml'];

const rank = ({ teamId }: TeamInfo) => personalTeamKinds.indexOf(teamId.split('.', 1)[0] ?? '');

/** Among teams of the same kind the last one counts. */
export function getPersonalTeamFromTeams(teams: readonly TeamInfo[]): TeamInfo | undefined {
  return teams
    .filter((team) => rank(team) >= 0)
    .reduce<TeamInfo | undefined>(
      (choice, team) => (choice && rank(choice) > rank(team) ? choice : team),
      undefined,
    );
}

export function getPersonalTeam(state: WithTeams): TeamInfo | undefined {
  return getPersonalTeamFromTeams(state.team.teams);
}

export function getWorkspaceTeams(state: WithTeams): TeamInfo[] {
  return state.team.teams.filter(({ teamId }) => isWorkspaceTeam(teamId));
}

/** The first team stands in while the active one is not listed. */
export function getActiveTeam({ team }: WithTeams): TeamInfo | undefined {
  return team.teams.find(({ teamId }) => teamId === team.activeTeamId) ?? team.teams[0];
}

export function getActiveTeamOrMock({ team }: WithTeams): TeamInfo {
  return team.teams.find(({ teamId }) => teamId === team.activeTeamId) ?? mockTeam;
}

/** Nothing while the user is in the personal space. */
export function getActiveWorkspaceId(state: WithTeams): string | undefined {
  const { isWorkspace, teamId } = getActiveTeamOrMock(state);
  return isWorkspace ? teamId : undefined;
}
