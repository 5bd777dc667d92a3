import { actions, type BoardInfo, makePerformer, type Performing } from '#core';
import { T } from '../../i18n';
import { showToast, truncate } from '../../kit';

/** Gives the board a star, or takes it away. */
export function starBoard({ dispatch }: Performing, board: BoardInfo): void {
  const boardName = truncate(board.boardName || T('default-untitled'));
  const texts = board.isStarred
    ? ({ success: 'toast-unstar', failed: 'toast-unstar-failed' } as const)
    : ({ success: 'toast-star', failed: 'toast-star-failed' } as const);
  dispatch(
    actions.channel.sagaToggleStarOfBoard(board, ({ errMsg }) =>
      showToast(T(texts[errMsg], { boardName })),
    ),
  );
}

export const useOnStarBoardPress = makePerformer(starBoard);
