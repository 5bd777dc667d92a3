import * as pb from '#protocol';
import type { Board } from '../../records/boards';
import type { Page } from '../../records/pages';
import { boardMessage } from '../envelopes';
import { guestsOn, type Live, tell } from '../live';

/** In bytes: a selection that is moved to and fro comes whole each time. */
const MOST_GROWTH = 16 * 1024 * 1024;
/** The same of a board that nobody has open. */
const MOST_AT_REST = 64 * 1024;

/** Notes that the log has grown. Whoever opens the board gets all logs, which must not grow without end. */
export function noteGrowth(live: Live, board: Board, page: Page, bytes: number): void {
  page.logGrowth += bytes;
  if (page.logGrowth <= MOST_GROWTH) return;
  shorten(page);
  // Those who are there can do the same with what they have.
  const compacted = new pb.PageCompacted().setPageId(page.id);
  const message = boardMessage(board, (event) =>
    event.setPageCompacted(compacted).setCommitIndex(board.lastCommit),
  );
  tell(live, guestsOn(live, board), message);
}

/** Before somebody opens a board that nobody else has open, who need not load what was undone. */
export function shortenAtRest({ pages }: Board): void {
  for (const page of pages) if (page.logGrowth > MOST_AT_REST) shorten(page);
}

function shorten(page: Page) {
  page.log.shorten();
  page.logGrowth = 0;
}
