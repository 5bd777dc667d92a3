import { useEffect, useEffectEvent } from 'react';
import { BoardPermissions, isLocalSource, useIsHomeVisible } from '#core';
import { useActiveBoard } from '../../accessors';
import { T } from '../../i18n';
import { LostBoardNotice, useNotice } from './lost-board-notice';

/** The user may no longer see the open board, or never was allowed to. */
export function BoardNoAccessModal() {
  const isHomeVisible = useIsHomeVisible();
  const { activeBoard, permission } = useActiveBoard();
  const notice = useNotice();

  const { boardId, isOwner, source } = activeBoard;
  const isLost =
    !isHomeVisible &&
    boardId !== '' &&
    !isOwner &&
    !isLocalSource(source) &&
    permission === BoardPermissions.NONE;
  const show = useEffectEvent(notice.show);
  // biome-ignore lint/correctness/useExhaustiveDependencies: whatever else changes of the board tells it again
  useEffect(() => {
    if (isLost) show();
  }, [isLost, activeBoard]);

  return (
    <LostBoardNotice
      notice={notice}
      title={T('board-no-access-modal-title')}
      info={T('board-no-access-modal-detail')}
      positiveText={T('board-no-access-modal-okay')}
    />
  );
}
