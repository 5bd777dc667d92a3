/*
 * Turns a team record into the team of the model. The id alone decides whether it is a workspace,
 * and with that which default picture it may get.
 */
import { Constants } from '../../model/constants';
import { isWorkspaceTeam, type TeamInfo, TeamRoles } from '../../model/people/team-info';

export interface TeamData {
  team_id: string;
  display_name: string;
  icon_url?: string;
  role?: TeamRoles;
}

export function mapTeam(team: TeamData): TeamInfo {
  const isWorkspace = isWorkspaceTeam(team.team_id);
  const defaultIcon = isWorkspace
    ? Constants.WORKSPACE_TEAM_DEFAULT_AVATAR
    : Constants.PERSONAL_TEAM_DEFAULT_AVATAR;
  // With `||` an empty `icon_url` gets the default picture too, not just an absent one.
  return {
    teamId: team.team_id,
    name: team.display_name,
    isWorkspace,
    iconUrl: team.icon_url || defaultIcon,
    role: team.role || TeamRoles.ADMIN,
  };
}
