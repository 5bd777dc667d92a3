/*
 * Runs the page and frame workflows against a real store with a mocked API. The cases centre on
 * what happens between request and answer: other requests, other people's changes, the user moving
 * on, or an answer that gets lost. Mocks often dispatch actions before they resolve, which places
 * those actions exactly in that gap. Results are read from the callback's outcome, the page list,
 * the active page or frame, and the board's page count.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { getApi } from '../../api/current-api';
import { ApiError } from '../../base/errors';
import { createPosition } from '../../model/annotations/position';
import { mockPage, type PageInfo } from '../../model/boards/page-info';
import { EditFrame, PageFrame, PageFrames } from '../../model/frames/page-frame';
import { actions } from '../../store/actions';
import { makeBoard } from '../../store/testing';
import { outcomeOf, startStore } from '../testing';

const api = getApi();
const makePage = (pageId: string): PageInfo => ({ ...mockPage, pageId });
const pageIdsOf = ({ quill }: ReturnType<ReturnType<typeof startStore>['getState']>) =>
  quill.pages.map(({ pageId }) => pageId);

/**
 * The page count starts out equal to the number of pages, so a test can follow both from the same
 * beginning.
 */
const startWith = (boardId: string, ...pageIds: string[]) =>
  startStore(
    actions.channel.setBoards([makeBoard(boardId, { pageCount: pageIds.length })], boardId),
    actions.quill.setPages(pageIds.map(makePage), ''),
  );

// Failing workflows log through console.error. It is silenced here, and the spy lets a test count
// the messages.
beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}));
afterEach(() => void vi.restoreAllMocks());

test('pages made at the same time all count, and the last is shown', async () => {
  const store = startWith('b', 'one', 'two');
  // Names each page after the place it was asked for, so the final order shows whether both went
  // where they should.
  vi.spyOn(api, 'createPage').mockImplementation(async ({ insertAtId }) =>
    makePage(`before ${insertAtId}`),
  );
  const { sagaCreatePage } = actions.quill;
  // Both start from the same two pages and neither knows of the other. The count still has to end
  // at 2 + 1 + 1 = 4. Only the second asks for its page to be shown, hence 'before one' is active.
  const outcomes = await Promise.all([
    outcomeOf(store, (callback) => sagaCreatePage('b', 'two', false, callback)),
    outcomeOf(store, (callback) => sagaCreatePage('b', 'one', true, callback)),
  ]);
  expect(outcomes).toEqual([{ errMsg: 'success' }, { errMsg: 'success' }]);
  const state = store.getState();
  expect(pageIdsOf(state)).toEqual(['before one', 'one', 'before two', 'two']);
  expect(state.quill.activePageId).toBe('before one');
  expect(state.channel.activeBoard.pageCount).toBe(4);
});

// With the answer lost, the list from the service decides. 'one' and 'two' were known before, so
// 'new' at the place asked for means success, and a list without an unknown page means failure.
test.each([
  ['is there all the same', 'two', ['one', 'new', 'two'], 'success'],
  ['came last', '', ['one', 'two', 'new'], 'success'],
  ['never was there', 'two', ['one', 'two'], 'failed'],
])('of a page whose answer got lost and that %s, its user hears the truth', async (...given) => {
  const [, insertAtId, listed, errMsg] = given;
  const store = startWith('b', 'one', 'two');
  // This is how fetch can fail without a response, which leaves open whether the service has made
  // the page. An ApiError, as in the test of a refused request, is an answer.
  vi.spyOn(api, 'createPage').mockRejectedValue(new TypeError('Failed to fetch'));
  vi.spyOn(api, 'listPages').mockResolvedValue({ pages: listed.map(makePage) });
  const outcome = await outcomeOf(store, (callback) =>
    actions.quill.sagaCreatePage('b', insertAtId, true, callback),
  );
  expect(outcome).toMatchObject({ errMsg });
  expect(pageIdsOf(store.getState())).toEqual(listed);
});

// The number of unknown pages has to fit the number of copies. Two copies are found in 'copy' and
// 'other' behind 'two', while a single page of somebody else's is not enough for them.
test.each([
  [['one'], ['one', 'copy', 'two'], 'success'],
  [['one', 'two'], ['one', 'two', 'copy', 'other'], 'success'],
  [['one', 'two'], ['one', 'two', 'of somebody else'], 'failed'],
  [['one'], ['one', 'two'], 'failed'],
])('of copies of %j whose answer got lost, their user hears the truth', async (...given) => {
  const [pageIds, listed, errMsg] = given;
  const store = startWith('b', 'one', 'two');
  vi.spyOn(api, 'clonePages').mockRejectedValue(new TypeError('Failed to fetch'));
  vi.spyOn(api, 'listPages').mockResolvedValue({ pages: listed.map(makePage) });
  const { sagaClonePages } = actions.quill;
  const outcome = await outcomeOf(store, (callback) => sagaClonePages('b', pageIds, callback));
  expect(outcome).toMatchObject({ errMsg });
});

// The frame asked for has its right edge at 9. Only a frame that has this edge and was not known
// before counts as the lost one: 'known' fails on its id, and the one at 5 on its edge.
test.each([
  ['new', 9, 'success'],
  ['known', 9, 'failed'],
  ['of somebody else', 5, 'failed'],
])('of a frame whose answer got lost its user hears the truth: %s', async (...given) => {
  const [frameId, right, errMsg] = given;
  const store = startWith('b', 'one', 'two');
  const known = new PageFrame({ frameId: 'known', right: 9 });
  // Puts the known frame in the store before the request, as otherwise it could not be told from a
  // new one.
  store.dispatch(actions.quill.setFrames([new PageFrames('one', [known])]));
  vi.spyOn(api, 'addFrame').mockRejectedValue(new TypeError('Failed to fetch'));
  const listed = [known, new PageFrame({ frameId, right })];
  vi.spyOn(api, 'getBoardFrames').mockResolvedValue([new PageFrames('one', listed)]);
  const added = new EditFrame('b', 'one', { right: 9 });
  const { sagaAddPageFrame } = actions.quill;
  const outcome = await outcomeOf(store, (callback) => sagaAddPageFrame(added, callback));
  expect(outcome).toMatchObject({ errMsg });
});

// Losing the open page to somebody else is not the user's own doing, so the new page may still
// open. Drawing, commenting or following a guest keeps the view where it is.
test.each([
  ['just waits', [], 'new'],
  ['loses the open page to somebody else', [actions.quill.deletePages(['one'])], 'new'],
  ['draws on', [actions.quill.setCanvasPointerDown(true)], 'one'],
  ['begins a comment', [actions.annotation.setActivePosition(0, createPosition())], 'one'],
  [
    'follows somebody',
    [
      actions.team.setGuests([new pb.Guest().setGuestId('g')], 'me'),
      actions.team.setFollowedGuestId('g'),
      actions.quill.setActivePageId('two'),
    ],
    'two',
  ],
])('a late new page opens only for who has nothing else in hand: one who %s', async (...given) => {
  const [, meanwhile, shown] = given;
  const store = startWith('b', 'one', 'two');
  // The actions run once the request is made and before it is answered, so the state asked from
  // and the state answered into differ by just these.
  vi.spyOn(api, 'createPage').mockImplementation(async () => {
    meanwhile.forEach(store.dispatch);
    return makePage('new');
  });
  const { sagaCreatePage } = actions.quill;
  await outcomeOf(store, (callback) => sagaCreatePage('b', '', true, callback));
  // The page joins the list in every case; only whether it opens depends on the user.
  expect(pageIdsOf(store.getState())).toContain('new');
  expect(store.getState().quill.activePageId).toBe(shown);
});

const frame = new EditFrame('b', 'one');
// Three outcomes are told apart: 'new' was activated, 'before' was left alone, and an empty id was
// cleared by turning the page without the new frame taking its place.
test.each([
  ['where its maker still is', [], 'new'],
  ['while they are on another page', [actions.quill.setActivePageId('two')], ''],
  ['while they present', [actions.ui.setPresentationOn(true)], 'before'],
])('a new frame becomes the active one %s', async (_, meanwhile, active) => {
  const store = startWith('b', 'one', 'two');
  store.dispatch(actions.quill.setActiveFrameId('before'));
  vi.spyOn(api, 'addFrame').mockImplementation(async () => {
    meanwhile.forEach(store.dispatch);
    return new PageFrame({ frameId: 'new' });
  });
  await outcomeOf(store, (callback) => actions.quill.sagaAddPageFrame(frame, callback));
  expect(store.getState().quill.activeFrameId).toBe(active);
});

test('a board on a drive gets no page before its own ones have come', async () => {
  const store = startStore(actions.channel.setActiveBoard(makeBoard('b', { source: 'google' })));
  const createPage = vi.spyOn(api, 'createPage').mockResolvedValue(makePage('new'));
  const create = () =>
    outcomeOf(store, (callback) => actions.quill.sagaCreatePage('b', '', true, callback));
  // The refusal comes before any request is built, so the service never hears of the page.
  expect(await create()).toEqual({ errMsg: 'failed' });
  expect(createPage).not.toHaveBeenCalled();
  // The arrival of the board's own pages lifts the refusal, and the same request now goes through.
  store.dispatch(actions.quill.setPages([makePage('one')], ''));
  expect(await create()).toEqual({ errMsg: 'success' });
  expect(pageIdsOf(store.getState())).toEqual(['one', 'new']);
});

test('a refused request changes nothing and is told once', async () => {
  const store = startWith('b', 'one');
  const before = store.getState();
  const deletePages = vi.spyOn(api, 'deletePages').mockRejectedValue(new ApiError('refused'));
  const { sagaDeletePages } = actions.quill;
  const request = () => outcomeOf(store, (callback) => sagaDeletePages('b', ['one'], callback));
  expect(await request()).toEqual({ errMsg: 'failed' });
  // Compares by identity, so even an equal copy of the state would fail here.
  expect(store.getState()).toBe(before);
  expect(console.error).toHaveBeenCalledExactlyOnceWith(
    '[E]',
    'Failed to delete pages: ApiError: refused',
  );

  deletePages.mockResolvedValue(undefined);
  expect(await request()).toEqual({ errMsg: 'success' });
  // The list may become empty here because 'b' has a service. Only a board without one is given a
  // fresh page.
  expect(pageIdsOf(store.getState())).toEqual([]);
});

test('a page that somebody else has deleted before is not counted twice', async () => {
  const store = startWith('b', 'one', 'two');
  vi.spyOn(api, 'deletePages').mockResolvedValue({ status: 200 });
  const { sagaDeletePages } = actions.quill;
  // 'gone' is not in the list, so just one page is taken off: 2 - 1 = 1, where counting the ids
  // would give 0.
  await outcomeOf(store, (callback) => sagaDeletePages('b', ['two', 'gone'], callback));
  expect(store.getState().channel.activeBoard.pageCount).toBe(1);
});

test('a board holds 100 pages at most', async () => {
  const pageIds = Array.from({ length: 99 }, (_, index) => `page ${index}`);
  const store = startWith('b', ...pageIds);
  const clonePages = vi.spyOn(api, 'clonePages').mockResolvedValue({ pages: [makePage('copy')] });
  const { sagaClonePages } = actions.quill;
  const clone = (...ids: string[]) =>
    outcomeOf(store, (callback) => sagaClonePages('b', ids, callback));
  // 99 + 2 = 101 is over the limit and is refused before a request is made. 99 + 1 = 100 just
  // fits.
  expect(await clone('page 1', 'page 2')).toEqual({ errMsg: 'failed', data: 'limit' });
  expect(clonePages).not.toHaveBeenCalled();
  expect(await clone('page 1')).toEqual({ errMsg: 'success' });
  expect(store.getState().channel.activeBoard.pageCount).toBe(100);
});

test('a board without a service never stays without a page', async () => {
  const store = startWith('OFFLINE1', 'one', 'two');
  vi.spyOn(api, 'deletePages').mockResolvedValue(undefined);
  vi.spyOn(api, 'createPage').mockResolvedValue(makePage('fresh'));
  store.dispatch(actions.quill.sagaDeletePages('OFFLINE1', ['one', 'two']));
  // The fresh page comes from a second workflow that the deletion dispatches, so it has to be
  // waited for. The count goes 2 - 2 + 1 = 1.
  await vi.waitFor(() => expect(store.getState().quill.activePageId).toBe('fresh'));
  expect(store.getState().channel.activeBoard.pageCount).toBe(1);
});
