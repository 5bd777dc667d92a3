/*
 * Translates between a board as the device keeps it and its entry in the list on the drive. The
 * way there fills in each missing value, and the way back takes the drive's own fields out and
 * adds what the list does not carry from the device's copy, if there is one.
 */
import type { BoardInfo } from '../../model/boards/board-info';
import type { RFile } from '../../model/drives/entries';
import type { BoardEntry } from './index-data';

/** How the list tells of a board of the device, whose file lies on the drive. */
export function fromBoard(
  board: BoardInfo,
  file: RFile,
  place: Pick<BoardEntry, 'channelId' | 'parentId'>,
): BoardEntry {
  // Missing values become an empty text, 0 or false, and the opening time becomes ISO text, which
  // toBoard() turns into a date again.
  return {
    version: '',
    history: [],
    boardId: board.boardId,
    boardName: board.boardName ?? '',
    createdAt: board.createdAt ?? 0,
    lastEditAt: board.lastEditAt ?? 0,
    expireAt: board.expireAt ?? 0,
    pageCount: board.pageCount ?? 0,
    channelId: place.channelId,
    backgroundColor: board.backgroundColor ?? '',
    backgroundGrid: board.backgroundGrid ?? '',
    isStarred: board.isStarred ?? false,
    isDeleted: board.isDeleted ?? false,
    boardType: board.boardType ?? 'board',
    previewUrlV2: board.previewUrlV2 ?? '',
    thumbnailUrlV2: board.thumbnailUrlV2 ?? '',
    openAt: board.openAt?.toISOString() ?? '',
    source: file.api.provider as BoardEntry['source'],
    driveId: file.id,
    parentId: place.parentId,
  };
}

/** How the device draws it, and the bounds that came with the board's file, only the copy tells. */
export function toBoard(entry: BoardEntry, copy?: BoardInfo): BoardInfo {
  // What is taken out here stays out of the result unless it is set below: the entry's channelId
  // comes back as folderId, while channelId itself is emptied.
  const { history, channelId, driveId, parentId, openAt, ...board } = entry;
  return {
    ...board,
    previewUrlV2: copy?.previewUrlV2 || entry.previewUrlV2 || undefined,
    thumbnailUrlV2: copy?.thumbnailUrlV2 || entry.thumbnailUrlV2 || undefined,
    restrictedType: copy?.restrictedType,
    restrictedWidth: copy?.restrictedWidth,
    restrictedHeight: copy?.restrictedHeight,
    isCreator: true,
    isOwner: true,
    folderId: channelId,
    channelId: '',
    shareType: 'private',
    openAt: openAt ? new Date(openAt) : undefined,
    description: '',
  };
}
