/**
 * Lists the values that describe who may reach a board and what they may do there. Each constant
 * shares its name with a type derived from its values, so one import serves both for comparing and
 * for typing, and a new value widens the type by itself.
 */
export const BoardPermissions = {
  EMPTY: 'empty',
  NONE: 'none',
  READ: 'read',
  WRITE: 'write',
} as const;
export type BoardPermissions = (typeof BoardPermissions)[keyof typeof BoardPermissions];

export const BoardShareTypes = {
  PRIVATE: 'private',
  PUBLIC_EDIT: 'public_edit',
  PUBLIC_VIEW: 'public_view',
  ANON_EDIT: 'anon_edit',
  TEAM_EDIT: 'team_edit',
  TEAM_VIEW: 'team_view',
} as const;
export type BoardShareTypes = (typeof BoardShareTypes)[keyof typeof BoardShareTypes];

/**
 * Both strings also occur in BoardPermissions, so these values fit where a board permission is
 * expected, but not the reverse.
 */
export const GeneralPermissions = { WRITE: 'write', READ: 'read' } as const;
export type GeneralPermissions = (typeof GeneralPermissions)[keyof typeof GeneralPermissions];

/** Who may join a board by its code. */
export const TeamBoardCodeScopes = { PUBLIC: 'public', TEAM: 'team' } as const;
export type TeamBoardCodeScopes = (typeof TeamBoardCodeScopes)[keyof typeof TeamBoardCodeScopes];

/** A person to whom a board is shared. */
export interface BoardMember {
  userId: string;
  displayName: string;
  email: string;
  avatarUrl: string;
  isCreator: boolean;
  permission: BoardPermissions;
}
