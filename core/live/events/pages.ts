import type { ApiAccess } from '../../api/api-access';
import { delay } from '../../base/async/delay';
import { untilAnswered } from '../../base/async/until-answered';
import { hasSamePages, type PageInfo } from '../../model/boards/page-info';
import { Rect } from '../../model/geometry/rect';
import type { AppAction } from '../../store/actions';
import { quill } from '../../store/actions/quill';
import type { GuestSocketHandler } from '../session/guest-socket-handler';
import type { GuestSocketProps } from '../session/guest-socket-props';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';
import { PagePreviews } from './page-previews';

/** Milliseconds for which expected pages are waited for. */
const PATIENCE = 2000;
/** Milliseconds after which the service has told of a page that the user has moved. */
const UNTIL_TOLD = 3000;

/** The pages of the open board: which there are, in which order, and how they look. */
export class PageEventHandler extends LiveEventHandler {
  private readonly session: GuestSocketHandler;
  private readonly access: ApiAccess;
  private readonly previews = new PagePreviews((...preview) =>
    this.change(quill.updatePagePreview(...preview)),
  );
  /** While a list is on its way: the changes of single pages since, of which it may not know. */
  private news?: AppAction[];
  /** A page came, went or moved since the list was asked for. */
  private isRearranged = false;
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

  override updateProps(props?: GuestSocketProps): void {
    if (!props) {
      this.news = undefined;
      this.announced = undefined;
    } else if (this.props && !hasSamePages(this.props.pages, props.pages)) {
      this.isRearranged = true;
    }
    super.updateProps(props);
  }

  private change(change: AppAction): void {
    this.props?.dispatch(change);
    this.news?.push(change);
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
      if (!this.news) void this.findPages(boardId);
      return undefined;
    }
    const isOrdered = ordered.every((page, index) => page === pages[index]);
    if (isOrdered) return undefined;
    // An order from before would take the page back for a moment.
    const pause = this.session.pagesMovedAt + UNTIL_TOLD - Date.now();
    if (pause <= 0) return quill.setPages(ordered, '');
    setTimeout(() => this.props?.dispatch(() => this.matchPages()), pause);
    return undefined;
  }

  /** Whoever opened the board has asked for its pages, and they may be the ones announced. */
  private async findPages(boardId: string): Promise<void> {
    const { expectedPages } = this.session;
    if (!expectedPages) return this.listPages(boardId);
    const news: AppAction[] = [];
    this.news = news;
    await Promise.race([expectedPages, delay(PATIENCE)]);
    if (this.session.expectedPages === expectedPages) this.session.expectedPages = undefined;
    if (this.news !== news) return;
    this.news = undefined;
    this.props?.dispatch(() => this.matchPages());
  }

  private async listPages(boardId: string): Promise<void> {
    const news: AppAction[] = [];
    this.news = news;
    this.announced = undefined;
    this.isRearranged = false;
    const board = this.props?.boards.find((listed) => listed.boardId === boardId);
    const isWanted = () => this.news === news && this.props?.boardId === boardId;
    const answer = await untilAnswered(
      () => this.access.getApi().listPages({ boardId, boardType: board?.boardType ?? 'board' }),
      isWanted,
    );
    if (this.news !== news) return;
    this.news = undefined;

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
    if (!this.news) void this.listPages(boardId);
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
