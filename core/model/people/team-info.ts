export const TeamRoles = {
  OWNER: 'owner',
  ADMIN: 'admin',
  EDITOR: 'editor',
  GUEST: 'guest',
} as const;
export type TeamRoles = (typeof TeamRoles)[keyof typeof TeamRoles];

export const TeamTypes = { CHANNEL: 'channel', FOLDER: 'folder', TEAM: 'team' } as const;
export type TeamTypes = (typeof TeamTypes)[keyof typeof TeamTypes];

/** The team of who has none on the service, which knows nothing of it. */
export const OFFLINE_TEAM_ID = 'plim.offline';

export interface TeamInfo {
  teamId: string;
  name: string;
  isWorkspace: boolean;
  iconUrl: string;
  role: TeamRoles;
  isActive?: boolean;
}

/** Stands for a team that is not in the list. */
export const mockTeam: Readonly<TeamInfo> = Object.freeze<TeamInfo>({
  teamId: '',
  name: '',
  iconUrl: '',
  isWorkspace: false,
  role: TeamRoles.GUEST,
});

/** Personal teams have identifiers of another form. */
export function isWorkspaceTeam(teamId?: string): boolean {
  return teamId?.startsWith('team.') === true;
}
