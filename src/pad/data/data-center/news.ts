import { EventBus, inTurn, Log, onlyNewest, Sources } from '#core';
import { type BoardRecord, offlineModule } from '#native/offline';
import { boardsFetcherFor } from './boards-fetcher';
import { FoldersFetcher } from './folders-fetcher';

/**
 * Keeps what the device knows of the service's boards and folders in step with what happens to them
 * between two lists.
 */
export function followNews(currentUser: () => string): void {
  const settle = (change: (userId: string) => Promise<unknown>) => {
    const userId = currentUser();
    const begin = async () => userId === currentUser() && change(userId);
    inTurn('lists that the device keeps', begin).catch((error) =>
      Log.info('The device keeps a list as it was: ', error),
    );
  };
  const settleBoard = (boardId: string, change: (board: BoardRecord) => Promise<unknown>) =>
    settle(async (userId) => {
      const known = await offlineModule.listAllBoards(userId, [Sources.PLIM], true);
      const board = known.find((each) => each.boardId === boardId);
      if (board && userId === currentUser()) await change(board);
    });

  const news = EventBus.default;
  news.addListener('board_unlisted', (boardId, channelId) =>
    settleBoard(boardId, (board) => boardsFetcherFor({ channelId }).save([], [board])),
  );
  news.addListener('board_updated', (boardId, fields) => {
    const { boardName, folderId, isStarred, isDeleted: isBoardDeleted } = fields;
    const change = { boardName, folderId, isStarred, isBoardDeleted };
    if (Object.values(change).every((value) => value === undefined)) return;
    settleBoard(boardId, () => offlineModule.updateBoards([{ ...change, boardId }]));
  });
  news.addListener('folders_deleted', (folderIds) =>
    settle(() => offlineModule.deleteFolders(folderIds)),
  );
  const noteFolders = onlyNewest();
  news.addListener('folders_updated', (folders) => {
    const isNewest = noteFolders();
    settle(async (userId) => {
      // After a break the live session brings all folders up to date, one after the other.
      if (!isNewest()) return;
      const owner = { userId, source: Sources.PLIM };
      const records = folders.map((folder, place) =>
        // What others have just made doesn't say that it can be seen.
        FoldersFetcher.toData({ ...folder, visible: folder.visible !== false }, owner, place),
      );
      await FoldersFetcher.save(records, []);
    });
  });
}
