import {
  type BoardInfo,
  BoardPermissions,
  groupBy,
  isAllBoardsChannel,
  isPrivateBoardsChannel,
  isSharedChannel,
  isWorkspaceTeam,
} from '#core';
import { type BoardRecord, offlineModule } from '#native/offline';
import { boardFields, dataToBoard } from '../database/records';
import type { Fetcher } from './fetcher';

const folderOf = ({ folderId = '' }: BoardRecord) => folderId;

export const BoardsFetcher: Fetcher<BoardInfo, BoardRecord> = {
  name: 'BoardsFetcher',

  toData: (board, { userId, source }) =>
    boardFields(userId, board, {
      source,
      permission: board.sharedPermission ?? BoardPermissions.READ,
    }),
  idOf: ({ boardId }) => boardId,

  toResponse: (boards, userId) =>
    boards
      .toSorted((a, b) => (b.lastEditedAt ?? 0) - (a.lastEditedAt ?? 0))
      .map((board) => dataToBoard(userId, board)),

  /** Boards outside all folders stay on the device. */
  save: async (listed, gone) =>
    Promise.all([
      listed.length > 0 && offlineModule.insertBoards('', listed),
      ...[...groupBy(gone.filter(folderOf), folderOf)].map(([folderId, boards]) =>
        offlineModule.deleteBoards(
          boards.map(({ boardId }) => boardId),
          folderId,
        ),
      ),
    ]),
};

const isOnlyShared = (board: BoardRecord) => !folderOf(board) && !isWorkspaceTeam(board.teamId);

/**
 * Under "Shared with me" the device also finds the boards of colleagues, which the source lists
 * elsewhere. From others that are missing the user's right has been withdrawn; deleting them would
 * put them into the trash.
 */
const SharedBoardsFetcher: Fetcher<BoardInfo, BoardRecord> = {
  ...BoardsFetcher,
  save: async (listed, missing) => {
    const withdrawn = missing.filter(isOnlyShared);
    const permission = BoardPermissions.NONE;
    return Promise.all([
      BoardsFetcher.save(listed, []),
      withdrawn.length > 0 &&
        offlineModule.updateBoards(withdrawn.map(({ boardId }) => ({ boardId, permission }))),
    ]);
  },
};

/** For lists that choose boards by what may change: one that lost its star is still there. */
const SomeBoardsFetcher: Fetcher<BoardInfo, BoardRecord> = {
  ...BoardsFetcher,
  save: (listed) => BoardsFetcher.save(listed, []),
};

/** It depends on the channel what has become of a board that is missing there. */
export function boardsFetcherFor({ channelId }: { channelId?: string }) {
  if (isSharedChannel(channelId)) return SharedBoardsFetcher;
  const isWhole = isAllBoardsChannel(channelId) || isPrivateBoardsChannel(channelId);
  return isWhole ? BoardsFetcher : SomeBoardsFetcher;
}
