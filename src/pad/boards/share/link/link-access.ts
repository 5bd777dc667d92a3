import { type BoardInfo, BoardPermissions, BoardShareTypes, FolderShareTypes } from '#core';

/** Who may open a link. */
export const ShareTypeIds = {
  PRIVATE: 'private',
  TEAM: 'team',
  PUBLIC: 'public',
  DOMAIN: 'domain',
} as const;
export type ShareTypeIds = (typeof ShareTypeIds)[keyof typeof ShareTypeIds];

export type LinkPermission = typeof BoardPermissions.READ | typeof BoardPermissions.WRITE;

/** What a link allows, and to whom. */
export interface LinkSharing {
  access: ShareTypeIds;
  permission: LinkPermission;
}

const { READ, WRITE } = BoardPermissions;
const { PRIVATE, TEAM, PUBLIC, DOMAIN } = ShareTypeIds;

const closed: LinkSharing = { access: PRIVATE, permission: READ };

export function folderSharing(shareType?: FolderShareTypes): LinkSharing {
  if (shareType === FolderShareTypes.TEAM_EDIT) return { access: TEAM, permission: WRITE };
  return shareType === FolderShareTypes.TEAM_VIEW ? { access: TEAM, permission: READ } : closed;
}

type SharedBoard = Pick<BoardInfo, 'shareType' | 'limitShareByDomain' | 'teamId'>;

/** A board is at least as open to the workspace as the folder in which it lies. */
export function boardSharing(board: SharedBoard, folderType?: FolderShareTypes): LinkSharing {
  const access = board.limitShareByDomain && !board.teamId ? DOMAIN : PUBLIC;
  switch (board.shareType) {
    case BoardShareTypes.TEAM_EDIT:
      return { access: TEAM, permission: WRITE };
    case BoardShareTypes.TEAM_VIEW:
      return folderType === FolderShareTypes.TEAM_EDIT
        ? folderSharing(folderType)
        : { access: TEAM, permission: READ };
    case BoardShareTypes.PUBLIC_EDIT:
    case BoardShareTypes.ANON_EDIT:
      return { access, permission: WRITE };
    case BoardShareTypes.PUBLIC_VIEW:
      return { access, permission: READ };
    default:
      return folderSharing(folderType);
  }
}

const boardShareTypes = {
  [PRIVATE]: { read: 'private', write: 'private' },
  [PUBLIC]: { read: 'public_view', write: 'anon_edit' },
  [TEAM]: { read: 'team_view', write: 'team_edit' },
  [DOMAIN]: { read: 'public_view', write: 'public_edit' },
} as const satisfies Record<ShareTypeIds, Record<LinkPermission, BoardShareTypes>>;

/** The change that the service is asked for; without a limit that one stays as it is. */
export function boardChange(
  { access, permission }: LinkSharing,
  before: LinkSharing,
  isLimited: boolean,
) {
  const shareType = boardShareTypes[access][permission];
  const wasDomain = before.access === DOMAIN;
  if (access === DOMAIN) return wasDomain ? { shareType } : { shareType, limit: 'on' as const };
  return isLimited || wasDomain ? { shareType, limit: 'off' as const } : { shareType };
}

export function folderShareType({ access, permission }: LinkSharing): FolderShareTypes {
  if (access !== TEAM) return FolderShareTypes.PRIVATE;
  return permission === WRITE ? FolderShareTypes.TEAM_EDIT : FolderShareTypes.TEAM_VIEW;
}

interface AccessSituation {
  isFolderSharing: boolean;
  isWorkspace: boolean;
  /** The board belongs to no team, so that it can be limited to a domain. */
  board: Pick<BoardInfo, 'isOwner' | 'limitShareByDomain' | 'teamId'>;
  mayLimitByDomain: boolean;
}

/** The choices, in the order of the menu. */
export function accessChoices(situation: AccessSituation): readonly ShareTypeIds[] {
  const { isFolderSharing, isWorkspace, board, mayLimitByDomain } = situation;
  if (isFolderSharing) return [TEAM, PRIVATE];
  if (!board.teamId) {
    if (board.limitShareByDomain && !board.isOwner) return [PRIVATE, DOMAIN];
    if (mayLimitByDomain && board.isOwner) return [PUBLIC, PRIVATE, DOMAIN];
  }
  return isWorkspace ? [PUBLIC, TEAM, PRIVATE] : [PUBLIC, PRIVATE];
}
