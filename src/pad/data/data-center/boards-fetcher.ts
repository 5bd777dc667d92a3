import { type BoardInfo, BoardPermissions, groupBy } from '#core';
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
