import type { User } from './records/accounts';
import type { Comment, ReadMark, Sticker, Thread } from './records/annotations';
import type { Board, Permission } from './records/boards';
import type { Folder } from './records/folders';
import type { Mail } from './records/mail';
import type { Frame, Page } from './records/pages';
import type { Team, TeamRole } from './records/teams';

/**
 * Everything that other connections may have to hear of. A change is told after the records
 * hold it, with the records themselves, so that a listener needs no look-up.
 */
export type Change =
  | { readonly kind: 'reset' }
  /** The user's live connections are to break off, as in a tunnel. */
  | { readonly kind: 'connectionsCut'; readonly userId: string }
  | { readonly kind: 'mailSent'; readonly mail: Mail }
  | { readonly kind: 'profileChanged'; readonly user: User }
  /** A device's request was approved; only that device may learn the token. */
  | {
      readonly kind: 'deviceApproved';
      readonly requestId: string;
      readonly accessToken: string;
    }
  | {
      readonly kind: 'memberChanged';
      readonly team: Team;
      readonly userId: string;
      /** Absent when the member left. */
      readonly role: TeamRole | undefined;
      readonly isNew: boolean;
    }
  | { readonly kind: 'boardMade'; readonly board: Board }
  /** Name, colour, grid or share type. Who could see the board before may have lost sight of it. */
  | { readonly kind: 'boardChanged'; readonly board: Board; readonly before: Board }
  | { readonly kind: 'boardTrashed'; readonly board: Board }
  | { readonly kind: 'boardRestored'; readonly board: Board }
  /** Gone for good; the record is no longer among the boards. */
  | { readonly kind: 'boardErased'; readonly board: Board }
  /** Into another folder or workspace, or out of them. */
  | { readonly kind: 'boardMoved'; readonly board: Board; readonly before: Board }
  | {
      readonly kind: 'boardStarred';
      readonly board: Board;
      readonly userId: string;
      readonly starred: boolean;
    }
  | {
      readonly kind: 'boardGranted';
      readonly board: Board;
      readonly userId: string;
      /** "none" when the right was withdrawn. */
      readonly permission: Permission;
    }
  /** Somebody opened the board by its link, and finds it in their lists from now on. */
  | { readonly kind: 'boardJoined'; readonly board: Board; readonly userId: string }
  /** Somebody may look at the board for a while, by its join code. */
  | { readonly kind: 'boardVisited'; readonly board: Board; readonly userId: string }
  | { readonly kind: 'folderMade'; readonly folder: Folder }
  /** Name or share type. */
  | { readonly kind: 'folderChanged'; readonly folder: Folder; readonly before: Folder }
  | { readonly kind: 'folderErased'; readonly folder: Folder }
  | {
      readonly kind: 'folderStarred';
      readonly folder: Folder;
      readonly userId: string;
      readonly starred: boolean;
    }
  | {
      readonly kind: 'folderGranted';
      readonly folder: Folder;
      readonly userId: string;
      readonly permission: Permission;
    }
  /** Pages were made, copied, deleted or put into another order. */
  | { readonly kind: 'pagesChanged'; readonly board: Board }
  /** Something was drawn; told a little later, for all that was drawn meanwhile. */
  | { readonly kind: 'pagesDrawn'; readonly board: Board; readonly pages: readonly Page[] }
  /** The pictures of all pages have new addresses, and the old ones show nothing any more. */
  | { readonly kind: 'picturesRenewed'; readonly board: Board }
  | { readonly kind: 'pageRenamed'; readonly board: Board; readonly page: Page }
  | { readonly kind: 'landingViewSet'; readonly board: Board; readonly page: Page }
  | FrameChange
  | ThreadChange
  | StickerChange;

interface OnPage {
  readonly board: Board;
  readonly page: Page;
}

type FrameChange = OnPage &
  (
    | { readonly kind: 'frameAdded'; readonly frame: Frame; readonly index: number }
    | { readonly kind: 'frameChanged'; readonly frame: Frame }
    | { readonly kind: 'frameDeleted'; readonly frame: Frame }
    | { readonly kind: 'framesReordered' }
  );

type ThreadChange = OnPage & { readonly thread: Thread } & (
    | { readonly kind: 'threadAdded' }
    | { readonly kind: 'threadDeleted' }
    | { readonly kind: 'threadMoved' }
    | { readonly kind: 'threadEdited' }
    | { readonly kind: 'threadResolved' }
    | { readonly kind: 'threadRead'; readonly userId: string; readonly mark: ReadMark }
    | { readonly kind: 'commentAdded'; readonly comment: Comment }
    | { readonly kind: 'commentEdited'; readonly comment: Comment }
    | { readonly kind: 'commentDeleted'; readonly comment: Comment }
  );

type StickerChange = OnPage & {
  readonly sticker: Sticker;
} /** The client that made the sticker knows it by its own `localId`. */ & (
    | { readonly kind: 'stickerAdded'; readonly localId: string }
    | { readonly kind: 'stickerMoved' }
    | { readonly kind: 'stickerDeleted' }
  );

type Listener = (change: Change) => void;

/** The one place through which changes reach other connections. */
export class Changes {
  readonly #listeners = new Set<Listener>();

  emit(change: Change): void {
    for (const listener of this.#listeners) listener(change);
  }

  /** Gives back the function that ends the listening. */
  listen(listener: Listener): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }
}
