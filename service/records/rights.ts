import type { User } from './accounts';
import { type Board, BoardShareType, Permission } from './boards';
import { type Folder, FolderShareType } from './folders';
import { TeamRole } from './teams';
import type { World } from './world';

const isMember = (world: World, teamId: string | undefined, userId: string) =>
  teamId !== undefined && (world.teams.get(teamId)?.members.has(userId) ?? false);

const domain = (email: string) => email.slice(email.indexOf('@') + 1);

/** What the user may do with a board, by the rule that the client also applies. */
export function boardPermission(world: World, board: Board, user: User): Permission {
  const best = permissionInUse(world, board, user);
  if (board.expiresAt === undefined) return best;
  // In the trash it can still be looked at by those who could reach it, or can restore it.
  return best !== Permission.NONE || isInTrashOf(world, board, user)
    ? Permission.READ
    : Permission.NONE;
}

/** The same as if the board were not in the trash. */
export function permissionInUse(world: World, board: Board, user: User): Permission {
  if (board.creatorId === user.id) return Permission.WRITE;
  return strongest([
    byShareType(world, board, user),
    byFolder(world, board, user),
    sharedPermission(world, board, user),
  ]);
}

function strongest(permissions: readonly Permission[]): Permission {
  if (permissions.includes(Permission.WRITE)) return Permission.WRITE;
  return permissions.includes(Permission.READ) ? Permission.READ : Permission.NONE;
}

/** The permission that the user has by an explicit share, or for a while by a join code. */
export const sharedPermission = (world: World, board: Board, user: User): Permission =>
  board.grants.get(user.id) ??
  (world.visits.get(visitKey(board, user.id)) ? Permission.READ : Permission.NONE);

/** Whether the board stands among those shared with the user: by name, or since they opened its link. */
export const isShared = (board: Board, userId: string): boolean =>
  board.grants.has(userId) || (board.uses.get(userId)?.isJoined ?? false);

export const visitKey = (board: Board, userId: string) => `${board.id} ${userId}`;

function byShareType(world: World, board: Board, user: User): Permission {
  switch (board.shareType) {
    case BoardShareType.ANON_EDIT:
      return Permission.WRITE;
    case BoardShareType.PUBLIC_EDIT:
      return isInDomain(world, board, user) ? Permission.WRITE : Permission.NONE;
    case BoardShareType.PUBLIC_VIEW:
      return isInDomain(world, board, user) ? Permission.READ : Permission.NONE;
    case BoardShareType.TEAM_EDIT:
      return isMember(world, board.teamId, user.id) ? Permission.WRITE : Permission.NONE;
    case BoardShareType.TEAM_VIEW:
      return isMember(world, board.teamId, user.id) ? Permission.READ : Permission.NONE;
    case BoardShareType.PRIVATE:
      return Permission.NONE;
  }
}

function isInDomain(world: World, board: Board, user: User): boolean {
  if (!board.limitShareByDomain) return true;
  const creator = world.users.get(board.creatorId);
  return creator !== undefined && domain(creator.email) === domain(user.email);
}

function byFolder(world: World, board: Board, user: User): Permission {
  const folder = board.folderId && world.folders.get(board.folderId);
  return folder ? folderPermission(world, folder, user) : Permission.NONE;
}

export function folderPermission(world: World, folder: Folder, user: User): Permission {
  // The folders of a workspace are for its members alone, whoever made them.
  if (folder.teamId !== undefined && !isMember(world, folder.teamId, user.id)) {
    return Permission.NONE;
  }
  const own = folder.members.get(user.id);
  if (folder.creatorId === user.id) return Permission.WRITE;
  if (folder.teamId === undefined) return own ? Permission.WRITE : Permission.NONE;
  switch (folder.shareType) {
    case FolderShareType.TEAM_EDIT:
      return Permission.WRITE;
    case FolderShareType.TEAM_VIEW:
      return own ?? Permission.READ;
    case FolderShareType.PRIVATE:
      return own ?? Permission.NONE;
  }
}

/** Nothing for those who left the folder, so that their lists go without it. */
export const listedFolderPermission = (world: World, folder: Folder, user: User): Permission =>
  folder.left.has(user.id) ? Permission.NONE : folderPermission(world, folder, user);

/** Who may restore a board, and file it elsewhere in its workspace. */
export function mayManage(world: World, board: Board, user: User): boolean {
  if (board.creatorId === user.id) return true;
  return mayEditTeam(world, board.teamId, user) && reaches(world, board, user);
}

/** Into another folder of the same place: guests of a workspace may do so where they may edit. */
export function mayFile(world: World, board: Board, user: User): boolean {
  if (boardPermission(world, board, user) !== Permission.WRITE) return false;
  const isInvited =
    isMember(world, board.teamId, user.id) &&
    strongest([byFolder(world, board, user), sharedPermission(world, board, user)]) ===
      Permission.WRITE;
  return isInvited || mayManage(world, board, user);
}

/** Whoever may edit a folder of a workspace takes boards out of it; from a personal one, its creator. */
export function mayTakeOut(world: World, board: Board, user: User): boolean {
  if (board.creatorId === user.id) return true;
  const folder = board.folderId && world.folders.get(board.folderId);
  if (!folder) return false;
  return folder.teamId === undefined
    ? folder.creatorId === user.id
    : folderPermission(world, folder, user) === Permission.WRITE;
}

/** A deletion may be repeated, so it counts what the user may do while the board is in use. */
export const mayTrash = (world: World, board: Board, user: User): boolean =>
  mayManage(world, board, user) && permissionInUse(world, board, user) === Permission.WRITE;

export const mayErase = (world: World, board: Board, user: User): boolean =>
  board.creatorId === user.id || isInTrashOf(world, board, user);

/**
 * A deleted board waits in the trash of its creator or, when they have left the workspace or are only a
 * guest there, who has no trash, of whoever has deleted it.
 */
export function isInTrashOf(world: World, board: Board, user: User): boolean {
  if (board.expiresAt === undefined) return false;
  if (board.creatorId === user.id) return true;
  const isLeftBehind =
    board.teamId !== undefined && !mayEditTeam(world, board.teamId, { id: board.creatorId });
  return isLeftBehind && board.trashedBy === user.id && isMember(world, board.teamId, user.id);
}

const reaches = (world: World, board: Board, user: User) =>
  boardPermission(world, board, user) !== Permission.NONE;

/** Whether the user may make boards and folders in a workspace. */
export function mayEditTeam(
  world: World,
  teamId: string | undefined,
  user: Pick<User, 'id'>,
): boolean {
  const team = teamId === undefined ? undefined : world.teams.get(teamId);
  const role = team?.members.get(user.id);
  return role !== undefined && role !== TeamRole.GUEST;
}
