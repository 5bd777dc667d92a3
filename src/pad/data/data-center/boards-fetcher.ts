import {
  apiDispatcher,
  type BoardInfo,
  BoardPermissions,
  groupBy,
  hasUnsentChanges,
  isAllBoardsChannel,
  isDriveSource,
  isPrivateBoardsChannel,
  isWorkspaceTeam,
  SmartChannelIds,
} from '#core';
import { type BoardRecord, offlineModule } from '#native/offline';
import { boardFields, dataToBoard } from '../database/records';
import type { Fetcher } from './fetcher';

const folderOf = ({ folderId = '' }: BoardRecord) => folderId;
const isOpen = ({ boardId }: BoardRecord) => boardId === apiDispatcher.activeBoardId;

/** What is drawn on the open board would go with it, as the canvas has its pages in use. */
const isUseless = (board: BoardRecord) =>
  Boolean(folderOf(board)) &&
  !isOpen(board) &&
  !(isDriveSource(board.source) && hasUnsentChanges(board));

type Missing = readonly BoardRecord[];

/** From the trash and from folders they are gone for good. */
const deleteFrom = async (channelOrFolderId: string, boards: Missing) =>
  boards.length > 0 &&
  offlineModule.deleteBoards(
    boards.map(({ boardId }) => boardId),
    channelOrFolderId,
  );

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
        deleteFrom(folderId, boards),
      ),
    ]),
};

const isOnlyShared = (board: BoardRecord) => !folderOf(board) && !isWorkspaceTeam(board.teamId);

const change = async (boards: Missing, fields: Partial<BoardRecord>) =>
  boards.length > 0 &&
  offlineModule.updateBoards(boards.map(({ boardId }) => ({ ...fields, boardId })));

/** Deleting them would put them into the trash. */
const withdraw = (boards: Missing) => change(boards, { permission: BoardPermissions.NONE });

const erase = (boards: Missing) =>
  deleteFrom(
    SmartChannelIds.DELETED_BOARDS,
    boards.filter((board) => !isOpen(board)),
  );

/** The user's own were deleted, here or elsewhere, and may come back. Others' are out of reach. */
async function letGo(missing: Missing): Promise<unknown> {
  const outside = missing.filter((board) => !folderOf(board));
  const others = outside.filter(({ creatorId }) => !creatorId);
  return Promise.all([
    deleteFrom(
      SmartChannelIds.PRIVATE_BOARDS,
      outside.filter(({ creatorId }) => creatorId),
    ),
    erase(others.filter(({ teamId }) => isWorkspaceTeam(teamId))),
    withdraw(others.filter(isOnlyShared)),
  ]);
}

/** Boards of drives may wait for theirs, whatever its list says. */
const ofService =
  (settle: (missing: Missing) => Promise<unknown>) =>
  (missing: Missing): Promise<unknown> =>
    settle(missing.filter(({ source }) => !isDriveSource(source)));

/** What has become of boards that are missing in a channel; others choose by what may change. */
const fates: Record<string, (missing: Missing) => Promise<unknown>> = {
  [SmartChannelIds.PRIVATE_BOARDS]: ofService(letGo),
  [SmartChannelIds.ALL_BOARDS]: ofService(letGo),
  // The device also finds the boards of colleagues there, which the source lists elsewhere.
  [SmartChannelIds.SHARED_WITH_ME]: (missing) => withdraw(missing.filter(isOnlyShared)),
  [SmartChannelIds.STARRED_BOARDS]: ofService((missing) => change(missing, { isStarred: false })),
  [SmartChannelIds.TEMPLATES]: ofService(erase),
  [SmartChannelIds.DELETED_BOARDS]: ofService(erase),
};

export function boardsFetcherFor({ channelId = '' }: { channelId?: string }) {
  const isWhole = isAllBoardsChannel(channelId) || isPrivateBoardsChannel(channelId);
  const fetcher: typeof BoardsFetcher = {
    ...BoardsFetcher,
    save: (listed, missing) =>
      Promise.all([
        BoardsFetcher.save(listed, isWhole ? missing : []),
        fates[channelId]?.(missing),
      ]),
  };
  return fetcher;
}
