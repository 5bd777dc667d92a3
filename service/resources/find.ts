import { badRequest, forbidden, notFound } from '../http/refusal';
import type { SignedInCall } from '../http/router';
import { type Board, Permission } from '../records/boards';
import type { Folder } from '../records/folders';
import type { Page } from '../records/pages';
import {
  boardPermission,
  folderPermission,
  mayEditTeam,
  mayErase,
  mayFile,
  mayManage,
  mayTakeOut,
  mayTrash,
  permissionInUse,
} from '../records/rights';
import { isWorkspace, type Team } from '../records/teams';

type Caller = Pick<SignedInCall, 'world' | 'user'>;

/**
 * Comments and stickers are open to everybody who sees a board that is in use. Only its creator takes a
 * board elsewhere: into a workspace or out of one. Everybody may leave, also those who have left on
 * another device. What was put on a board without a network is brought also while that is in the trash.
 */
type Need =
  | 'leave'
  | 'read'
  | 'annotate'
  | 'bring'
  | 'write'
  | 'file'
  | 'take out'
  | 'take elsewhere'
  | 'trash'
  | 'restore'
  | 'erase';

/**
 * Finds a board by its own identifier, whatever team the request names, and tests the user's
 * right to it.
 */
export function findBoard({ world, user }: Caller, boardId: string, need: Need): Board {
  const board = world.boards.get(boardId);
  if (!board) throw notFound('The board');
  const permission = boardPermission(world, board, user);
  const allowed = {
    leave: true,
    read: permission !== Permission.NONE,
    annotate: permission !== Permission.NONE && board.expiresAt === undefined,
    bring: permissionInUse(world, board, user) === Permission.WRITE,
    write: permission === Permission.WRITE,
    file: mayFile(world, board, user),
    'take out': mayTakeOut(world, board, user),
    'take elsewhere': permission === Permission.WRITE && board.creatorId === user.id,
    trash: mayTrash(world, board, user),
    restore: mayManage(world, board, user),
    erase: mayErase(world, board, user),
  };
  if (!allowed[need]) throw forbidden('no permission for this board');
  return board;
}

/** All of them or none: the first one that is missing refuses the request. */
export function findBoards(caller: Caller, boardIds: readonly string[], need: Need): Board[] {
  if (boardIds.length === 0) throw badRequest('no board is named');
  return [...new Set(boardIds)].map((boardId) => findBoard(caller, boardId, need));
}

/** Boards that the user may bring to this workspace or, when none is named, to the personal space. */
export const findMovable = (caller: Caller, boardIds: readonly string[], teamId?: string) =>
  findBoards(caller, boardIds, 'read').map(({ id, teamId: current }) =>
    findBoard(caller, id, current === teamId ? 'file' : 'take elsewhere'),
  );

export function findPage({ pages }: Pick<Board, 'pages'>, pageId: string): Page {
  const page = pages.find((each) => each.id === pageId);
  if (!page) throw notFound('The page');
  return page;
}

export function findFolder(
  { world, user }: Caller,
  folderId: string,
  need: 'leave' | 'read' | 'write',
): Folder {
  const folder = world.folders.get(folderId);
  if (!folder) throw notFound('The folder');
  const permission = folderPermission(world, folder, user);
  if (need !== 'leave' && permission !== Permission.WRITE && permission !== need) {
    throw forbidden('no permission for this folder');
  }
  return folder;
}

/** A workspace that the user belongs to, or wants to leave. */
export function findWorkspace(
  { world, user }: Caller,
  teamId: string,
  need: 'leave' | 'read' = 'read',
): Team {
  const team = world.teams.get(teamId);
  if (!team || !isWorkspace(team)) throw notFound('The workspace');
  if (need !== 'leave' && !team.members.has(user.id))
    throw forbidden('not a member of this workspace');
  return team;
}

/** A workspace in which the user may make boards and folders. */
export function findEditableWorkspace(caller: Caller, teamId: string): Team {
  const team = findWorkspace(caller, teamId);
  if (!mayEditTeam(caller.world, team.id, caller.user)) {
    throw forbidden('guests may not change this workspace');
  }
  return team;
}
