import type { BoardRestrictedType } from './restrictions';
import type { BoardPermissions, BoardShareTypes } from './sharing';
import type { BoardSource } from './sources';

export const boardTypes = { NORMAL: 'normal', TEMPLATE: 'template' } as const;
export type BoardType = (typeof boardTypes)[keyof typeof boardTypes];

export const publicTemplateCategories = {
  Template: 'Template',
  Presentation: 'Presentation',
} as const;
export type PublicTemplateCategory =
  (typeof publicTemplateCategories)[keyof typeof publicTemplateCategories];

/**
 * What the client knows of a board. A field that its source says nothing of is left out, so that
 * the record can be laid over an older one.
 */
export interface BoardInfo {
  boardId: string;
  source: BoardSource;
  /** Seconds: when a board in the trash goes for good; 0 for any other. */
  expireAt: number;
  isCreator: boolean;
  isOwner: boolean;
  isStarred: boolean;
  isDeleted: boolean;

  boardName?: string;
  description?: string;
  /** Milliseconds. */
  createdAt?: number;
  /** Milliseconds. */
  lastEditAt?: number;
  pageCount?: number;
  thumbnailUrlV2?: string;
  previewUrlV2?: string;

  /** Stores on drives and on the device write "board" for a normal one. */
  boardType?: BoardType | 'board';
  shareType?: BoardShareTypes;
  /** Given to the user by an explicit share. */
  sharedPermission?: BoardPermissions;
  /** What the live session says that the user may do. */
  permission?: BoardPermissions;
  limitShareByDomain?: boolean;
  teamId?: string;
  folderId?: string;
  channelId?: string;
  /** As the service sends them. */
  owner?: unknown;
  shared?: unknown;
  /** When the user last opened the board. */
  openAt?: Date;
  version?: string;
  backgroundColor?: string;
  backgroundGrid?: string;
  restrictedType?: BoardRestrictedType;
  restrictedWidth?: number;
  restrictedHeight?: number;

  isPublicTemplate?: boolean;
  isTeamTemplate?: boolean;
  /** Groups public templates. */
  tag?: string;
  category?: PublicTemplateCategory;
}

/** Stands for no board. */
export const IdleBoard: Readonly<BoardInfo> = Object.freeze<BoardInfo>({
  boardId: '',
  boardType: boardTypes.NORMAL,
  createdAt: 0,
  lastEditAt: 0,
  expireAt: 0,
  pageCount: 0,
  isOwner: false,
  isCreator: false,
  isDeleted: false,
  isStarred: false,
  thumbnailUrlV2: '',
  previewUrlV2: '',
  boardName: '',
  source: 'plim',
  shareType: 'private',
  description: '',
});

/** When the user last opened a board. */
export interface BoardRecord {
  boardId: string;
  openAt: Date;
}

/** The tile for a new board, which stands in a grid of board identifiers. */
export const CREATE_BOARD_ID = 'createBoardId';

/** Whatever was made on the device while it had no connection. */
export function isOfflineId(id?: string): boolean {
  return id?.startsWith('OFFLINE') === true;
}

export const isOfflineBoard = isOfflineId;
