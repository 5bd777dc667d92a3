/*
 * Sends the first messages to a guest that has come to a board, and notes when its user opened it.
 * The guest must already be placed there, as settle does before calling, because the count of
 * guests on the board decides whether its logs are shortened first.
 */
import * as pb from '#protocol';
import type { Board } from '../records/boards';
import { useOf } from '../records/uses';
import { attachmentsOf } from './attachments';
import { pagesSnapshot } from './canvas/pages-snapshot';
import { shortenAtRest } from './canvas/shorten-logs';
import { boardMessage, userBoardMessage } from './envelopes';
import type { Guest } from './guest';
import { guestsOf, guestsOn, type Live, tell } from './live';

/** Gives a guest that has just opened a board all that it then keeps up to date by itself. */
export function sendOpenedBoard(live: Live, guest: Guest, board: Board): void {
  const { user } = guest;
  // A count of one means the newcomer is alone. Shortening comes before the snapshot, so that the
  // snapshot is made from the shortened logs.
  if (guestsOn(live, board).length === 1) shortenAtRest(board);
  const attachments = attachmentsOf(live.world, board, user);
  tell(live, [guest], pagesSnapshot(board, board.pages));
  tell(
    live,
    [guest],
    boardMessage(board, (event) => event.setAttachments(attachments)),
  );

  // The time of opening belongs to the user, not to the connection, so all of the user's guests
  // are told, including those that show something else.
  const use = useOf(board, user.id);
  use.openedAt = Date.now();
  const open = new pb.UserBoardAction.OpenAction().setOpenAt(use.openedAt);
  tell(
    live,
    guestsOf(live, user.id),
    userBoardMessage(user.id, board, (action) => action.setOpen(open)),
  );
}
