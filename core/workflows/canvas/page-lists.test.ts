/*
 * Plays the device's and the source's page lists against each other, in different orders, on one
 * store. Both requests hang on promises whose resolvers are kept in a shared record, so each test
 * decides who answers and when. Opening a board dispatches both loads with 'two' as the landing
 * page, and the checks then read the page ids and the active page from the state.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addLocalOrDriveApi, getApi, resetLocalOrDriveApi } from '../../api/current-api';
import type { LocalOrDriveApi } from '../../api/sources/board-source';
import { mockPage, type PageInfo } from '../../model/boards/page-info';
import type { BoardSource } from '../../model/boards/sources';
import { type AppAction, actions } from '../../store/actions';
import { makeBoard } from '../../store/testing';
import { startStore } from '../testing';

const { channel, quill } = actions;
type Pages = { pages: PageInfo[] };

const board = makeBoard('b');
const pagesOf = (...pageIds: string[]): Pages => ({
  pages: pageIds.map((pageId) => ({ ...mockPage, pageId })),
});

/** Answers the request for the pages, once it is made. */
const answer: Record<'device' | 'source', (pages: Pages) => void> = {
  // Does nothing until a request has put its resolver here, so an answer given too early is lost.
  device: () => {},
  source: () => {},
};
/**
 * Each request overwrites the resolver of the one before, so an answer reaches only the latest. A
 * load that asks twice therefore has to be answered twice.
 */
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

function open(opened = board) {
  const store = startStore(
    channel.setActiveBoard(opened),
    actions.ui.setLandingInfo({ pageId: 'two' }),
  );
  const device = vi.fn();
  const source = vi.fn();
  // The device's load starts first and is already waiting for a SET_PAGES when the source's list
  // arrives, which is what ends it.
  store.dispatch(channel.sagaLoadLocalPages(opened, device));
  store.dispatch(channel.sagaLoadPages(opened, source));
  return { store, device, source };
}
const shown = ({ store }: ReturnType<typeof open>) => {
  const { pages, activePageId } = store.getState().quill;
  return [pages.map(({ pageId }) => pageId).join(), activePageId];
};

test("the device's pages fill the time until the source's arrive", async () => {
  const opening = open();
  answer.device(pagesOf('one', 'two'));
  // The device's list is put without a landing page, so its first page is in view. Only the
  // source's list leads on to 'two'.
  await vi.waitFor(() => expect(shown(opening)).toEqual(['one,two', 'one']));
  answer.source(pagesOf('one', 'two', 'three'));
  await vi.waitFor(() => expect(opening.source).toHaveBeenCalledWith({ errMsg: 'success' }));
  expect(shown(opening)).toEqual(['one,two,three', 'two']);
  expect(opening.store.getState().ui.landingPageId).toBe('');
  // Showing the copy is not an answer to the caller: loadLocalPages calls back only when it fails.
  expect(opening.device).not.toHaveBeenCalled();
});

test('who works on the pages of the device already stays there', async () => {
  const opening = open();
  answer.device(pagesOf('one', 'two'));
  await vi.waitFor(() => expect(shown(opening)).toEqual(['one,two', 'one']));
  // Stands for a user at work. The list still grows to three pages, but the landing page no longer
  // takes them away from 'one'.
  opening.store.dispatch(quill.setCanvasPointerDown(true));
  answer.source(pagesOf('one', 'two', 'three'));
  await vi.waitFor(() => expect(opening.source).toHaveBeenCalled());
  expect(shown(opening)).toEqual(['one,two,three', 'one']);
});

test.each<[outcome: string, source: BoardSource, reply: Pages | Error, state: string]>([
  ['a refusal', 'plim', new Error('cut off'), 'IDLE'],
  ['a board without pages', 'plim', pagesOf(), 'DONE'],
  ['a drive whose file is not here yet', 'google', pagesOf(), 'PENDING'],
])('it stays open which pages there are until somebody knows: %s', async (_, source, ...rest) => {
  const [reply, state] = rest;
  const opening = open({ ...board, source });
  const pagesState = () => opening.store.getState().quill.pagesState;
  // An empty copy makes the device's load fail without touching the state, hence PENDING until the
  // source has spoken.
  answer.device(pagesOf());
  await vi.waitFor(() => expect(opening.device).toHaveBeenCalled());
  expect(pagesState()).toBe('PENDING');
  // Resolving a promise with a rejected one makes it reject too, so the same resolver can also
  // deliver a failure.
  answer.source(reply instanceof Error ? (Promise.reject(reply) as never) : reply);
  await vi.waitFor(() => expect(opening.source).toHaveBeenCalled());
  expect(pagesState()).toBe(state);
});

test("the device's pages never replace the source's", async () => {
  const opening = open();
  answer.source(pagesOf('one', 'two', 'three'));
  await vi.waitFor(() => expect(opening.source).toHaveBeenCalled());
  answer.device(pagesOf('one'));
  // Lets the pending promise callbacks run first. Without it the check would pass even if the late
  // copy were about to replace the list.
  await new Promise(setImmediate);
  expect(shown(opening)).toEqual(['one,two,three', 'two']);
});

test.each<[string, AppAction[], pageIds: string]>([
  ['added', [quill.addPages(pagesOf('new').pages), quill.setActivePageId('new')], 'one,two,new'],
  ['deleted', [quill.deletePages(['one'])], 'two'],
  ['moved', [quill.setPages(pagesOf('two', 'one').pages)], 'two,one'],
  ['renamed', [quill.setPageName('two', 'Plan')], 'one,Plan'],
])('a page %s while the list is on its way stays so', async (_, changes, expected) => {
  const { store } = open();
  answer.source(pagesOf('one', 'two'));
  await vi.waitFor(() => expect(store.getState().quill.pages).toHaveLength(2));

  const told = vi.fn();
  store.dispatch(channel.sagaLoadPages(board, told));
  changes.forEach(store.dispatch);
  const { pages, activePageId } = store.getState().quill;
  // This list is from before the change. Where a page was added, deleted or moved it differs from
  // the store, so the load asks again; a new name is simply put on top of it.
  answer.source(pagesOf('one', 'two'));
  await new Promise(setImmediate);
  // Answers the second request with the list as the user left it. After a rename there is no
  // second request, and this does nothing.
  answer.source({ pages });
  await vi.waitFor(() => expect(told).toHaveBeenCalledWith({ errMsg: 'success' }));
  const { quill: canvas } = store.getState();
  expect(canvas.pages.map(({ name, pageId }) => name || pageId).join()).toBe(expected);
  expect(canvas.activePageId).toBe(activePageId);
});

test('pages of a board that was left are dropped', async () => {
  const opening = open();
  opening.store.dispatch(channel.setActiveBoard(makeBoard('other')));
  answer.source(pagesOf('one'));
  // An empty copy fails even for a board that was left, and that callback gives the test something
  // to wait for.
  answer.device(pagesOf());
  await vi.waitFor(() =>
    expect(opening.device).toHaveBeenCalledWith({ errMsg: 'failed', data: 'No pages.' }),
  );
  expect(shown(opening)).toEqual(['', '']);
  expect(opening.source).not.toHaveBeenCalled();
});
