/*
 * Puts a board in the trash by marking a copy of its record with a date thirty days ahead, and
 * later removes for good those whose date has passed, along with their pages and logs.
 */
import type { BoardRecord } from '#native/offline';
import type { Tables } from './board-database';

const KEPT_FOR = 30 * 24 * 3600 * 1000;

export const toTrash = (board: BoardRecord): BoardRecord => ({
  ...board,
  isBoardDeleted: true,
  expiredAt: Date.now() + KEPT_FOR,
});

/** For good, with all that is on them, unless another user of the device lists them too. */
export async function removeBoards(tables: Tables, boardIds: readonly string[]): Promise<void> {
  const { boards, pages, logs } = tables;
  boards.delete(boardIds);
  for (const boardId of boardIds) {
    if ((await boards.ofBoard(boardId)).length > 0) continue;
    // The ids are read before the pages go, since the logs are deleted by the same ids.
    const pageIds = (await pages.ofBoard(boardId)).map(({ pageId }) => pageId);
    pages.delete(pageIds);
    logs.delete(pageIds);
  }
}

export async function removeExpired(tables: Tables): Promise<void> {
  const now = Date.now();
  // A deleted board without a date is left alone.
  const expired = (await tables.boards.all()).filter(
    ({ isBoardDeleted, expiredAt }) => isBoardDeleted && expiredAt && expiredAt < now,
  );
  await removeBoards(
    tables,
    expired.map(({ boardId }) => boardId),
  );
}
