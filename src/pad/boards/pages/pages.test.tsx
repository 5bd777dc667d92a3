/*
 * Checks what the hooks for pages, frames and the choice of a view do to the store, which sagas
 * they start and what the user is told. The tests build their state with canvas, take a hook
 * through use and then read started, toasts or takeTexts. Setting work.outcome to an errMsg makes
 * the work that follows fail, so one test can go through success and failure in turn. The tests of
 * the choice of a view call its two halves by hand: useSetPageView begins it, and useOnSetView
 * stands for the canvas that hands back its edges.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, test, vi } from 'vitest';
import {
  type AppAction,
  actions,
  type BoardInfo,
  EditFrame,
  EventBus,
  guestSocketHandler,
  IdleBoard,
  mockPage,
  PageFrame,
  PageFrames,
  PendingViewTypes,
  Rect,
} from '#core';
import { Guest } from '#protocol';
import { installModules } from '../../../../host/testing';
import { toastEventNames } from '../../kit';
import { atWork } from '../../testing/at-work';
import { useDeleteFrames, useDeletePageFrame } from './frame-actions';
import * as pages from './page-actions';
import { useOnSetView, useSetPageView } from './pending-view';

const { channel, quill } = actions;

// Takes down what was rendered and gives spied methods such as setPageOrder their own code back,
// so that no test counts the calls of another.
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

/**
 * Left, top, right and bottom in the order of the callback. The four numbers differ, so a mix-up
 * shows: a frame made of them must have left 1 and bottom 4.
 */
const edges = [1, 2, 3, 4] as const;
/**
 * The fields come last and so win over the id 'b', which lets a test turn to another board.
 */
const board = (fields: Partial<BoardInfo> = {}): BoardInfo => ({
  ...IdleBoard,
  boardId: 'b',
  ...fields,
});
/**
 * Spreading the string gives one page for each letter: 'ABCD' becomes four pages, with 'A' as the
 * active one.
 */
const listed = (ids: string) =>
  quill.setPages(
    [...ids].map((pageId) => ({ ...mockPage, pageId })),
    'A',
  );

/** A board whose pages are named by letters, with the first one open. */
const canvas = (fields?: Partial<BoardInfo>, ...more: AppAction[]) =>
  atWork(channel.setActiveBoard(board(fields)), listed('ABCD'), quill.setPageReady(true), ...more);

test('a page is added, one at a time, as long as there is room', async () => {
  // With 99 pages there is room for exactly one more below the limit of 100.
  const { store, started, use, takeTexts, work } = await canvas({ pageCount: 99 });
  const create = use(pages.useOnCreateNewPage);
  create({ insertAtId: 'B' });
  // This call comes while the first is still under way and starts nothing, so the only entry in
  // started is the one with insertAtId 'B'.
  create();
  expect(started).toMatchObject([{ boardId: 'b', insertAtId: 'B', activateNewPage: true }]);
  expect(await takeTexts()).toEqual(['Page added']);
  work.outcome = { errMsg: 'failed' };
  const callback = vi.fn();
  create({ activateNewPage: false, callback });
  expect(await takeTexts()).toEqual(['Couldn’t add a page']);
  // The callback is given the outcome of a failed attempt too, not just of a good one.
  expect(callback).toHaveBeenCalledWith(work.outcome);

  store.dispatch(channel.setActiveBoard(board({ pageCount: 100 })));
  create();
  // Each refused attempt is told to the user. Were the first refusal to count as work under way,
  // the second would stay silent and one text would be missing.
  create();
  const full = 'A canvas can’t have more than 100 pages';
  expect(await takeTexts()).toEqual([full, full]);
  // The two are the page that was added and the one that failed; a full canvas starts no work at
  // all.
  expect(started).toHaveLength(2);
});

test('pages are duplicated and deleted, and the user hears how it went', async () => {
  const { use, takeTexts, work } = await canvas();
  const [clone, remove] = [use(pages.useClonePages), use(pages.useDeletePages)];
  // Four calls give only three texts, because duplicating an empty list says nothing. The name
  // hides the act of the testing library within this test.
  const act = async () => {
    await clone(['A']);
    await clone([]);
    remove(['A']);
    remove(['A', 'B']);
    return takeTexts();
  };
  expect(await act()).toEqual(['Page duplicated', 'Page deleted', '2 pages deleted']);
  // The data 'limit' picks the text about 100 pages for duplicating, while deleting has one text
  // for its failure, whether one page or two were to go.
  work.outcome = { errMsg: 'failed', data: 'limit' };
  const failed = 'Couldn’t delete the page';
  expect(await act()).toEqual(['That would make more than 100 pages', failed, failed]);
});

test('a page is duplicated with the picture that is still on its way to the service', async () => {
  const { started, use, takeTexts } = await canvas();
  // The fake module reads this variable at each call, so the test can let the steps be sent while
  // the duplication is already waiting.
  let isUnsent = true;
  installModules({ OfflineModule: { hasUnsentSteps: async () => isUnsent } });
  // The promise is kept and awaited only at the end: it can't settle while there are unsent steps,
  // and awaiting it here would hang the test.
  const cloning = use(pages.useClonePages)(['A']);
  expect(await takeTexts()).toEqual(['Duplicating…']);
  expect(started).toEqual([]);
  isUnsent = false;
  await cloning;
  expect(started).toMatchObject([{ type: 'SAGA_CLONE_PAGES', boardId: 'b', pageIds: ['A'] }]);
});

// The page takes the place that the other had in the old list: A goes to the third place of ABCD,
// which gives BCAD, and D to the second, which gives ADBC. A place that isn't in the list means
// the end, as in ACDB, and an unknown page leaves the order alone.
test.each([
  ['A', 'C', 'BCAD'],
  ['D', 'B', 'ADBC'],
  ['B', 'X', 'ACDB'],
  ['X', 'B', 'ABCD'],
])('page %s takes the place of %s', async (page, place, order) => {
  const { store, use } = await canvas();
  // The empty implementation keeps the call from the real socket and still records it.
  const send = vi.spyOn(guestSocketHandler, 'setPageOrder').mockImplementation(() => {});
  const keep = vi.fn(async () => {});
  installModules({ OfflineModule: { setPageOrder: keep } });
  const move = use(pages.useSetPageOrder);
  move(page, place);
  expect(
    store
      .getState()
      .quill.pages.map(({ pageId }) => pageId)
      .join(''),
  ).toBe(order);
  // The order is sent as the page and its place, not as a list, and this holds for the rows with
  // the unknown X as well.
  expect(send).toHaveBeenCalledExactlyOnceWith(page, place);

  store.dispatch(channel.setActiveBoard(board({ boardId: 'OFFLINE__1' })));
  move(page, place);
  expect(keep).toHaveBeenCalledExactlyOnceWith('OFFLINE__1', page, place);
  // Still the one call from before: on the board 'OFFLINE__1' the order goes to the OfflineModule
  // instead of the socket.
  expect(send).toHaveBeenCalledOnce();
});

test('with its overview a page is deleted, and its other frames need no deletion', async () => {
  const { started, use } = await canvas();
  const frames = [
    { pageId: 'A', frameId: 'overview' },
    { pageId: 'A', frameId: 'f2' },
    { pageId: 'B', frameId: 'f3' },
  ];
  // Deleting the overview of A deletes page A, and f2 goes with it. Only f3 on page B is left to
  // be deleted as a frame.
  use(useDeleteFrames)(frames);
  expect(started).toMatchObject([
    { type: 'SAGA_DELETE_PAGES', pageIds: ['A'] },
    { type: 'SAGA_DELETE_FRAMES', frames: [{ boardId: 'b', pageId: 'B', frameId: 'f3' }] },
  ]);
});

const framesOfA = (...frames: Partial<PageFrame>[]) =>
  quill.setFrames([
    new PageFrames(
      'A',
      frames.map((fields) => new PageFrame(fields)),
    ),
  ]);

test('a view is chosen on the canvas, after which the tool in hand is the one from before', async () => {
  const [onPendingView, onSetView] = [vi.fn(), vi.fn()];
  installModules({ CanvasModule: { onPendingView, onSetView } });
  const { store, started, toasts, use, takeTexts } = await canvas(
    {},
    framesOfA({ frameId: 'overview' }, { frameId: 'f' }),
    quill.setCanvasMode('stroke'),
  );
  // Both hooks share the state of the choice that lies outside of them, so what choose begins,
  // take can end.
  const [choose, take] = [use(useSetPageView), use(useOnSetView)];
  const mode = () => [store.getState().quill.canvasMode, store.getState().ui.pendingViewType];

  choose({ pageId: 'A' });
  // Without an index the new frame goes after the two that page A has, so the index is 2.
  expect(store.getState().quill.addFrameIndex).toBe(2);
  expect(mode()).toEqual(['pointer/select', 'addFrame']);
  // A second choice while the first is pending. Its toast has the same key, and the tool to return
  // to must stay 'stroke' and not become the pointer of the first choice.
  choose({ pageId: 'A', frameId: 'f', type: PendingViewTypes.EDITFRAME });
  expect(toasts.at(-1)).toMatchObject({ key: toasts[0]?.key, autoHide: false });
  toasts.at(-1)?.negativeCallback?.();
  expect(onPendingView).toHaveBeenLastCalledWith(false, 'f');
  expect(mode()).toEqual(['stroke', '']);

  choose({ pageId: 'A', index: 1 });
  // Accepting only asks the canvas for its view. The kind of the choice stays pending until take
  // is called with the edges.
  toasts.at(-1)?.positiveCallback?.();
  expect(onSetView).toHaveBeenCalledOnce();
  take('', ...edges);
  expect(mode()).toEqual(['stroke', '']);
  // Nothing is pending any more, so these edges start no second frame.
  take('', ...edges);
  // The index 1 went into the store as addFrameIndex; the frame itself goes out without one.
  expect(started).toMatchObject([
    { type: 'SAGA_ADD_PAGE_FRAME', frame: { pageId: 'A', left: 1, bottom: 4, index: undefined } },
  ]);
  await takeTexts();
});

// Each row changes one of the four things that make up the place of a choice: the board, the page,
// the home and whether the user is led by a guest.
test.each([
  ['board', channel.setActiveBoard(board({ boardId: 'c' }))],
  ['page', quill.setActivePageId('B')],
  ['home', actions.ui.setHomeVisible(true)],
  ['guide', actions.team.setFollowedGuestId('ada')],
])('the choice of a view ends when another %s comes', async (_, change) => {
  const onPendingView = vi.fn();
  installModules({ CanvasModule: { onPendingView } });
  // The home is hidden at the start, or showing it later would change nothing, and 'ada' must be
  // among the guests before she can be followed.
  const { store, started, use } = await canvas(
    {},
    quill.setCanvasMode('stroke'),
    actions.ui.setHomeVisible(false),
    actions.team.setGuests([new Guest().setGuestId('ada')], 'me'),
  );
  const hidden: string[] = [];
  EventBus.default.addListener(toastEventNames.HIDE_TOAST, ({ key }) => hidden.push(key));
  use(useSetPageView)({ pageId: 'A' });
  store.dispatch(change);
  expect(store.getState()).toMatchObject({
    quill: { canvasMode: 'stroke' },
    ui: { pendingViewType: '' },
  });
  expect(onPendingView).toHaveBeenLastCalledWith(false, '');
  // Exactly one entry: the change ends the choice once, although ending it dispatches further
  // actions.
  expect(hidden).toEqual(['pending-view']);
  // Edges that arrive after the end are dropped, because no kind of view is pending.
  use(useOnSetView)('', ...edges);
  expect(started).toEqual([]);
});

test('a view of another page is chosen once that page is there, if the user still wants it', async () => {
  installModules({ CanvasModule: { onPendingView() {} } });
  const { store, use } = await canvas();
  const choose = use(useSetPageView);
  const pending = () => store.getState().ui.pendingViewType;
  choose({ pageId: 'B' });
  // Page B is open but not ready, so the choice has not begun yet.
  expect([store.getState().quill.activePageId, pending()]).toEqual(['B', '']);
  // Turning to C gives up the wait for B. The page that becomes ready next is C, and no choice may
  // start on it.
  store.dispatch(quill.setActivePageId('C'));
  store.dispatch(quill.setPageReady(true));
  expect(pending()).toBe('');

  choose({ pageId: 'B' });
  // Going home gives up the wait as well, even though B is still the active page.
  store.dispatch(actions.ui.setHomeVisible(true));
  store.dispatch(quill.setPageReady(true));
  expect(pending()).toBe('');
  store.dispatch(actions.ui.setHomeVisible(false));

  choose({ pageId: 'D' });
  // The later choice replaces the wait for D, so just the landing view begins once B is ready.
  choose({ pageId: 'B', type: PendingViewTypes.LANDINGVIEW });
  store.dispatch(quill.setPageReady(true));
  expect(pending()).toBe('landingView');
});

test('what can’t be done to pages and frames doesn’t end without a word', async () => {
  installModules({ CanvasModule: { onPendingView() {} } });
  const { use, takeTexts, toasts, work } = await canvas({}, framesOfA({ frameId: 'overview' }));
  const [choose, take] = [use(useSetPageView), use(useOnSetView)];
  const setView = (type: PendingViewTypes) => {
    choose({ pageId: 'A', frameId: 'f', type });
    // Forgets the toast of the choice itself, so that only what follows the failure is counted.
    toasts.length = 0;
    take('f', ...edges);
  };
  work.outcome = { errMsg: 'failed' };
  const said: unknown[] = [];
  for (const act of [
    () => setView(PendingViewTypes.ADDFRAME),
    () => setView(PendingViewTypes.EDITFRAME),
    () => use(useDeletePageFrame)('A', 'f'),
    () => use(useDeleteFrames)([{ pageId: 'A', frameId: 'f' }]),
    () => use(pages.useNamePage)('A', 'Harbour'),
    () => use(pages.useRemovePageLandingView)('A'),
  ]) {
    // One action at a time, with its texts taken at once, so that each text in said belongs to the
    // action in the same place of the list.
    act();
    said.push(await takeTexts());
  }
  expect(said).toEqual([
    ['Couldn’t add the frame'],
    ['Couldn’t change the frame'],
    ['Couldn’t delete the frame'],
    ['Couldn’t delete the frame'],
    ['Couldn’t rename the page'],
    ['Couldn’t change the first view'],
  ]);
});

test('whoever chooses a view is led away from it by nobody', async () => {
  installModules({ CanvasModule: { onPendingView() {} } });
  const { store, use } = await canvas();
  const ada = new Guest().setGuestId('ada');
  store.dispatch(actions.team.setGuests([ada], 'me'));
  store.dispatch(actions.team.setFollowedGuestId('ada'));
  use(useSetPageView)({ pageId: 'A' });
  // Choosing pauses the following and doesn't end it: 'ada' stays the followed guest.
  expect(store.getState().team.followPaused).toBe(true);
});

test('who turns to a page that somebody else has just deleted goes on with the open one', async () => {
  const { store, use } = await canvas();
  use(pages.useSetBoardActivePage)('deleted');
  // The page must stay ready. An unknown id that made it unready would leave the user waiting for
  // a page that never comes.
  expect(store.getState().quill).toMatchObject({ activePageId: 'A', pageReady: true });
  use(useSetPageView)({ pageId: 'deleted', type: PendingViewTypes.LANDINGVIEW });
  expect(store.getState().quill).toMatchObject({ activePageId: 'A', pageReady: true });
});

test('where people come to the page can become its first frame, in place of the overview', async () => {
  const { store, started, toasts, use, work } = await canvas(
    {},
    framesOfA({ frameId: 'overview' }),
  );
  use(useSetPageView)({ pageId: 'A', type: PendingViewTypes.LANDINGVIEW });
  // The checkbox is part of the toast, so the node is rendered by itself, with the store that it
  // reads and writes.
  render(<Provider store={store}>{toasts[0]?.bottomNode}</Provider>);
  const box = screen.getByRole('checkbox', { name: 'Also add it to the presentation' });
  // The box is ticked at first. One press clears it and the next ticks it again, so the frame is
  // added below.
  act(() => void fireEvent.click(box));
  expect(box.getAttribute('aria-checked')).toBe('false');
  act(() => void fireEvent.click(box));

  use(useOnSetView)('', ...edges);
  expect(started).toEqual([
    expect.objectContaining({ pageId: 'A', rect: new Rect(...edges) }),
    expect.objectContaining({ frame: new EditFrame('b', 'A', { frameId: 'overview' }) }),
    expect.objectContaining({ frame: expect.objectContaining({ left: 1, index: 1 }) }),
  ]);

  // Without the frame, the presentation still has the page.
  work.outcome = { errMsg: 'failed' };
  use(useSetPageView)({ pageId: 'A', type: PendingViewTypes.LANDINGVIEW });
  use(useOnSetView)('', ...edges);
  const overview = new EditFrame('b', 'A', { frameId: 'overview', skip: true });
  // The last request comes only after the failure is known, hence the wait.
  await vi.waitFor(() => expect(started.at(-1)).toMatchObject({ frame: overview }));
});
