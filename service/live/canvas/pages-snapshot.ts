import * as pb from '#protocol';
import type { Board } from '../../records/boards';
import type { Page } from '../../records/pages';
import { boardMessage } from '../envelopes';

/** The board's page list, and everything that was drawn on some of its pages. */
export function pagesSnapshot(board: Board, pages: readonly Page[]): pb.PlimMessage {
  const files = pages.map((page) =>
    new pb.PageFile()
      .setPageId(page.id)
      .setPageEventsList([...page.log.steps])
      .setCommitIndex(board.lastCommit),
  );
  const snapshot = new pb.PagesSnapshot()
    .setAllPageIdsList(board.pages.map((page) => page.id))
    .setPageFilesList(files);
  return boardMessage(board, (event) => event.setPagesSnapshot(snapshot));
}
