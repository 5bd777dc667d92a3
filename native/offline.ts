import type { PageRect } from './canvas/module';
import { eventSource, nativeModule } from './lookup';

export interface ChannelRecord {
  readonly channelId: string;
  readonly channelName: string;
  readonly isVisible: boolean;
  readonly source: string;
  readonly channelType: string;
  readonly teamId: string;
}

export interface FolderRecord {
  readonly folderId: string;
  readonly folderName: string;
  readonly source: string;
  readonly creatorId?: string;
  readonly isStarred: boolean;
  /** Milliseconds as decimal text. */
  readonly lastEditAt: string;
  readonly createdAt?: number;
  readonly isFolderDeleted?: boolean;
  readonly teamId?: string;
  readonly order?: number;
  readonly shareType?: string;
  readonly sharePermission?: string;
}

/** Times are in milliseconds, 0 for none. */
export interface BoardRecord {
  readonly boardId: string;
  readonly boardType?: string;
  readonly boardName?: string;
  readonly boardDescription?: string;
  readonly source?: string;
  readonly folderId?: string;
  readonly channelId?: string;
  readonly isPublic?: boolean;
  readonly createdAt?: number;
  readonly lastEditedAt?: number;
  readonly expiredAt?: number;
  readonly openAt?: number;
  readonly pageCount?: number;
  readonly permission?: string;
  readonly shareType?: string;
  readonly backgroundColor?: string;
  readonly backgroundGrid?: string;
  readonly isStarred?: boolean;
  readonly isBoardDeleted?: boolean;
  readonly isOwner?: boolean;
  readonly creatorId?: string;
  readonly thumbnailUrlV2?: string;
  readonly previewUrlV2?: string;
  readonly version?: string;
  readonly teamId?: string;
  readonly tag?: string;
  readonly restrictedType?: string;
  readonly restrictedWidth?: number;
  readonly restrictedHeight?: number;
  readonly limitShareByDomain?: boolean;
}

/** A board made from a file also answers to the names that boards on drives use. */
export interface ImportedBoardRecord extends BoardRecord {
  readonly lastEditAt?: number;
  readonly expireAt?: number;
  readonly isCreator?: boolean;
}

export interface PageRecord {
  readonly pageId: string;
  readonly boardId: string;
  readonly order?: number;
  readonly name?: string;
  readonly thumbnailUrlV2?: string;
  readonly previewUrlV2?: string;
  readonly landingUrl?: string;
  readonly rect?: PageRect;
  readonly landingRect?: PageRect;
  readonly contentRect?: PageRect;
  readonly isPageDeleted?: boolean;
  readonly commitIndex?: number;
}

export interface UserRecord {
  readonly userId: string;
  readonly avatarUrl: string;
  readonly displayName: string;
  readonly email: string;
  readonly userType: string;
  readonly plan: string;
}

export type NetStatus = 'connected_valid' | 'connected_invalid' | 'disconnected';

type Ids = readonly string[];
type List<T> = Promise<readonly T[]>;

/**
 * The device's database of boards, and board files. Empty texts stand for absent identifiers.
 * Inserting replaces records of the same identifier; updating keeps the fields that are not given.
 */
export interface OfflineModule extends OfflineFolders, OfflineBoards, OfflinePages {
  listChannels(userId: string, sources: Ids): List<ChannelRecord>;
  insertChannels(channels: readonly ChannelRecord[]): List<ChannelRecord>;
  showChannels(channelIds: Ids): Promise<unknown>;
  hideChannels(channelIds: Ids): Promise<unknown>;

  insertUsers(users: readonly UserRecord[]): Promise<unknown>;
  /** An account also gets what somebody without one has left on the device for the service. */
  setCurrentUserId(userId: string): void;
  setCurrentBoardSource(source: string): void;
  setNetStatus(status: NetStatus): Promise<unknown>;
}

interface OfflineFolders {
  listFolders(userId: string, teamId: string, sources: Ids): List<FolderRecord>;
  insertFolders(userId: string, folders: readonly FolderRecord[]): List<FolderRecord>;
  deleteFolders(folderIds: Ids): Promise<unknown>;
  renameFolder(folderId: string, name: string): Promise<unknown>;
  reorderFolders(userId: string, source: string, folderIds: Ids): Promise<unknown>;
}

interface OfflineBoards {
  /** The boards of a smart channel. */
  listBoards(userId: string, teamId: string, sources: Ids, channelId: string): List<BoardRecord>;
  listFolderBoards(userId: string, teamId: string, folderId: string): List<BoardRecord>;
  listPublicTemplates(sources: Ids): List<BoardRecord>;
  /** `everyCopy` asks for all boards that may match by their identifier, deleted ones too. */
  listAllBoards(userId: string, sources: Ids, everyCopy: boolean): List<BoardRecord>;
  /** With a user they are new boards, which get their first page; without, copies of listed ones. */
  insertBoards(userId: string, boards: readonly BoardRecord[]): List<BoardRecord>;
  updateBoards(boards: readonly BoardRecord[]): List<BoardRecord>;
  deleteBoards(boardIds: Ids, channelOrFolderId: string): Promise<unknown>;
  addBoardsToFolder(folderId: string, boardIds: Ids): Promise<unknown>;
  /** The boards leave their folder and stay. */
  deleteFolderBoards(boardIds: Ids): Promise<unknown>;
  createBoardFromTemplate(source: string, templateId: string): Promise<BoardRecord>;
  cloneBoards(
    userId: string,
    source: string,
    folderId: string,
    channelId: string,
    boardIds: Ids,
  ): List<BoardRecord>;
  /**
   * With a `boardId` the board of that identifier takes the content of the file. What was drawn since
   * the board was last copied, or saved to a file, stays on top, also on a page that the file lacks.
   */
  createBoardFromPlimFile(
    userId: string,
    path: string,
    options: { readonly source: string; readonly folderId?: string; readonly boardId?: string },
  ): Promise<ImportedBoardRecord>;
  /** Answers `true` once the file is written. */
  saveAsPlimFile(boardId: string, path: string): Promise<boolean>;
  /**
   * Whether the user has done something on a board of the service that it has not confirmed yet; for
   * the empty text, on any board. Not every host can tell.
   */
  hasUnsentSteps?(boardId: string): Promise<boolean>;
}

interface OfflinePages {
  /** In their order, without the softly deleted ones. */
  listPages(boardId: string): List<PageRecord>;
  insertPages(boardId: string, pages: readonly PageRecord[]): Promise<unknown>;
  /** Before the page named, at the end for the empty text. */
  insertPagesAt(
    boardId: string,
    insertAtId: string,
    pages: readonly PageRecord[],
  ): List<PageRecord>;
  insertTemplateToBoard(boardId: string, pageId: string, templateId: string): List<PageRecord>;
  clonePages(boardId: string, pageIds: Ids): List<PageRecord>;
  updatePages(
    pages: readonly (Partial<PageRecord> & Pick<PageRecord, 'pageId'>)[],
  ): List<PageRecord>;
  /** Softly deleted pages come back with `isPageDeleted` false. */
  deletePages(boardId: string, pageIds: Ids, softly: boolean): Promise<unknown>;
  /** The page takes the place that the other one has. */
  setPageOrder(boardId: string, pageId: string, insertAtId: string): Promise<unknown>;
}

export interface OfflineEvents {
  /** The stored content of a board has changed on the canvas. */
  notifyJsBoardUpdate: { readonly boardId: string };
}

export const offlineModule = nativeModule('OfflineModule');
export const offlineEvents = eventSource<OfflineEvents>('OfflineModule');
