/*
 * Starts the saga that renames a board and words its failure by the type of the board, where a
 * missing type counts as normal.
 */
import { askFor } from '#common/ask-for';
import { actions, type BoardInfo, boardTypes, type Performing } from '#core';
import { orFullDrive } from '../../account/drives/full-drive';
import { T } from '../../i18n';

export function renameBoard(store: Performing, board: BoardInfo, name: string): void {
  askFor(store, actions.channel.sagaRenameBoard(board, name), {
    failed: orFullDrive(
      T('toast-board-rename-fail', { type: board.boardType ?? boardTypes.NORMAL }),
    ),
  });
}
