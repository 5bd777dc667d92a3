import { useEffect, useRef } from 'react';
import { useIsHomeVisible } from '#core';
import { useActiveBoard } from '../../accessors';
import { T } from '../../i18n';
import { showToast } from '../../kit';

/** Tells whoever works on a board that it went to the trash, as nothing can be drawn there. */
export function useTrashNotice(): void {
  const { boardId, isDeleted } = useActiveBoard().activeBoard;
  const isCovered = useIsHomeVisible();
  /** The board that was last seen in use. */
  const usedBoardId = useRef('');
  useEffect(() => {
    if (isDeleted && !isCovered && usedBoardId.current === boardId) {
      showToast(T('toast-open-board-in-trash'));
    }
    usedBoardId.current = isDeleted ? '' : boardId;
  }, [boardId, isDeleted, isCovered]);
}
