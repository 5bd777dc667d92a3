import type { ReadMark } from './annotations';
import type { Page } from './pages';

export const BoardShareType = {
  PRIVATE: 'private',
  PUBLIC_VIEW: 'public_view',
  PUBLIC_EDIT: 'public_edit',
  ANON_EDIT: 'anon_edit',
  TEAM_VIEW: 'team_view',
  TEAM_EDIT: 'team_edit',
} as const;
export type BoardShareType = (typeof BoardShareType)[keyof typeof BoardShareType];

export const Permission = { NONE: 'none', READ: 'read', WRITE: 'write' } as const;
export type Permission = (typeof Permission)[keyof typeof Permission];

/** What the share of a board or folder can give. */
export const Share = { READ: 'read', WRITE: 'write' } as const;
export type Share = (typeof Share)[keyof typeof Share];

export const Grid = { SOLID: 'solid', DOT: 'dot', SQUARE: 'square', GRAPH: 'graph' } as const;
export type Grid = (typeof Grid)[keyof typeof Grid];

export const BACKGROUND_COLORS = {
  white: '#FFFFFF',
  light: '#F7F7F7',
  yellow: '#FFFDE8',
  blue: '#E1FBFE',
  dark: '#18191A',
  grey: '#3E4046',
} as const;
export type BackgroundColor = (typeof BACKGROUND_COLORS)[keyof typeof BACKGROUND_COLORS];

export interface Restriction {
  readonly type: 'horizontal' | 'vertical' | 'fixed';
  readonly fixedType: string;
  readonly width: number;
  readonly height: number;
}

/** What one user did with a board. */
export interface Use {
  starred: boolean;
  /** 0 while the user has never opened the board. */
  openedAt: number;
  /** Came by the link: the board is listed for as long as others may open it, too. */
  isJoined: boolean;
  readonly threadsRead: Map<string, ReadMark>;
  stickersRead: ReadMark | undefined;
  threadsShow: boolean;
  stickersShow: boolean;
}

export interface Template {
  /** Public templates are offered to everybody, under their tag. */
  readonly isPublic: boolean;
  readonly tag: string;
}

export interface Board {
  readonly id: string;
  name: string;
  readonly description: string;
  readonly template: Template | undefined;
  creatorId: string;
  /** Absent in the personal space. */
  teamId: string | undefined;
  folderId: string | undefined;
  shareType: BoardShareType;
  limitShareByDomain: boolean;
  backgroundColor: BackgroundColor;
  backgroundGrid: Grid;
  readonly restriction: Restriction | undefined;
  readonly createdAt: number;
  editedAt: number;
  /** When a trashed board goes for good; absent while the board is in use. */
  expiresAt: number | undefined;
  /** Who put the board, or its folder, into the trash. */
  trashedBy: string | undefined;
  readonly grants: Map<string, Share>;
  /** Stands in share links. */
  readonly linkId: string;
  readonly uses: Map<string, Use>;
  readonly pages: Page[];
  /** Gone but for the comments and stickers on them, unless somebody still has work for them. */
  readonly deletedPages: Page[];
  /** The last numbers given away; a number is never used again, as users read "up to" one. */
  lastThreadOrder: number;
  lastStickerOrder: number;
  /** Counts the steps drawn on the board since it was made, on whatever page. */
  lastCommit: number;
}

/** The pages on which comments and stickers can stand. */
export const annotatedPages = ({ pages, deletedPages }: Board) => [...pages, ...deletedPages];

/** Whether the pictures of all pages have changed with the board's settings. */
export const looksDifferent = (board: Board, before: Board): boolean =>
  board.backgroundColor !== before.backgroundColor ||
  board.backgroundGrid !== before.backgroundGrid;
