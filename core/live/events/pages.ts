import { getApi } from '../../api/current-api';
import { Rect } from '../../model/geometry/rect';
import type { AppAction } from '../../store/actions';
import { quill } from '../../store/actions/quill';
import type { GuestSocketHandler } from '../session/guest-socket-handler';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';
import { PagePreviews } from './page-previews';

/** The pages of the open board: which there are, in which order, and how they look. */
export class PageEventHandler extends LiveEventHandler {
  private readonly session: GuestSocketHandler;
  private readonly previews = new PagePreviews((...preview) =>
    this.props?.dispatch(quill.updatePagePreview(...preview)),
  );
  private isListing = false;
  /** The last page list that was announced while a request for one was under way. */
  private missedPageIds?: string[];

  constructor(session: GuestSocketHandler) {
    super();
    this.session = session;
  }

  protected readonly listeners: LiveListeners = {
    pages_snapshot: ({ boardId, dispatch }, snapshot, composerEvent) => {
      if (composerEvent.getBoardId() !== boardId) return;
      dispatch(() => this.matchPages(boardId, snapshot.getAllPageIdsList()));
      if (snapshot.getPageFilesList().length > 0) {
        this.session.emit('pages_snapshot', snapshot, boardId);
      }
    },
    update_pages_preview: ({ boardId }, update, composerEvent) => {
      if (composerEvent.getBoardId() !== boardId) return;
      const previews = update.getPreviewUrlsV2List();
      const thumbnails = update.getThumbnailUrlsV2List();
      update.getPageIdsList().forEach((pageId, index) => {
        this.previews.update(pageId, previews[index] ?? '', thumbnails[index] ?? '');
      });
    },

    update_board_page_name: ({ dispatch }, page) =>
      dispatch(quill.setPageName(page.getPageId(), page.getUpdateName()?.getName() ?? '')),
    update_board_page_content_rect: ({ dispatch }, page) => {
      const update = page.getUpdateContentRect();
      if (!update) return;
      const rect = toRect(update);
      const contentRect = new Rect(
        update.getContentLeft(),
        update.getContentTop(),
        update.getContentRight(),
        update.getContentBottom(),
      );
      dispatch(quill.setPageRectAndContentRect(page.getPageId(), rect, contentRect));
    },
    update_board_page_landing_view_rect: ({ dispatch }, page) => {
      const update = page.getUpdateLandingViewRect();
      if (update) dispatch(quill.setPageLandingRect(page.getPageId(), toRect(update)));
    },
  };

  /** Puts the pages into the order announced, or asks for them when there are others. */
  private matchPages(boardId: string, pageIds: string[]): AppAction | undefined {
    if (this.props?.boardId !== boardId) return undefined;
    const { pages } = this.props;
    const pagesById = new Map(pages.map((page) => [page.pageId, page]));
    const ordered = pageIds.flatMap((pageId) => pagesById.get(pageId) ?? []);
    if (pageIds.length !== pages.length || ordered.length !== pages.length) {
      void this.listPages(boardId, pageIds);
      return undefined;
    }
    const isOrdered = ordered.every((page, index) => page === pages[index]);
    return isOrdered ? undefined : quill.setPages(ordered, '');
  }

  private async listPages(boardId: string, announcedIds: string[]): Promise<void> {
    if (this.isListing) {
      this.missedPageIds = announcedIds;
      return;
    }
    this.isListing = true;
    const boardType =
      this.props?.boards.find((board) => board.boardId === boardId)?.boardType ?? 'board';
    const listed = await getApi()
      .listPages({ boardId, boardType })
      // The next announcement that differs asks again.
      .catch(() => undefined);
    this.isListing = false;

    const open = () => this.props?.boardId === boardId;
    if (listed && open()) {
      this.props?.dispatch(() => (open() ? quill.setPages(listed.pages, '') : undefined));
    }
    const missedPageIds = this.missedPageIds;
    this.missedPageIds = undefined;
    if (missedPageIds) this.props?.dispatch(() => this.matchPages(boardId, missedPageIds));
  }
}

interface Edges {
  getLeft(): number;
  getTop(): number;
  getRight(): number;
  getBottom(): number;
}

const toRect = (edges: Edges): Rect =>
  new Rect(edges.getLeft(), edges.getTop(), edges.getRight(), edges.getBottom());
