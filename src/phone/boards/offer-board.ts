import type { BoardInfo } from '#core';
import { type PageProps, router } from '../router';

const KEY = 'OpenBoardAlert';

const offered = (): BoardInfo | undefined => {
  const alert = router.getState().open.find(({ scene }) => scene.key === KEY);
  return (alert?.props as PageProps[typeof KEY] | undefined)?.board;
};

/**
 * Asks whether to open a board, unless its user has been signed out while it was looked up. There is one
 * question, about the newest board.
 */
export function offerBoard(offer: PageProps[typeof KEY]): void {
  if (!router.isOpen('HomePage')) return;
  if (offered()?.boardId === offer.board.boardId) return;
  router.close(KEY);
  router.push(KEY, offer);
}
