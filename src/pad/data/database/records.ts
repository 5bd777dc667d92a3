/*
 * Translates between the records of the offline database and the types that the client works with:
 * both ways for boards, from record to client for channels, folders and pages. Reading fills many
 * gaps with defaults, while `boardToData` does the opposite and drops whatever is empty, so that a
 * partial change leaves the rest alone. The functions keep no state. Expiry and opening time have
 * another form on each side, so `dataToBoard` and `boardFields` must be changed together.
 */
import {
  type BoardInfo,
  type ChannelInfo,
  isSmartChannels,
  type PageInfo,
  Rect,
  SortTypes,
  Sources,
  toRestrictedType,
} from '#core';
import type { PageRect } from '#native/canvas/module';
import type { BoardRecord, ChannelRecord, FolderRecord, PageRecord } from '#native/offline';

/** The database keeps any text. These came from the client's own records and go back into them. */
type FolderWords = Pick<ChannelInfo, 'shareType' | 'sharePermission'>;
type BoardWords = Pick<BoardInfo, 'boardType' | 'shareType'> & {
  /**
   * An empty string is possible in the database; `dataToBoard` turns it into the local source.
   */
  source?: BoardInfo['source'] | '';
  permission?: BoardInfo['sharedPermission'];
};

/**
 * No user id comes in to compare with, so a channel is reported as not created by the user.
 */
export const dataToChannel = (channel: ChannelRecord): ChannelInfo => ({
  channelId: channel.channelId,
  name: channel.channelName,
  type: 'channel',
  visible: channel.isVisible,
  isCreator: false,
});

/**
 * A folder without a deletion flag is visible. The sort order is fixed here and not read from the
 * record.
 */
export function dataToFolder(userId: string, folder: FolderRecord): ChannelInfo {
  const { shareType, sharePermission } = folder as FolderWords;
  return {
    channelId: folder.folderId,
    name: folder.folderName,
    type: 'folder',
    visible: !folder.isFolderDeleted,
    isCreator: folder.creatorId === userId,
    isStarred: folder.isStarred,
    lastEditAt: folder.lastEditAt,
    sort: SortTypes.LASTMODIFIED,
    teamId: folder.teamId,
    shareType,
    sharePermission,
  };
}

/** Copies that were made on the device named their folder here, where they stayed when they were moved. */
const channelOf = ({ source, channelId }: BoardRecord) =>
  source === Sources.PLIM || isSmartChannels(channelId) ? channelId : '';

export function dataToBoard(userId: string, board: BoardRecord): BoardInfo {
  // The cast changes only the type and converts nothing at run time.
  const { source, boardType, shareType, permission } = board as BoardWords;
  // The source falls back with `||`, so that an empty string gives way too, where `??` would keep
  // it. An expiry stored as 1,700,000,000,000 becomes 1,700,000,000, and a missing one 0. An
  // opening time of 0 or none gives undefined instead of a Date in 1970.
  return {
    boardId: board.boardId,
    boardName: board.boardName ?? '',
    description: board.boardDescription ?? '',
    source: source || Sources.LOCAL,
    boardType,
    version: board.version,
    pageCount: board.pageCount ?? 0,
    thumbnailUrlV2: board.thumbnailUrlV2 ?? '',
    previewUrlV2: board.previewUrlV2 ?? '',
    backgroundColor: board.backgroundColor,
    backgroundGrid: board.backgroundGrid,
    restrictedType: toRestrictedType(board.restrictedType),
    restrictedWidth: board.restrictedWidth,
    restrictedHeight: board.restrictedHeight,

    createdAt: board.createdAt ?? 0,
    lastEditAt: board.lastEditedAt ?? 0,
    expireAt: (board.expiredAt ?? 0) / 1000,
    openAt: board.openAt ? new Date(board.openAt) : undefined,

    teamId: board.teamId,
    folderId: board.folderId,
    channelId: channelOf(board),
    isStarred: board.isStarred ?? false,
    isDeleted: board.isBoardDeleted ?? false,
    isCreator: board.creatorId === userId,
    isOwner: board.isOwner ?? false,
    shareType,
    sharedPermission: permission,
    limitShareByDomain: board.limitShareByDomain,
    isPublicTemplate: board.isPublic,
    tag: board.tag,
  };
}

/**
 * What is known of a board, under the names of the database. Listings convert thousands at once:
 * laying one such record over another would take ten times as long.
 */
export const boardFields = (
  userId: string,
  board: Partial<BoardInfo>,
  { source, channelId, permission }: Pick<BoardRecord, 'source' | 'channelId' | 'permission'>,
): BoardRecord => ({
  boardId: board.boardId ?? '',
  boardName: board.boardName,
  boardDescription: board.description,
  source,
  boardType: board.boardType,
  version: board.version ?? '',
  pageCount: board.pageCount,
  thumbnailUrlV2: board.thumbnailUrlV2,
  previewUrlV2: board.previewUrlV2,
  backgroundColor: board.backgroundColor,
  backgroundGrid: board.backgroundGrid,
  restrictedType: board.restrictedType,
  restrictedWidth: board.restrictedWidth,
  restrictedHeight: board.restrictedHeight,

  createdAt: board.createdAt,
  lastEditedAt: board.lastEditAt,
  expiredAt: (board.expireAt ?? 0) * 1000,
  openAt: board.openAt?.getTime() ?? 0,

  teamId: board.teamId ?? '',
  folderId: board.folderId,
  channelId,
  isStarred: board.isStarred,
  isBoardDeleted: board.isDeleted,
  creatorId: board.isCreator ? userId : '',
  isOwner: board.isOwner,
  shareType: board.shareType,
  permission,
  limitShareByDomain: board.limitShareByDomain,
  isPublic: board.isPublicTemplate,
  tag: board.tag ?? '',
});

/** The change of a board that sets the fields given; empty ones leave what is stored. */
export function boardToData(
  userId: string,
  boardId: string,
  board: Partial<BoardInfo>,
): BoardRecord {
  // The permission has another name in the database, so it is renamed on the way.
  const { source, channelId, sharedPermission: permission } = board;
  // This fills in defaults for absent fields, such as 0 for the expiry and empty strings for team
  // and tag. They have to go again below, or a change of the name alone would overwrite those
  // columns.
  const fields = boardFields(userId, board, { source, channelId, permission });
  // From `{ boardName: 'Plan', isStarred: false }` only the name is left: the star goes along with
  // the defaults. A field can therefore not be set to false, 0 or empty this way.
  const given = Object.entries(fields).filter(([, value]) => value);
  // The id comes last, so that the parameter decides which board changes, whatever id the fields
  // contain.
  return { ...Object.fromEntries(given), boardId };
}

/** The database knows nothing of the operations of a rectangle. */
const toRect = ({ left, top, right, bottom }: PageRect = Rect.createEmpty()) =>
  new Rect(left, top, right, bottom);

/**
 * Rectangles become `Rect` instances, an undefined one an empty rectangle, so that callers can use
 * their operations without a test. A missing order counts as 0.
 */
export const dataToPage = (page: PageRecord): PageInfo => ({
  boardId: page.boardId,
  pageId: page.pageId,
  order: page.order ?? 0,
  name: page.name ?? '',
  thumbnailUrlV2: page.thumbnailUrlV2 ?? '',
  previewUrlV2: page.previewUrlV2 ?? '',
  landingUrl: page.landingUrl ?? '',
  rect: toRect(page.rect),
  landingRect: toRect(page.landingRect),
  contentRect: toRect(page.contentRect),
});
