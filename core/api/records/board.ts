/*
 * Turns boards as the service writes them into the `BoardInfo` of the model. `mapBoard` handles
 * one record, and `mapBoardList` runs it over a reply and treats a null or missing list as empty.
 * The user id in the state helps to decide who is the creator, so one record can map differently
 * for different users. `mapBoardRecord` stands apart and deals only with the time a board was
 * opened.
 */
import {
  type BoardInfo,
  type BoardRecord,
  type BoardType,
  boardTypes,
} from '../../model/boards/board-info';
import { toRestrictedType } from '../../model/boards/restrictions';
import type { BoardPermissions, BoardShareTypes } from '../../model/boards/sharing';
import { Sources } from '../../model/boards/sources';
import type { ApiState } from '../request/request-frame';
import type { DateData } from './user';
import { withoutMissingFields } from './without-missing-fields';

export interface BoardList {
  boards: BoardInfo[];
}

/** A board as the service writes it. */
export interface BoardData {
  board_id: string;
  board_name?: string;
  description?: string;
  tag?: string;
  /** Seconds, as all times but `open_at`. */
  created_at?: number;
  last_edit_at?: number;
  expire_at?: number;
  open_at?: DateData;
  page_count?: number;
  creator?: boolean;
  creator_id?: string;
  own?: boolean;
  owner?: unknown;
  shared?: unknown;
  favorite?: boolean;
  deleted?: boolean;
  thumbnail_url_v2?: string;
  preview_url_v2?: string;
  feature_version?: string;
  background_color?: string;
  background_grid?: string;
  board_type?: BoardType;
  /** Whether a template is one for everybody. */
  public?: boolean;
  folder_id?: string;
  team_id?: string;
  channel_id?: string;
  share_type?: BoardShareTypes;
  shared_perm?: BoardPermissions;
  restricted_type?: string;
  restricted_width?: number;
  restricted_height?: number;
  limit_share_by_domain?: boolean;
}

/** The folder and team are those that the board was asked for in; its own win. */
export function mapBoard(
  board: BoardData,
  { userId = '' }: ApiState,
  folderId?: string,
  teamId?: string,
): BoardInfo {
  // Either the service says so through `creator`, or the ids match. `creator_id` is tested before
  // it is compared, so a record that names no creator cannot match by its id.
  const isCreator = Boolean(board.creator || (board.creator_id && board.creator_id === userId));
  // Seconds become milliseconds for the creation and last edit: 1700000000 turns into
  // 1700000000000. The `&&` keeps a missing time undefined, where multiplying it would give NaN.
  // `expireAt` is not multiplied and falls back to 0. A creator counts as owner too, even if `own`
  // is false.
  const info = withoutMissingFields<BoardInfo>({
    boardId: board.board_id,
    createdAt: board.created_at && board.created_at * 1000,
    lastEditAt: board.last_edit_at && board.last_edit_at * 1000,
    expireAt: board.expire_at || 0,
    pageCount: board.page_count,
    isCreator,
    isOwner: isCreator || Boolean(board.own),
    isStarred: board.favorite ?? false,
    thumbnailUrlV2: board.thumbnail_url_v2,
    previewUrlV2: board.preview_url_v2,
    boardName: board.board_name,
    version: board.feature_version,
    backgroundColor: board.background_color,
    backgroundGrid: board.background_grid,
    boardType: board.board_type,
    folderId: board.folder_id || folderId,
    teamId: board.team_id || teamId,
    channelId: board.channel_id,
    shareType: board.share_type,
    sharedPermission: board.shared_perm,
    isDeleted: board.deleted ?? false,
    owner: board.owner,
    shared: board.shared,
    source: Sources.PLIM,
    openAt: board.open_at ? new Date(board.open_at) : undefined,
    description: board.description ?? '',
    tag: board.tag,
    restrictedType: toRestrictedType(board.restricted_type),
    restrictedWidth: board.restricted_width,
    restrictedHeight: board.restricted_height,
    limitShareByDomain: board.limit_share_by_domain,
  });
  // Only a template gets this field, with false when `public` is missing. On other boards it stays
  // absent, so false means a template that is not for everybody.
  if (board.board_type === boardTypes.TEMPLATE) info.isPublicTemplate = Boolean(board.public);
  return info;
}

/** A reply that lists boards; the service may write an empty list as null, or leave it out. */
export interface BoardListData {
  boards?: BoardData[] | null;
}

/**
 * The arrow function matters: given to `map` directly, `mapBoard` would receive the index where it
 * expects the state.
 */
export const mapBoardList = (
  { boards }: BoardListData,
  state: ApiState,
  folderId?: string,
  teamId?: string,
): BoardList => ({
  boards: (boards ?? []).map((board) => mapBoard(board, state, folderId, teamId)),
});

export interface BoardRecordData {
  board_id: string;
  open_at: DateData;
}

/**
 * `open_at` is required in this record, so it is converted without the check that `mapBoard`
 * makes.
 */
export const mapBoardRecord = (record: BoardRecordData): BoardRecord => ({
  boardId: record.board_id,
  openAt: new Date(record.open_at),
});
