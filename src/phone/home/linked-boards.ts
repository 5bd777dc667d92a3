import { useEffect } from 'react';
import { parseAccessibleLink } from '#common/links/parse-accessible-link';
import { useIncomingLinks } from '#common/links/use-incoming-links';
import { AsyncStates, getApi, Log } from '#core';
import { useAuth } from '../accessors';
import { T } from '../i18n';
import { showToast } from '../kit';
import { router } from '../router';

/** Offers the board that a link leads to. */
async function offerBoard(boardId: string): Promise<void> {
  try {
    const [board] = (await getApi().getBoardByIds({ boardIds: [boardId] })).boards;
    if (!board) showToast(T('HomePage', { id: 'OpenBoardNoPermission' }));
    else if (board.isDeleted) showToast(T('toast-board-deleted'));
    else router.push('OpenBoardAlert', { board });
  } catch (error) {
    Log.info('The board of a link could not be looked up: ', error);
  }
}

/** Follows the link that started the application, and those that come while it runs. */
export function useLinkedBoards(launchBoardId: string | undefined): void {
  const { authState } = useAuth();
  useEffect(() => {
    if (launchBoardId && authState === AsyncStates.DONE) offerBoard(launchBoardId);
  }, [launchBoardId, authState]);

  useIncomingLinks((link) => {
    const boardId = parseAccessibleLink(link);
    if (boardId) offerBoard(boardId);
  });
}
