import { useEffect } from 'react';
import { parseAccessibleLink } from '#common/links/parse-accessible-link';
import { useIncomingLinks } from '#common/links/use-incoming-links';
import { AsyncStates, getApi, Log } from '#core';
import { useAuth } from '../accessors';
import { offerBoard } from '../boards/offer-board';
import { T } from '../i18n';
import { showToast, useOnlyNewest } from '../kit';

/** Offers the board that a link leads to, unless another one has been opened meanwhile. */
async function followLink(boardId: string, isNewest: () => boolean): Promise<void> {
  try {
    const [board] = (await getApi().getBoardByIds({ boardIds: [boardId] })).boards;
    if (!isNewest()) return;
    if (!board) showToast(T('HomePage', { id: 'OpenBoardNoPermission' }));
    else if (board.isDeleted) showToast(T('toast-board-deleted'));
    else offerBoard({ board });
  } catch (error) {
    Log.info('The board of a link could not be looked up: ', error);
  }
}

/** Follows the link that started the application, and those that come while it runs. */
export function useLinkedBoards(launchBoardId: string | undefined): void {
  const { authState } = useAuth();
  const ask = useOnlyNewest();
  useEffect(() => {
    if (launchBoardId && authState === AsyncStates.DONE) followLink(launchBoardId, ask());
  }, [launchBoardId, authState, ask]);

  useIncomingLinks((link) => {
    const boardId = parseAccessibleLink(link);
    if (boardId) followLink(boardId, ask());
  });
}
