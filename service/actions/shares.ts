import type { User } from '../records/accounts';
import type { Board, Share } from '../records/boards';
import type { Folder } from '../records/folders';
import { visitKey } from '../records/rights';
import type { World } from '../records/world';

/** Gives a user a right of their own; a creator has every right already. */
export function grantBoard(world: World, board: Board, userId: string, permission: Share): void {
  if (board.creatorId === userId || board.grants.get(userId) === permission) return;
  board.grants.set(userId, permission);
  world.changes.emit({ kind: 'boardGranted', board, userId, permission });
}

/** Ends a user's share, and a visit by join code with it. */
export function revokeBoard(world: World, board: Board, userId: string): void {
  const hadVisit = world.visits.delete(visitKey(board, userId));
  const hadGrant = board.grants.delete(userId);
  if (!hadVisit && !hadGrant) return;
  world.changes.emit({ kind: 'boardGranted', board, userId, permission: 'none' });
}

export function grantFolder(world: World, folder: Folder, user: User, permission: Share): void {
  if (folder.creatorId === user.id || folder.members.get(user.id) === permission) return;
  folder.members.set(user.id, permission);
  world.changes.emit({ kind: 'folderGranted', folder, userId: user.id, permission });
}

export function revokeFolder(world: World, folder: Folder, userId: string): void {
  if (!folder.members.delete(userId)) return;
  world.changes.emit({ kind: 'folderGranted', folder, userId, permission: 'none' });
}
