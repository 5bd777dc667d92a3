import type { PageChange, PageContent, PageState, Rect } from '#drawing';
import type * as pb from '#protocol';

/** How a page looks. */
export interface PagePicture {
  readonly picture: Blob;
  /** The part of the page that the picture shows. */
  readonly area: Rect;
  /** Where there is anything on the page. */
  readonly content: Rect;
}

export interface PageListener {
  /** The content is already as it is told here. */
  changed(change: PageChange): void;
  /** The service has told all that others have done while it couldn't be heard. */
  caughtUp?(): void;
  /**
   * Another guest's stroke while it is drawn, whole each time it grows; nothing once it is over. The
   * key is that of the item which follows.
   */
  drawn?(key: string, stroke: pb.DrawPath.Stroke | undefined, guestId: string): void;
  /** The service did not take one's own step. The page is already without it. */
  refused?(step: pb.PageEvent): void;
}

/** A page that is shown, or of which something is to be known. */
export interface OpenPage {
  readonly boardId: string;
  readonly pageId: string;
  /**
   * What is to be seen: what the service has, in its order, and on top what it does not have yet.
   * Always the same object, which changes only when listeners are told.
   */
  readonly content: PageContent;
  /** The same without what others are still changing: one's own steps are reckoned from it. */
  readonly settled: PageState;
  /** Not while nobody here knows what stands on the page; then its picture may stand for it. */
  readonly isKnown: boolean;
  /** Resolves when somebody has told what stands on the page. */
  readonly whenKnown: Promise<void>;
  /** By somebody, while it was open here. */
  readonly isDeleted: boolean;
  /** Does a step. It shows at once, is kept on the device, and comes to all who have the page open. */
  edit(step: pb.PageEvent): void;
  /**
   * Shows the others what is being done before it is a step: strokes with the points that were
   * added since the last time, all else as it is now.
   */
  stream(update: pb.StreamUpdate): void;
  /** Nobody else paints the page for the lists of pages and boards. */
  readonly needsPicture: boolean;
  /** Takes the page's new picture for those lists. */
  keepPicture(picture: PagePicture): Promise<void>;
  subscribe(listener: PageListener): () => void;
}
