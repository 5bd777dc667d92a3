import * as pb from '#protocol';
import type { Board } from '../../records/boards';
import type { Page } from '../../records/pages';
import { boardMessage } from '../envelopes';

/** In bytes, before it is packed. */
const PORTION = 4 * 1024 * 1024;

/**
 * The board's page list, and everything that was drawn on some of its pages, or on the first of them
 * where it is much: canvases then ask for the others, as soon as they have taken in these.
 */
export function pagesSnapshot(
  board: Pick<Board, 'id' | 'pages' | 'lastCommit'>,
  pages: readonly Page[],
): pb.PlimMessage {
  const files: pb.PageFile[] = [];
  let room = PORTION;
  for (const page of pages) {
    const file = new pb.PageFile()
      .setPageId(page.id)
      .setPageEventsList([...page.log.steps])
      .setCommitIndex(board.lastCommit);
    room -= file.serializeBinary().length;
    if (room < 0 && files.length > 0) break;
    files.push(file);
  }
  const snapshot = new pb.PagesSnapshot()
    .setAllPageIdsList(board.pages.map((page) => page.id))
    .setPageFilesList(files);
  return boardMessage(board, (event) => event.setPagesSnapshot(snapshot));
}
