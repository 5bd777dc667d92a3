export const TeamRole = {
  OWNER: 'owner',
  ADMIN: 'admin',
  EDITOR: 'editor',
  GUEST: 'guest',
} as const;
export type TeamRole = (typeof TeamRole)[keyof typeof TeamRole];

export interface Team {
  readonly id: string;
  name: string;
  readonly members: Map<string, TeamRole>;
}

/** Every user has a personal team; it stands for the user's own space. */
export const personalTeamId = (userId: string) => `plim.${userId}`;
export const isWorkspace = (team: Team) => team.id.startsWith('team.');
