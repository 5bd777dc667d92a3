import { type PageProps, router } from '../router';

/** Asks whether to open a board, unless its user has been signed out while it was looked up. */
export function offerBoard(offer: PageProps['OpenBoardAlert']): void {
  if (router.isOpen('HomePage')) router.push('OpenBoardAlert', offer);
}
