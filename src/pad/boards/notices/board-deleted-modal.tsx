/*
 * Listens for the event that boards were deleted for good and then shows a notice in place of the
 * open board.
 */
import { EventNames, useIsHomeVisible } from '#core';
import { T } from '../../i18n';
import { useBusEvent } from '../../kit';
import { LostBoardNotice, useNotice } from './lost-board-notice';

/** Somebody else deleted the open board for good. */
export function BoardDeletedModal() {
  const isHomeVisible = useIsHomeVisible();
  const notice = useNotice();
  // On the home no board is open, so the event is passed over. This is judged as the event
  // arrives.
  useBusEvent(EventNames.DELETE_BOARDS_NOW, () => {
    if (!isHomeVisible) notice.show();
  });
  return (
    <LostBoardNotice
      notice={notice}
      title={T('board-deleted-modal', { id: 'title' })}
      info={T('board-deleted-modal', { id: 'info' })}
      positiveText={T('board-deleted-modal', { id: 'positive' })}
    />
  );
}
