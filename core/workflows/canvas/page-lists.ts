import { call, put, race, take } from 'typed-redux-saga';
import { getApi, getLocalOrDriveApi } from '../../api/current-api';
import { Log } from '../../base/logging/log';
import type { BoardInfo } from '../../model/boards/board-info';
import { Sources } from '../../model/boards/sources';
import { actions } from '../../store/actions';
import { isStillOpen, putIfStillOpen } from '../steps/boards';
import { readState } from '../steps/state';
import { noAnswer, WorkflowFailure, workflow } from '../workflow';

export const loadPages = workflow<'SAGA_LOAD_PAGES'>({
  *steps({ board: { boardId, boardType } }) {
    if (!boardId) return noAnswer;
    const { pages } = yield* call(getApi().listPages, { boardId, boardType });
    if (!(yield* isStillOpen(boardId))) return noAnswer;

    const { landingPageId } = (yield* readState()).ui;
    yield* put(actions.quill.setPages(pages, landingPageId));
    // The device's pages may be there already, with the first of them in view.
    if (landingPageId) yield* put(actions.quill.setActivePageId(landingPageId));
    yield* put(actions.ui.clearLandingInfo());
  },
  log: (error, { board }) => `Failed to list pages in board '${board.boardId}': ${error}`,
  errorAs: 'data',
});

/** The device's copy shows until the board's source has answered. */
export const loadLocalPages = workflow<'SAGA_LOAD_LOCAL_PAGES'>({
  *steps({ board: { boardId, boardType } }) {
    if (!boardId) return noAnswer;
    const { copy } = yield* race({
      copy: call(listLocalPages, boardId, boardType),
      newer: take('SET_PAGES'),
    });
    if (!copy) return noAnswer;
    yield* putIfStillOpen(boardId, actions.quill.setPages(copy.pages, ''));
    if (copy.pages.length === 0) throw new WorkflowFailure({ data: 'No pages.' });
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
