import type { BoardInfo } from '../../model/boards/board-info';
import { actions } from '../../store/actions';
import { asyncStateManager } from '../../store/optimistic-updates';

/** What a board held in the fields of a change. */
export const valuesBefore = (board: BoardInfo, change: Partial<BoardInfo>): Partial<BoardInfo> =>
  Object.fromEntries(Object.keys(change).map((name) => [name, board[name as keyof BoardInfo]]));

/**
 * Shows changed fields of a board before the service has accepted them. The function given back
 * shows the old ones again, for when it refuses.
 */
export function showBoardFields(
  board: BoardInfo,
  fields: Partial<BoardInfo>,
  key = board.boardId,
): () => void {
  const show = (shown: Partial<BoardInfo>) =>
    asyncStateManager.update({
      action: actions.channel.updateBoardFields,
      key,
      params: [board.boardId, shown],
      isRemote: false,
    });
  show(fields);
  return () => show(valuesBefore(board, fields));
}
