/*
 * Puts boards into the trash, takes them back out and erases boards and folders. A board is in the
 * trash exactly while its `expiresAt` is set. Each change is emitted after the records hold it.
 */
import type { User } from '../records/accounts';
import { type Board, Permission, Share } from '../records/boards';
import type { Folder } from '../records/folders';
import { boardPermission } from '../records/rights';
import type { World } from '../records/world';
import { takeOutOfFolder } from './move-board';
import { grantBoard } from './shares';

const DAYS_IN_TRASH = 30;
const DAY = 86_400_000;

export function trashBoard(world: World, board: Board, user: User): void {
  // A second call must neither put off the expiry nor replace the user who trashed the board.
  if (board.expiresAt !== undefined) return;
  board.expiresAt = Date.now() + DAYS_IN_TRASH * DAY;
  board.trashedBy = user.id;
  world.changes.emit({ kind: 'boardTrashed', board });
}

export function restoreBoard(world: World, board: Board, user: User): void {
  if (board.expiresAt === undefined) return;
  board.expiresAt = undefined;
  board.trashedBy = undefined;
  // Its creator and its folder may be gone: then nobody else would find it.
  if (boardPermission(world, board, user) === Permission.NONE) {
    grantBoard(world, board, user.id, Share.WRITE);
  }
  // Comes after a possible `boardGranted`, so the restoring user already holds the right when
  // listeners hear of this.
  world.changes.emit({ kind: 'boardRestored', board });
}

export function eraseBoard(world: World, board: Board): void {
  world.boards.delete(board.id);
  world.changes.emit({ kind: 'boardErased', board });
}

/** The folder's boards go to the trash, but what others put into it goes back to them. */
export function eraseFolder(world: World, folder: Folder, user: User): void {
  for (const board of world.boards.values()) {
    if (board.folderId !== folder.id) continue;
    // In a workspace's folder no board counts as lent, so all of them go to the trash, whoever
    // made them.
    const isLent = folder.teamId === undefined && board.creatorId !== folder.creatorId;
    takeOutOfFolder(world, board);
    if (!isLent) trashBoard(world, board, user);
  }
  world.folders.delete(folder.id);
  world.changes.emit({ kind: 'folderErased', folder });
}
