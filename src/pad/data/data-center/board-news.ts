/*
 * Writes two kinds of board events into the device's own records. Both go through settle, which
 * looks the board up among those kept for the user and changes nothing if it isn't there.
 */
import { EventBus, inTurn, Log, Sources } from '#core';
import { type BoardRecord, offlineModule } from '#native/offline';
import { boardsFetcherFor } from './boards-fetcher';

/** Keeps what the device knows of the service's boards in step with what happens to them between two lists. */
export function followBoardNews(currentUser: () => string): void {
  const settle = (boardId: string, change: (board: BoardRecord) => Promise<unknown>) => {
    // Taken when the event comes, as the turn may come later. If somebody else is the user by
    // then, the change is dropped.
    const userId = currentUser();
    const find = async () => {
      const known = await offlineModule.listAllBoards(userId, [Sources.PLIM], true);
      const board = known.find((each) => each.boardId === boardId);
      if (board && userId === currentUser()) await change(board);
    };
    inTurn('lists that the device keeps', find).catch((error) =>
      Log.info('The device keeps a board as it was: ', error),
    );
  };

  EventBus.default.addListener('board_unlisted', (boardId, channelId) =>
    settle(boardId, (board) => boardsFetcherFor({ channelId }).save([], [board])),
  );
  EventBus.default.addListener('board_updated', (boardId, fields) => {
    const { boardName, folderId, isStarred, isDeleted: isBoardDeleted } = fields;
    const change = { boardName, folderId, isStarred, isBoardDeleted };
    // An event about other fields would otherwise cost a lookup and an empty update.
    if (Object.values(change).every((value) => value === undefined)) return;
    settle(boardId, () => offlineModule.updateBoards([{ ...change, boardId }]));
  });
}
