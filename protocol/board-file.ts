/*
 * Packs a board, its pages, page records and attachments into one archive message, and unpacks
 * them again. Reading first parses the bytes and then checks the content, since a file cut between
 * two fields may still parse.
 */
import { BoardArchive } from './gen/board-archive';
import type { PageAttachments } from './gen/composer';
import type { LocalCache } from './gen/local-cache';
import type { BoardFile, PageFile } from './gen/page-log';

export const writeBoardFile = (
  board: BoardFile,
  pages: PageFile[],
  pageRecords: LocalCache.Page[] = [],
  attachments: PageAttachments[] = [],
): Uint8Array<ArrayBuffer> =>
  new BoardArchive()
    .setBoard(board)
    .setPageRecordsList(pageRecords)
    .setPagesList(pages)
    .setAttachmentsList(attachments)
    .serializeBinary();

/** Throws when the file was written by something else, or only in part. */
export function readBoardFile(file: Uint8Array): {
  board: BoardFile;
  pages: PageFile[];
  pageRecords: LocalCache.Page[];
  attachments: PageAttachments[];
} {
  const archive = BoardArchive.deserializeBinary(file);
  const board = archive.getBoard();
  const pages = archive.getPagesList();
  if (!board) throw new Error('The file holds no board.');
  // Compares counts, not identifiers: a board that lists two pages fails with one page and passes
  // with two or more.
  if (pages.length < board.getPageIdsList().length) throw new Error('The file lacks pages.');
  return {
    board,
    pages,
    pageRecords: archive.getPageRecordsList(),
    attachments: archive.getAttachmentsList(),
  };
}
