import { poisonedPages } from '#drawing/testing/poisoned-pages';
import * as pb from '#protocol';
import { boardFile, importBoard } from './import-board';
import type { TestUser } from './test-user';

/** What is wrong with its pages, in their order. Before each of them stands an empty one. */
export const POISONS = poisonedPages.map(([name]) => name);

export async function makePoisonedBoard(user: TestUser, name: string) {
  const pages = poisonedPages.flatMap(([poison, steps]) => [
    new pb.PageFile().setPageId(`before ${poison}`),
    new pb.PageFile().setPageId(poison).setPageEventsList(steps()),
  ]);
  const { result } = await importBoard(
    user,
    boardFile(pages, new pb.BoardFile().setBoardName(name)),
  );
  return { id: result.board_id as string, name };
}

/** It is to be seen first, and has a comment, where no page is. */
export async function makeFarBoard(user: TestUser, name: string) {
  const thread = new pb.ThreadInfo().setX(1e30).setY(-1e30).setMsg('Lost').setOrder(1);
  const pinned = new pb.PageAttachments().setPageId('1').setThreadsList([thread]);
  const landing = new pb.LocalCache.Rect([1e30, 0, 2e30, 100]);
  const record = new pb.LocalCache.Page().setPageId('1').setLandingRect(landing);
  const board = new pb.BoardFile().setBoardName(name);
  const page = new pb.PageFile().setPageId('1');
  const file = new Blob([pb.writeBoardFile(board, [page], [record], [pinned])]);
  const { result } = await importBoard(user, file);
  return { id: result.board_id as string, name };
}
