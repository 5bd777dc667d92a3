import { call, put, race, type SagaGenerator, take } from 'typed-redux-saga';
import { getApi, getLocalOrDriveApi } from '../../api/current-api';
import { ApiError } from '../../base/errors';
import { Log } from '../../base/logging/log';
import { AsyncStates } from '../../model/async-states';
import type { BoardInfo } from '../../model/boards/board-info';
import { hasSamePages } from '../../model/boards/page-info';
import { isDriveSource, isPlimSource, Sources } from '../../model/boards/sources';
import { type AppAction, actions } from '../../store/actions';
import { hasGoneOn } from '../../store/selectors';
import type { AppState } from '../../store/state';
import { closeBoard } from '../live-events/open-board';
import { isStillOpen, putIfStillOpen } from '../steps/boards';
import { insist } from '../steps/insist';
import { readState } from '../steps/state';
import { putOwnChange, withNews } from '../steps/with-news';
import { noAnswer, WorkflowFailure, workflow } from '../workflow';

/** What others, or the user, do to the list as a whole, and to single pages. */
const listChanges: AppAction['type'][] = ['SET_PAGES', 'ADD_PAGES', 'DELETE_PAGES'];
const pageChanges: AppAction['type'][] = [
  'SET_PAGE_NAME',
  'SET_PAGE_LANDING_RECT',
  'SET_PAGE_RECT_AND_CONTENT_RECT',
  'UPDATE_PAGE_PREVIEW',
];

export const loadPages = workflow<'SAGA_LOAD_PAGES'>({
  *steps(action) {
    const { board, isCatchUp } = action;
    if (!board.boardId) return noAnswer;
    const ask = () => orSetIdle(board, listPages(board));
    const listed = yield* isCatchUp ? insist(ask, isOpen(board), action) : ask();
    if (!listed) return noAnswer;
    // All boards on drives have pages. The device doesn't know them before it has the board's file.
    if (listed.pages.length === 0 && isDriveSource(board.source)) return;

    const { landingPageId } = (yield* readState()).ui;
    yield* listed.putReply(actions.quill.setPages(listed.pages, landingPageId));
    for (const change of listed.news) yield* put(change);
    // The device's pages may be there already, with the first of them in view, or in use.
    const isInUse = hasGoneOn(yield* readState());
    if (landingPageId && !isInUse) yield* put(actions.quill.setActivePageId(landingPageId));
    yield* put(actions.ui.clearLandingInfo());
  },
  log: (error, { board }) => `Failed to list pages in board '${board.boardId}': ${error}`,
  errorAs: 'data',
});

/** Notes a failure, unless pages are there already. */
function* orSetIdle<Reply>({ boardId, source }: BoardInfo, request: SagaGenerator<Reply>) {
  try {
    return yield* request;
  } catch (error) {
    const { quill } = yield* readState();
    const isUnknown = quill.pagesState === AsyncStates.PENDING;
    if (isUnknown) yield* putIfStillOpen(boardId, actions.quill.setQuillIdle());
    const isGone = error instanceof ApiError && error.isNotFound;
    if (isGone && isPlimSource(source) && !(yield* mayExist(boardId))) yield* closeBoard(boardId);
    throw error;
  }
}

/** What stands before the service may say for a moment that nothing is there. */
function* mayExist(boardId: string) {
  try {
    const { boards } = yield* call(getApi().getBoardByIds, { boardIds: [boardId] });
    return boards.length > 0;
  } catch {
    return true;
  }
}

const isOpen =
  ({ boardId }: BoardInfo) =>
  ({ channel }: AppState) =>
    channel.activeBoard.boardId === boardId;

/** Asks until the answer knows of every page that came, went or moved; gives none for a board left. */
function* listPages(board: BoardInfo) {
  const { boardId, boardType } = board;
  while (true) {
    const { reply, news, putReply } = yield* withNews(
      call(getApi().listPages, { boardId, boardType }),
      [...listChanges, ...pageChanges],
      (_change, now) => isOpen(board)(now),
    );
    const now = yield* readState();
    if (!isOpen(board)(now)) return undefined;
    const ofPages = news.filter(({ type }) => pageChanges.includes(type));
    if (ofPages.length === news.length || hasSamePages(reply.pages, now.quill.pages)) {
      return { pages: reply.pages, news: ofPages, putReply };
    }
  }
}

/** The device's copy shows until the board's source has answered. */
export const loadLocalPages = workflow<'SAGA_LOAD_LOCAL_PAGES'>({
  *steps({ board: { boardId, boardType } }) {
    if (!boardId) return noAnswer;
    const { copy } = yield* race({
      copy: call(listLocalPages, boardId, boardType),
      newer: take('SET_PAGES'),
    });
    if (!copy) return noAnswer;
    // That the device has none says nothing of the board.
    if (copy.pages.length === 0) throw new WorkflowFailure({ data: 'No pages.' });
    if (yield* isStillOpen(boardId)) yield* putOwnChange(actions.quill.setPages(copy.pages, ''));
    return noAnswer;
  },
});

/** Not having a copy is common, and nothing to report. */
async function listLocalPages(boardId: string, boardType: BoardInfo['boardType']) {
  try {
    return await getLocalOrDriveApi(Sources.LOCAL).listPages({ boardId, boardType });
  } catch (error) {
    Log.errorNR(`Failed to list local pages in board '${boardId}': `, error);
    throw new WorkflowFailure({ data: error });
  }
}
