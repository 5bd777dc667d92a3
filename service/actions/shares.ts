import type { User } from '../records/accounts';
import { type Board, Permission, Share } from '../records/boards';
import type { Folder } from '../records/folders';
import { isShared, listedFolderPermission, visitKey } from '../records/rights';
import { useOf } from '../records/uses';
import type { World } from '../records/world';
import { takeOutOfFolder } from './move-board';

/** Gives a user a right of their own; a creator has every right already. */
export function grantBoard(world: World, board: Board, userId: string, permission: Share): void {
  if (board.creatorId === userId || board.grants.get(userId) === permission) return;
  board.grants.set(userId, permission);
  world.changes.emit({ kind: 'boardGranted', board, userId, permission });
}

/** Who may edit already goes on doing so, whatever else the others in the same mail may do. */
export function inviteToBoard(world: World, board: Board, userId: string, permission: Share): void {
  if (board.grants.get(userId) !== Share.WRITE) grantBoard(world, board, userId, permission);
}

/** Lists a board among those shared with somebody who opened its link; that gives no right by itself. */
export function joinBoard(world: World, board: Board, userId: string): void {
  if (isShared(board, userId)) return;
  useOf(board, userId).isJoined = true;
  world.changes.emit({ kind: 'boardJoined', board, userId });
}

/** Unlike somebody who left by themselves, they can't come back by a code that they still know. */
export function removeFromBoard(world: World, board: Board, userId: string): void {
  for (const { boardId, removed } of world.joinCodes.values()) {
    if (boardId === board.id) removed.add(userId);
  }
  revokeBoard(world, board, userId);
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

/** Whoever is no longer in a personal folder takes back what they had put into it. */
function giveBackBoards(world: World, folder: Folder, userId: string): void {
  if (folder.teamId !== undefined) return;
  for (const board of world.boards.values()) {
    if (board.folderId === folder.id && board.creatorId === userId) takeOutOfFolder(world, board);
  }
}

export function revokeFolder(world: World, folder: Folder, userId: string): void {
  if (!folder.members.has(userId)) return;
  giveBackBoards(world, folder, userId);
  folder.members.delete(userId);
  world.changes.emit({ kind: 'folderGranted', folder, userId, permission: 'none' });
}

/** Takes a folder out of the user's own lists; in a workspace it stays open to its members. */
export function leaveFolder(world: World, folder: Folder, userId: string): void {
  const user = world.users.get(userId);
  const isOut = !user || listedFolderPermission(world, folder, user) === Permission.NONE;
  if (folder.creatorId === userId || isOut) return;
  giveBackBoards(world, folder, userId);
  folder.members.delete(userId);
  folder.left.add(userId);
  world.changes.emit({ kind: 'folderGranted', folder, userId, permission: 'none' });
}
