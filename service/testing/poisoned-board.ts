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
