import { call, put } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { isOfflineBoard } from '../../model/boards/board-info';
import { actions } from '../../store/actions';
import { changePageCount, isStillOpen, putIfStillOpen } from '../steps/boards';
import { readState } from '../steps/state';
import { WorkflowFailure, workflow } from '../workflow';

const MAX_PAGES = 100;

export const createPage = workflow<'SAGA_CREATE_PAGE'>({
  *steps({ boardId, insertAtId, activateNewPage }) {
    const page = yield* call(getApi().createPage, { boardId, insertAtId });
    if (yield* isStillOpen(boardId)) {
      yield* put(actions.quill.addPages([page], insertAtId));
      if (activateNewPage) yield* put(actions.quill.setActivePageId(page.pageId));
    }
    yield* changePageCount(boardId, 1);
  },
  log: (error) => `Failed to create page: ${error}`,
});

export const clonePages = workflow<'SAGA_CLONE_PAGES'>({
  *steps({ boardId, pageIds }) {
    const { quill } = yield* readState();
    if (quill.pages.length + pageIds.length > MAX_PAGES) {
      throw new WorkflowFailure(
        { data: 'limit' },
        'Failed to clone pages, size reached the 100 limit',
      );
    }
    const { pages } = yield* call(getApi().clonePages, { boardId, pageIds });
    yield* changePageCount(boardId, pages.length);
    if (yield* isStillOpen(boardId)) {
      const { channel } = yield* readState();
      yield* put(actions.channel.sagaLoadPages(channel.activeBoard));
    }
  },
  log: (error) => `Failed to clone page: ${error}`,
});

export const deletePages = workflow<'SAGA_DELETE_PAGES'>({
  *steps({ boardId, pageIds }) {
    yield* call(getApi().deletePages, { boardId, pageIds });
    yield* changePageCount(boardId, -pageIds.length);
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
    const { pages } = yield* call(getApi().undeletePages, { boardId, pageIds });
    yield* putIfStillOpen(boardId, actions.quill.addPages(pages, ''));
    yield* changePageCount(boardId, pages.length);
  },
  log: (error) => `Failed to undelete pages: ${error}`,
});

export const setPageName = workflow<'SAGA_SET_PAGE_NAME'>({
  *steps({ boardId, pageId, name }) {
    yield* call(getApi().setPageName, { boardId, pageId, name });
    yield* put(actions.quill.setPageName(pageId, name));
  },
  log: (error) => `Failed to set page name: ${error}`,
});

export const setPageLandingRect = workflow<'SAGA_SET_PAGE_LANDING_RECT'>({
  *steps({ boardId, pageId, rect }) {
    yield* call(getApi().setPageLandingRect, { boardId, pageId, rect });
    yield* put(actions.quill.setPageLandingRect(pageId, rect));
  },
  log: (error) => `Failed to set page landing rect: ${error}`,
});
