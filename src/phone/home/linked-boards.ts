import { useCallback, useEffect } from 'react';
import { parseAccessibleLink } from '#common/links/parse-accessible-link';
import { useIncomingLinks } from '#common/links/use-incoming-links';
import { AsyncStates, type BoardInfo, getApi, isUnanswered, Log, untilAnswered } from '#core';
import { useAuth } from '../accessors';
import { offerBoard } from '../boards/offer-board';
import { T } from '../i18n';
import { showToast, useOnlyNewest } from '../kit';
import { useIsOpen } from '../router';

function offerLinked(board: BoardInfo | undefined): void {
  if (!board) showToast(T('HomePage', { id: 'OpenBoardNoPermission' }));
  else if (board.isDeleted) showToast(T('toast-board-deleted'));
  else offerBoard({ board });
}

/** The function that offers the board to which a link leads, unless a newer link has come meanwhile. */
function useFollowLink(): (boardId: string) => void {
  const noteLink = useOnlyNewest();
  const noteStay = useOnlyNewest(useIsOpen('CanvasPage'));
  return useCallback(
    async (boardId: string): Promise<void> => {
      const isNewest = noteLink();
      const isStillThere = noteStay();
      const look = () => getApi().getBoardByIds({ boardIds: [boardId] });
      try {
        const { boards } = await look();
        if (isNewest()) offerLinked(boards[0]);
      } catch (error) {
        Log.info('The board of a link could not be looked up: ', error);
        if (!isUnanswered(error)) return;
        // Whoever has opened or left a board by then is doing something else.
        const answer = await untilAnswered(look, isStillThere, 1);
        if (answer) offerLinked(answer.boards[0]);
      }
    },
    [noteLink, noteStay],
  );
}

/** Follows the link that started the application, and those that come while it runs. */
export function useLinkedBoards(launchBoardId: string | undefined): void {
  const { authState } = useAuth();
  const followLink = useFollowLink();
  useEffect(() => {
    if (launchBoardId && authState === AsyncStates.DONE) followLink(launchBoardId);
  }, [launchBoardId, authState, followLink]);

  useIncomingLinks((link) => {
    const boardId = parseAccessibleLink(link);
    if (boardId) followLink(boardId);
  });
}
