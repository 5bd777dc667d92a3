import { actions, type BoardInfo, boardTypes, type Performing } from '#core';
import { T } from '../../i18n';
import { showToast } from '../../kit';

export function renameBoard({ dispatch }: Performing, board: BoardInfo, name: string): void {
  dispatch(
    actions.channel.sagaRenameBoard(board, name, ({ errMsg }) => {
      if (errMsg === 'success') return;
      showToast(T('toast-board-rename-fail', { type: board.boardType ?? boardTypes.NORMAL }));
    }),
  );
}
