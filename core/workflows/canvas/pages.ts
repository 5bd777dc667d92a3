/*
 * Carries out what a user does to the pages of a board: making, cloning, deleting and restoring
 * them, naming them and setting their landing rectangle. Each workflow sends its request first and
 * touches the store only after the answer. For changes to the list, page news that arrives
 * meanwhile is collected and passed on to the page count, so that a page is not counted twice. The
 * list itself changes only while the board is still open.
 */
import { call, put } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { copyPages, makePage } from '../../api/make-page';
import { AsyncStates } from '../../model/async-states';
import { isOfflineBoard } from '../../model/boards/board-info';
import type { PageInfo } from '../../model/boards/page-info';
import { isDriveSource } from '../../model/boards/sources';
import { Constants } from '../../model/constants';
import { type AppAction, actions } from '../../store/actions';
import { mayTurnPage } from '../../store/selectors';
import type { AppState } from '../../store/state';
import { changePageCount, isStillOpen, putIfStillOpen } from '../steps/boards';
import { callInTurn } from '../steps/in-turn';
import { readState } from '../steps/state';
import { changeWhenAccepted, withNews } from '../steps/with-news';
import { WorkflowFailure, workflow } from '../workflow';

/** What tells which pages there are, or how many. */
const pageNews = ['SET_PAGES', 'UPDATE_BOARD_FIELDS'] as const;
/**
 * Takes every change of the listened types as news, whatever it holds.
 */
const ofAnyKind = () => true;

export const createPage = workflow<'SAGA_CREATE_PAGE'>({
  *steps({ boardId, insertAtId, activateNewPage }, _answer, asked) {
    if (isStillOnDrive(asked, boardId)) {
      throw new WorkflowFailure({}, 'The pages of the board have not come from its drive yet.');
    }
    const isOpen = asked.channel.activeBoard.boardId === boardId;
    // The pages in the store belong to the active board, so for another board none are known.
    const known = isOpen ? asked.quill.pages : [];
    const create = () => getApi().createPage({ boardId, insertAtId });
    const request = call(makePage, create, { boardId, insertAtId, known });
    const { reply: page, news } = yield* withNews(request, pageNews, ofAnyKind);
    yield* addPages(boardId, [page], insertAtId, news);
    // Compares the state at the time of asking with the present one: a page that comes late must
    // not pull the user away from what they have begun since.
    if (activateNewPage && mayTurnPage(asked, yield* readState())) {
      yield* put(actions.quill.setActivePageId(page.pageId));
    }
  },
  log: (error) => `Failed to create page: ${error}`,
});

/** A new page would count as all that is on the board, and go up in place of it. */
const isStillOnDrive = ({ channel: { activeBoard }, quill }: AppState, boardId: string) =>
  activeBoard.boardId === boardId &&
  isDriveSource(activeBoard.source) &&
  quill.pagesState !== AsyncStates.DONE;

export const clonePages = workflow<'SAGA_CLONE_PAGES'>({
  *steps({ boardId, pageIds }) {
    const { quill } = yield* readState();
    // Checked before the request, so nothing is cloned in part. With 99 pages, one copy fits and
    // two do not.
    if (quill.pages.length + pageIds.length > Constants.MAX_PAGES_PER_BOARD) {
      throw new WorkflowFailure(
        { data: 'limit' },
        'Failed to clone pages, size reached the 100 limit',
      );
    }
    const request = call(copyPages, { boardId, pageIds, known: quill.pages });
    const { reply, news } = yield* withNews(request, pageNews, ofAnyKind);
    yield* changePageCount(boardId, reply.pages.length, news);
    // The copies are not put in the list here. Loading it again brings them in at their places.
    yield* listAgain(boardId);
  },
  log: (error) => `Failed to clone page: ${error}`,
});

export const deletePages = workflow<'SAGA_DELETE_PAGES'>({
  *steps({ boardId, pageIds }, _answer, asked) {
    // Others may have deleted some of them before.
    const known = asked.quill.pages.filter(({ pageId }) => pageIds.includes(pageId));
    const request = call(getApi().deletePages, { boardId, pageIds });
    const { news } = yield* withNews(request, pageNews, ofAnyKind);
    // Counts the pages that were listed when the user asked, not the ids given. For 'two' and
    // 'gone' with only 'two' listed, that is -1.
    yield* changePageCount(boardId, -known.length, news);
    // The count belongs to the board and is corrected even if the user has left it. The list
    // belongs to the canvas, so it must be left alone then.
    if (!(yield* isStillOpen(boardId))) return;
    yield* put(actions.quill.deletePages(pageIds));

    // Nothing else gives a board without a service its first page.
    const { quill } = yield* readState();
    if (quill.pages.length === 0 && isOfflineBoard(boardId)) {
      yield* put(actions.quill.sagaCreatePage(boardId, ''));
    }
  },
  log: (error) => `Failed to delete pages: ${error}`,
});

export const undeletePages = workflow<'SAGA_UNDELETE_PAGES'>({
  *steps({ boardId, pageIds }) {
    const request = call(getApi().undeletePages, { boardId, pageIds });
    const { reply, news } = yield* withNews(request, pageNews, ofAnyKind);
    // Restored pages are added without a page to insert them at.
    yield* addPages(boardId, reply.pages, '', news);
  },
  log: (error) => `Failed to undelete pages: ${error}`,
});

export const setPageName = workflow<'SAGA_SET_PAGE_NAME'>({
  *steps({ boardId, pageId, name }) {
    const ask = () => getApi().setPageName({ boardId, pageId, name });
    // The key names both the page and what is changed, so renames of one page share a turn, while
    // other pages and landing rectangles have their own.
    const request = callInTurn(`name of ${pageId}`, ask);
    yield* changeWhenAccepted(request, actions.quill.setPageName(pageId, name), 'SET_PAGES');
  },
  log: (error) => `Failed to set page name: ${error}`,
});

export const setPageLandingRect = workflow<'SAGA_SET_PAGE_LANDING_RECT'>({
  *steps({ boardId, pageId, rect }) {
    const ask = () => getApi().setPageLandingRect({ boardId, pageId, rect });
    const request = callInTurn(`landing of ${pageId}`, ask);
    yield* changeWhenAccepted(request, actions.quill.setPageLandingRect(pageId, rect), 'SET_PAGES');
  },
  log: (error) => `Failed to set page landing rect: ${error}`,
});

/**
 * Adds pages the service has confirmed: first the count, then the list, then a fresh load if a
 * list that arrived meanwhile lacked them.
 */
function* addPages(boardId: string, pages: PageInfo[], insertAtId: string, news: AppAction[]) {
  yield* changePageCount(boardId, pages.length, news);
  const { quill } = yield* readState();
  // Has to be read before the pages are added below. Afterwards they would be found in the list,
  // and one that had come without them would go unnoticed.
  const listed = quill.pages.map(({ pageId }) => pageId);
  const isListed = pages.every(({ pageId }) => listed.includes(pageId));
  yield* putIfStillOpen(boardId, actions.quill.addPages(pages, insertAtId));
  // A list without the pages is older than they are, or somebody has deleted them again.
  if (!isListed && news.some(({ type }) => type === 'SET_PAGES')) yield* listAgain(boardId);
}

/**
 * The active board may be another one by now. In that case the check against boardId keeps its
 * pages from being loaded for nothing.
 */
function* listAgain(boardId: string) {
  const { activeBoard } = (yield* readState()).channel;
  yield* putIfStillOpen(boardId, actions.channel.sagaLoadPages(activeBoard));
}
