import type { User } from '../records/accounts';
import { type Board, Permission, type Share } from '../records/boards';
import type { Folder } from '../records/folders';
import { isShared, listedFolderPermission, visitKey } from '../records/rights';
import { useOf } from '../records/uses';
import type { World } from '../records/world';

/** Gives a user a right of their own; a creator has every right already. */
export function grantBoard(world: World, board: Board, userId: string, permission: Share): void {
  if (board.creatorId === userId || board.grants.get(userId) === permission) return;
  board.grants.set(userId, permission);
  world.changes.emit({ kind: 'boardGranted', board, userId, permission });
}

/** Lists a board among those shared with somebody who opened its link; that gives no right by itself. */
export function joinBoard(world: World, board: Board, userId: string): void {
  if (isShared(board, userId)) return;
  useOf(board, userId).isJoined = true;
  world.changes.emit({ kind: 'boardJoined', board, userId });
}

/** Ends a user's share, and a visit by join code with it. */
export function revokeBoard(world: World, board: Board, userId: string): void {
  const hadVisit = world.visits.delete(visitKey(board, userId));
  const wasShared = isShared(board, userId);
  if (!hadVisit && !wasShared) return;
  board.grants.delete(userId);
  useOf(board, userId).isJoined = false;
  world.changes.emit({ kind: 'boardGranted', board, userId, permission: 'none' });
}

export function grantFolder(world: World, folder: Folder, user: User, permission: Share): void {
  if (folder.creatorId === user.id || folder.members.get(user.id) === permission) return;
  folder.members.set(user.id, permission);
  folder.left.delete(user.id);
  world.changes.emit({ kind: 'folderGranted', folder, userId: user.id, permission });
}

export function revokeFolder(world: World, folder: Folder, userId: string): void {
  if (!folder.members.delete(userId)) return;
  world.changes.emit({ kind: 'folderGranted', folder, userId, permission: 'none' });
}

/** Takes a folder out of the user's own lists; in a workspace it stays open to its members. */
export function leaveFolder(world: World, folder: Folder, userId: string): void {
  const user = world.users.get(userId);
  const isOut = !user || listedFolderPermission(world, folder, user) === Permission.NONE;
  if (folder.creatorId === userId || isOut) return;
  folder.members.delete(userId);
  folder.left.add(userId);
  world.changes.emit({ kind: 'folderGranted', folder, userId, permission: 'none' });
}
