/*
 * Turns a copied link into an offer to open its board: it reads the clipboard, takes the board id
 * from the text and asks the service for that board. A missing or deleted board is told in a
 * toast, while a failed request is only logged.
 */
import { parseAccessibleLink } from '#common/links/parse-accessible-link';
import { getApi, Log } from '#core';
import { clipboard } from '#native/device/clipboard';
import { offerBoard } from '../boards/offer-board';
import { T } from '../i18n';
import { showToast } from '../kit';
import { router } from '../router';

const tellThereIsNone = () => showToast(T('HomePage', { id: 'ClipboardNoBoard' }));

/** Offers the board whose link the user has copied, unless they have gone on to something else by then. */
export async function joinByClipboard(): Promise<void> {
  const link = await clipboard.getString().catch(() => '');
  const boardId = parseAccessibleLink(link);
  if (!boardId) {
    tellThereIsNone();
    return;
  }
  try {
    // One id is asked for, so one board is taken; an empty list leaves `board` undefined.
    const [board] = (await getApi().getBoardByIds({ boardIds: [boardId] })).boards;
    if (!board) tellThereIsNone();
    else if (board.isDeleted) showToast(T('toast-board-deleted'));
    else if (router.currentScene === 'HomePage') offerBoard({ board });
  } catch (error) {
    Log.info(`get board by board id ${boardId} failed: `, error);
  }
}
