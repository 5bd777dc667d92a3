import {
  apiDispatcher,
  type BoardInfo,
  BoardPermissions,
  groupBy,
  hasUnsentChanges,
  isAllBoardsChannel,
  isDriveSource,
  isPrivateBoardsChannel,
  isSharedChannel,
  isWorkspaceTeam,
  SmartChannelIds,
} from '#core';
import { type BoardRecord, offlineModule } from '#native/offline';
import { boardFields, dataToBoard } from '../database/records';
import type { Fetcher } from './fetcher';

const folderOf = ({ folderId = '' }: BoardRecord) => folderId;

/** What is drawn on the open board would go with it, as the canvas has its pages in use. */
const isUseless = (board: BoardRecord) =>
  Boolean(folderOf(board)) &&
  board.boardId !== apiDispatcher.activeBoardId &&
  !(isDriveSource(board.source) && hasUnsentChanges(board));

async function keep(listed: readonly BoardRecord[]): Promise<void> {
  const added = isDriveSource(listed[0]?.source) ? await updateKnown(listed) : listed;
  if (added.length > 0) await offlineModule.insertBoards('', added);
}

/**
 * The version in a drive's list is that of the drive's file. Which one the device holds is told by its
 * own record, where a list leaves it alone. Yields the boards that the device doesn't know.
 */
async function updateKnown(listed: readonly BoardRecord[]): Promise<BoardRecord[]> {
  const boards = listed.map((board) => ({ ...board, version: undefined }));
  const updated = await offlineModule.updateBoards(boards);
  const known = new Set(updated.map(({ boardId }) => boardId));
  return boards.filter(({ boardId }) => !known.has(boardId));
}

export const BoardsFetcher: Fetcher<BoardInfo, BoardRecord> = {
  name: 'BoardsFetcher',
  // Their records are stored in two steps, between which nobody should look.
  answersAfterSaving: ({ source }) => isDriveSource(source),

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

  /** Boards outside all folders stay, too, and so do those that wait for their drive. */
  save: async (listed, gone) =>
    Promise.all([
      listed.length > 0 && keep(listed),
      ...[...groupBy(gone.filter(isUseless), folderOf)].map(([folderId, boards]) =>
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

/**
 * One's own board outside all folders is missing there once it was deleted, on this device or another.
 * As it may come back, the device puts its copy into the trash, too. Those of drives may wait for theirs.
 */
const OwnBoardsFetcher: Fetcher<BoardInfo, BoardRecord> = {
  ...BoardsFetcher,
  save: async (listed, missing) => {
    const deleted = missing.filter((board) => !folderOf(board) && !isDriveSource(board.source));
    return Promise.all([
      BoardsFetcher.save(listed, missing),
      deleted.length > 0 &&
        offlineModule.deleteBoards(
          deleted.map(({ boardId }) => boardId),
          SmartChannelIds.PRIVATE_BOARDS,
        ),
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
  if (isPrivateBoardsChannel(channelId)) return OwnBoardsFetcher;
  return isAllBoardsChannel(channelId) ? BoardsFetcher : SomeBoardsFetcher;
}
