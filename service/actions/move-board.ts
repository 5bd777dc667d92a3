import { type Board, BoardShareType } from '../records/boards';
import type { World } from '../records/world';

/** Takes a board to another place; the right to do so was checked before. */
export function moveBoard(
  world: World,
  board: Board,
  { teamId, folderId }: Pick<Board, 'teamId' | 'folderId'>,
): void {
  if (board.teamId === teamId && board.folderId === folderId) return;
  const before = { ...board };
  board.teamId = teamId;
  board.folderId = folderId;
  // Outside its workspace nobody is a member, and the board would look shared but not be.
  const wasTeamShare =
    board.shareType === BoardShareType.TEAM_EDIT || board.shareType === BoardShareType.TEAM_VIEW;
  if (wasTeamShare && before.teamId !== teamId) board.shareType = BoardShareType.PRIVATE;
  world.changes.emit({ kind: 'boardMoved', board, before });
}

export const takeOutOfFolder = (world: World, board: Board) =>
  moveBoard(world, board, { teamId: board.teamId, folderId: undefined });
