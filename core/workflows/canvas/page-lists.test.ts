import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addLocalOrDriveApi, getApi, resetLocalOrDriveApi } from '../../api/current-api';
import type { LocalOrDriveApi } from '../../api/sources/board-source';
import { mockPage, type PageInfo } from '../../model/boards/page-info';
import { actions } from '../../store/actions';
import { makeBoard } from '../../store/testing';
import { startStore } from '../testing';

type Pages = { pages: PageInfo[] };

const board = makeBoard('b');
const pagesOf = (...pageIds: string[]): Pages => ({
  pages: pageIds.map((pageId) => ({ ...mockPage, pageId })),
});

/** Answers the request for the pages, once it is made. */
const answer: Record<'device' | 'source', (pages: Pages) => void> = {
  device: () => {},
  source: () => {},
};
const wait = (place: keyof typeof answer) => () =>
  new Promise<Pages>((resolve) => {
    answer[place] = resolve;
  });

beforeEach(() => {
  const device: Partial<LocalOrDriveApi> = { listPages: wait('device') };
  addLocalOrDriveApi('local', device as LocalOrDriveApi);
  vi.spyOn(getApi(), 'listPages').mockImplementation(wait('source'));
});
afterEach(() => {
  vi.restoreAllMocks();
  resetLocalOrDriveApi();
});

function open() {
  const store = startStore(
    actions.channel.setActiveBoard(board),
    actions.ui.setLandingInfo({ pageId: 'two' }),
  );
  const device = vi.fn();
  const source = vi.fn();
  store.dispatch(actions.channel.sagaLoadLocalPages(board, device));
  store.dispatch(actions.channel.sagaLoadPages(board, source));
  return { store, device, source };
}
const shown = ({ store }: ReturnType<typeof open>) => {
  const { pages, activePageId } = store.getState().quill;
  return [pages.map(({ pageId }) => pageId).join(), activePageId];
};

test("the device's pages fill the time until the source's arrive", async () => {
  const opening = open();
  answer.device(pagesOf('one', 'two'));
  await vi.waitFor(() => expect(shown(opening)).toEqual(['one,two', 'one']));
  answer.source(pagesOf('one', 'two', 'three'));
  await vi.waitFor(() => expect(opening.source).toHaveBeenCalledWith({ errMsg: 'success' }));
  expect(shown(opening)).toEqual(['one,two,three', 'two']);
  expect(opening.store.getState().ui.landingPageId).toBe('');
  expect(opening.device).not.toHaveBeenCalled();
});

test("the device's pages never replace the source's", async () => {
  const opening = open();
  answer.source(pagesOf('one', 'two', 'three'));
  await vi.waitFor(() => expect(opening.source).toHaveBeenCalled());
  answer.device(pagesOf('one'));
  await new Promise(setImmediate);
  expect(shown(opening)).toEqual(['one,two,three', 'two']);
});

test('pages of a board that was left are dropped', async () => {
  const opening = open();
  opening.store.dispatch(actions.channel.setActiveBoard(makeBoard('other')));
  answer.source(pagesOf('one'));
  answer.device(pagesOf());
  await vi.waitFor(() =>
    expect(opening.device).toHaveBeenCalledWith({ errMsg: 'failed', data: 'No pages.' }),
  );
  expect(shown(opening)).toEqual(['', '']);
  expect(opening.source).not.toHaveBeenCalled();
});
