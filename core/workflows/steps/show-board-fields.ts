import type { BoardInfo } from '../../model/boards/board-info';
import { type ContestedFields, contestedChanges } from '../../store/contested-fields';
import { asyncStateManager, type Settle } from '../../store/optimistic-updates';

/** What a board held in the fields of a change. */
export const valuesBefore = (
  board: Partial<BoardInfo>,
  change: Partial<BoardInfo>,
): Partial<BoardInfo> =>
  Object.fromEntries(Object.keys(change).map((name) => [name, board[name as keyof BoardInfo]]));

/**
 * Shows changed fields of a board before the service has accepted them. The function given back is
 * told whether it did.
 */
export function showBoardFields(
  board: Pick<BoardInfo, 'boardId'> & ContestedFields,
  fields: ContestedFields,
): Settle {
  const attempts = contestedChanges(board.boardId, fields).map((change) => {
    const [boardId, changed] = change.params;
    return asyncStateManager.attempt({
      ...change,
      before: [boardId, valuesBefore(board, changed)],
    });
  });
  return (answer) => {
    for (const settle of attempts) settle(answer);
  };
}
