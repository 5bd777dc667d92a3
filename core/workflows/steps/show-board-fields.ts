import type { BoardInfo } from '../../model/boards/board-info';
import { actions } from '../../store/actions';
import { asyncStateManager } from '../../store/optimistic-updates';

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
  const names = Object.keys(fields) as (keyof BoardInfo)[];
  show(fields);
  return () => show(Object.fromEntries(names.map((name) => [name, board[name]])));
}
