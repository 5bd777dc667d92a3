/*
 * Writes a board of two pages to bytes, reads it back, and then tries every shorter beginning of
 * the same file.
 */
import { expect, it } from 'vitest';
import * as pb from '#protocol';

it('gives back a board with its pages, unless a part of the file is missing', () => {
  const pages = ['a', 'b'].map((pageId) => new pb.PageFile().setPageId(pageId));
  const records = [new pb.LocalCache.Page().setPageId('a').setPageName('Ideas')];
  const board = new pb.BoardFile().setBoardName('Plan').setPageIdsList(['a', 'b']);
  const file = pb.writeBoardFile(board, pages, records);

  const read = pb.readBoardFile(file);
  expect(read.board.getBoardName()).toBe('Plan');
  expect(read.pages.map((page) => page.getPageId())).toEqual(['a', 'b']);
  expect(read.pageRecords[0]?.getPageName()).toBe('Ideas');
  // A cut between two fields can leave bytes that still parse, so the reader's own checks have to
  // catch it.
  for (let length = 0; length < file.length; length++) {
    expect(() => pb.readBoardFile(file.subarray(0, length))).toThrow();
  }
});
