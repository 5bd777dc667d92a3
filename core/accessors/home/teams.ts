import { isWorkspaceTeam, type TeamInfo } from '../../model/people/team-info';
import { getPersonalTeam } from '../../store/team-picks';
import { makeReader } from '../make-accessor';
import { activeTeamOf } from '../picks';
import { remembered } from '../remembered';

const workspacesAmong = remembered((teams: TeamInfo[]) =>
  teams.filter(({ teamId }) => isWorkspaceTeam(teamId)),
);

export const useTeams = makeReader(({ team }) => team.teams);
export const useActiveTeamId = makeReader(({ team }) => team.activeTeamId);
export const useActiveTeam = makeReader(activeTeamOf);
export const useIsActiveWorkspace = makeReader((state) => activeTeamOf(state).isWorkspace);
export const usePersonalTeam = makeReader(getPersonalTeam);
export const useWorkspaceTeams = makeReader(({ team }) => workspacesAmong(team.teams));
