import type { ApiAccess } from '../../api/api-access';
import { Retry } from '../../base/async/retry';
import { isRefusal } from '../../base/errors';
import { hasSamePages, type PageInfo } from '../../model/boards/page-info';
import { Rect } from '../../model/geometry/rect';
import type { AppAction } from '../../store/actions';
import { quill } from '../../store/actions/quill';
import type { GuestSocketHandler } from '../session/guest-socket-handler';
import type { GuestSocketProps } from '../session/guest-socket-props';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';
import { PagePreviews } from './page-previews';

/** Milliseconds after which the pages are asked for again when no answer came. */
const PAUSE = 2000;

/** The pages of the open board: which there are, in which order, and how they look. */
export class PageEventHandler extends LiveEventHandler {
  private readonly session: GuestSocketHandler;
  private readonly access: ApiAccess;
  private readonly previews = new PagePreviews((...preview) =>
    this.change(quill.updatePagePreview(...preview)),
  );
  private isListing = false;
  /** A page came, went or moved since the list was asked for. */
  private isRearranged = false;
  /** Changes of single pages since the list was asked for, which may not know of them. */
  private news: AppAction[] = [];
  /** The pages that were announced last, unless their list has been asked for since. */
  private announced?: { boardId: string; pageIds: string[] };

  constructor(session: GuestSocketHandler, access: ApiAccess) {
    super();
    this.session = session;
    this.access = access;
  }

  protected readonly listeners: LiveListeners = {
    pages_snapshot: ({ boardId, dispatch }, snapshot, composerEvent) => {
      if (composerEvent.getBoardId() !== boardId) return;
      this.announced = { boardId, pageIds: snapshot.getAllPageIdsList() };
      dispatch(() => this.matchPages());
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

    update_board_page_name: (_props, page) =>
      this.change(quill.setPageName(page.getPageId(), page.getUpdateName()?.getName() ?? '')),
    update_board_page_content_rect: (_props, page) => {
      const update = page.getUpdateContentRect();
      if (!update) return;
      const rect = toRect(update);
      const contentRect = new Rect(
        update.getContentLeft(),
        update.getContentTop(),
        update.getContentRight(),
        update.getContentBottom(),
      );
      this.change(quill.setPageRectAndContentRect(page.getPageId(), rect, contentRect));
    },
    update_board_page_landing_view_rect: (_props, page) => {
      const update = page.getUpdateLandingViewRect();
      if (update) this.change(quill.setPageLandingRect(page.getPageId(), toRect(update)));
    },
  };

  override updateProps(props: GuestSocketProps): void {
    if (this.props && !hasSamePages(this.props.pages, props.pages)) this.isRearranged = true;
    super.updateProps(props);
  }

  private change(change: AppAction): void {
    this.props?.dispatch(change);
    if (this.isListing) this.news.push(change);
  }

  /** Puts the pages into the order announced, or asks for them when there are others. */
  private matchPages(): AppAction | undefined {
    const { announced, props } = this;
    if (!announced || props?.boardId !== announced.boardId) return undefined;
    const { boardId, pageIds } = announced;
    const { pages } = props;
    const pagesById = new Map(pages.map((page) => [page.pageId, page]));
    const ordered = pageIds.flatMap((pageId) => pagesById.get(pageId) ?? []);
    if (pageIds.length !== pages.length || ordered.length !== pages.length) {
      if (!this.isListing) void this.listPages(boardId);
      return undefined;
    }
    const isOrdered = ordered.every((page, index) => page === pages[index]);
    return isOrdered ? undefined : quill.setPages(ordered, '');
  }

  private async listPages(boardId: string): Promise<void> {
    this.isListing = true;
    this.announced = undefined;
    this.isRearranged = false;
    const board = this.props?.boards.find((listed) => listed.boardId === boardId);
    const answer = await new Retry(0, PAUSE)
      .wait(
        () => this.access.getApi().listPages({ boardId, boardType: board?.boardType ?? 'board' }),
        (error) => {
          if (isRefusal(error) || this.props?.boardId !== boardId) throw error;
        },
      )
      // The next announcement that differs asks again.
      .catch(() => undefined);
    this.isListing = false;

    const { news } = this;
    this.news = [];
    if (answer) {
      this.props?.dispatch(() => this.showPages(boardId, answer.pages));
      for (const change of news) this.props?.dispatch(change);
    }
    this.props?.dispatch(() => this.matchPages());
  }

  /** An outdated answer would take the page away that somebody has just added, and may draw on. */
  private showPages(boardId: string, listed: PageInfo[]): AppAction | undefined {
    if (this.props?.boardId !== boardId) return undefined;
    const isOutdated = this.isRearranged && !hasSamePages(listed, this.props.pages);
    if (!isOutdated) return quill.setPages(listed, '');
    if (!this.isListing) void this.listPages(boardId);
    return undefined;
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
