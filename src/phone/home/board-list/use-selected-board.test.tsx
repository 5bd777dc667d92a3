/*
 * Drives the hook that chooses the home's board against a real store, with the listing of pages
 * mocked. The state is changed by actions and by the hook's own select, and the tests compare the
 * selected board, its pages and the active board. Pages of the active board are expected to come
 * through the store, those of another board through the mocked call.
 */
import { act, waitFor } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { type AppAction, actions, type BoardInfo, getApi, IdleBoard, mockPage } from '#core';
import { sendNativeEvent } from '../../../../host/testing';
import { installPhone, startPages, withState } from '../../testing/phone';

// The phone is installed and the pages are started before the hook is imported, which is why the
// import is a dynamic one.
await installPhone();
const { router } = await import('../../router');
await startPages();
const { useSelectedBoard } = await import('./use-selected-board');

const { setActiveBoard, setBoards } = actions.channel;
const board = (boardId: string): BoardInfo => ({ ...IdleBoard, boardId, boardName: boardId });
const [a, b, c] = [board('a'), board('b'), board('c')];
const pageOf = (boardId: string) => ({ ...mockPage, boardId, pageId: `${boardId}1` });

beforeEach(() => {
  router.reset('modal');
  router.replace('HomePage', {});
  // Answers for whichever board is asked about, so a page such as b1 shows whose pages have
  // arrived.
  vi.spyOn(getApi(), 'listPages').mockImplementation(async ({ boardId }) => ({
    pages: [pageOf(boardId)],
  }));
});

function start(...boards: BoardInfo[]) {
  // No board is made active here; the hook has to do that itself from the list.
  const { store, use } = withState(setBoards(boards));
  const home = use(useSelectedBoard);
  const change = (action: AppAction) => act(() => store.dispatch(action));
  const active = () => store.getState().channel.activeBoard.boardId;
  return { store, home, change, active };
}

test('the first board is the active one, until another takes its place in the list', async () => {
  const { home, change, active } = start(a, b);
  expect([home.current.selected.boardId, active()]).toEqual(['a', 'a']);
  // Board a is gone from the list, so the first one left, b, is both selected and made active.
  change(setBoards([b, c]));
  expect([home.current.selected.boardId, active()]).toEqual(['b', 'b']);
  change(setBoards([]));
  // With an empty list both fall back on the idle board, whose id is empty.
  expect([home.current.selected.boardId, active()]).toEqual(['', '']);
});

test('a tapped board shows its own pages, and stays while others draw on the active one', async () => {
  const { store, home, change } = start(a, b);
  // Gives the active board a page of its own, so that the next check would notice it if it were
  // shown for b.
  change(actions.quill.setPages([pageOf('a')]));
  act(() => home.current.select(b));
  expect(home.current.pages).toEqual([]);
  await waitFor(() => expect(home.current.pages).toEqual([pageOf('b')]));
  // The pages of b are kept in the hook; the store still holds those of the active board.
  expect(store.getState().quill.pages).toEqual([pageOf('a')]);

  change(
    setBoards([
      { ...a, lastEditAt: 1 },
      { ...b, boardName: 'Renamed' },
    ]),
  );
  // The selection is looked up in the list by its id at each render, so the new name shows without
  // another tap.
  expect(home.current.selected.boardName).toBe('Renamed');
  // Board a was active already, so this is no news to follow and the user's choice of b stands.
  change(setActiveBoard(a));
  expect(home.current.selected.boardId).toBe('b');
});

test('a tapped board shows what others make of its pages', async () => {
  const { home, change } = start(a, b);
  act(() => home.current.select(b));
  await waitFor(() => expect(home.current.pages).toHaveLength(1));
  const pages = [pageOf('b'), { ...pageOf('b'), pageId: 'b2' }];
  vi.spyOn(getApi(), 'listPages').mockResolvedValue({ pages });
  // The changed record is what makes the hook ask again, as it gets no other word about the pages
  // of a board that isn't active.
  change(actions.channel.updateBoardFields('b', { pageCount: 2 }));
  // Until the new answer is in, the old page stays rather than an empty strip.
  expect(home.current.pages).toHaveLength(1);
  await waitFor(() => expect(home.current.pages).toEqual(pages));
});

test('pages that did not come are asked for with each tap', async () => {
  const { store, use } = withState(setBoards([a, b]));
  const dispatch = vi.spyOn(store, 'dispatch');
  const home = use(useSelectedBoard);
  vi.spyOn(getApi(), 'listPages').mockRejectedValueOnce(new Error('time-out'));
  // The awaited act lets the rejected call settle before the pages are checked.
  await act(async () => home.current.select(b));
  expect(home.current.pages).toEqual([]);
  // The selection is the same as before; it is the raised request count that starts a new call.
  act(() => home.current.select(b));
  await waitFor(() => expect(home.current.pages).toEqual([pageOf('b')]));

  act(() => home.current.select(a));
  // Board a is the active one, so its pages are asked for through the store instead of the mocked
  // call.
  expect(dispatch).toHaveBeenCalledWith(actions.channel.sagaLoadPages(a));
});

test('pages whose answer got lost come without another tap', async () => {
  const { home } = start(a, b);
  vi.spyOn(getApi(), 'listPages').mockRejectedValueOnce(new Error('time-out'));
  act(() => home.current.select(b));
  // The wait is longer than the default of one second, as the next try may come only after a pause
  // in real time.
  await waitFor(() => expect(home.current.pages).toEqual([pageOf('b')]), { timeout: 5000 });
});

test('the pages of the active board are asked for again, too', () => {
  const { store, use } = withState(setBoards([a]), setActiveBoard(a), actions.quill.setQuillIdle());
  const dispatch = vi.spyOn(store, 'dispatch');
  use(useSelectedBoard);
  act(() => sendNativeEvent('networkStateChanged', { connected: true }));
  // Nothing is tapped here, so within the hook the call can come only from the steady tries for
  // pages that failed to load.
  expect(dispatch).toHaveBeenCalledWith(actions.channel.sagaLoadPages(a));
});

test('beneath an open canvas the home leaves the active board alone', () => {
  const { home, change, active } = start(a, b);
  // Any scene other than the home stops the hook from following; a modal does as well as a canvas.
  act(() => router.push('ModalAlert', {}));
  change(setActiveBoard(c));
  change(setBoards([b]));
  expect(active()).toBe('c');
  act(() => router.pop());
  // Back at home, c is news but isn't in the list, and a is gone too. So the first board, b, is
  // selected and takes the place of c.
  expect([home.current.selected.boardId, active()]).toEqual(['b', 'b']);
});
