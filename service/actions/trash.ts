import type { Board } from '../records/boards';
import type { World } from '../records/world';

const DAYS_IN_TRASH = 30;
const DAY = 86_400_000;

export function trashBoard(world: World, board: Board): void {
  if (board.expiresAt !== undefined) return;
  board.expiresAt = Date.now() + DAYS_IN_TRASH * DAY;
  world.changes.emit({ kind: 'boardTrashed', board });
}

export function restoreBoard(world: World, board: Board): void {
  if (board.expiresAt === undefined) return;
  board.expiresAt = undefined;
  world.changes.emit({ kind: 'boardRestored', board });
}

export function eraseBoard(world: World, board: Board): void {
  world.boards.delete(board.id);
  world.changes.emit({ kind: 'boardErased', board });
}
