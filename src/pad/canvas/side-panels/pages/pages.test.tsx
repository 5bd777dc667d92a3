import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, type BoardInfo, guestSocketHandler, IdleBoard, mockPage } from '#core';
import { atWork } from '../../../testing/at-work';
import { installList } from '../testing';
import { PagePanel } from '.';
import { layoutOfPages } from './page-layout';

const { channel, quill, ui } = actions;

afterEach(cleanup);

/**
 * Each letter of ids becomes one page, so 'ABC' stands for three pages in that order. The result
 * is an action to dispatch: a shorter string later on plays the part of somebody deleting pages.
 */
const listed = (ids: string, activePageId = 'A') =>
  quill.setPages(
    [...ids].map((pageId) => ({ ...mockPage, pageId, name: `page ${pageId}` })),
    activePageId,
  );

async function openPanel({
  isFull = false,
  activePageId = 'A',
  ...board
}: Partial<BoardInfo> & { isFull?: boolean; activePageId?: string } = {}) {
  const list = installList();
  const work = await atWork(
    channel.setActiveBoard({ ...IdleBoard, boardId: 'b', isOwner: true, ...board }),
    listed('ABC', activePageId),
    ui.setSidePanelMode('pages'),
    ui.setSidePanelVisible(true),
  );
  work.draw(<PagePanel isFull={isFull} isAllHidden={false} setIsFull={() => {}} />);
  // The menu item exists only once the list has reported a tap on that page's menu, so the event
  // has to come before the click.
  const choose = async (menuOf: string, entry: string) => {
    await list.send({ key: 'tapMenu', itemId: menuOf });
    await act(async () => void fireEvent.click(screen.getByRole('menuitem', { name: entry })));
  };
  return { ...work, list, choose };
}

test.each([
  ['beside the canvas', 1366, false, false, 288, 210, 539],
  ['beside the canvas, with marks', 1366, false, true, 192, 210, 587],
  ['in a wide window', 1024, true, false, 185.6, 152.4, 16],
  ['in a wide window, with marks', 1024, true, true, 140.8, 152.4, 64],
  ['in a narrow window', 768, true, false, 172, 144.75, 16],
  ['in a narrow window, with marks', 768, true, true, 124, 144.75, 64],
])('pages fill their room %s', (_, windowWidth, isFull, isAdding, width, height, side) => {
  const { itemSize, sectionInset } = layoutOfPages({ windowWidth, isFull, isAdding });
  expect(itemSize.width).toBeCloseTo(width);
  expect(itemSize.height).toBeCloseTo(height);
  expect(sectionInset.left).toBeCloseTo(side);
});

// C is the third page of the only section, hence the aim [0, 2]. The list is aimed once, on
// opening; another active page later must not scroll it away from where the reader is.
test('a panel that takes the place of another begins where the page on show stands', async () => {
  const { list, store } = await openPanel({ activePageId: 'C' });
  expect(list.aims()).toEqual([[0, 2]]);
  act(() => void store.dispatch(quill.setActivePageId('B')));
  expect(list.aims()).toHaveLength(1);
});

// A new page is placed by the id it goes in front of, so "below B" is sent as C, the page that
// follows B.
test('pages are added where the menu says', async () => {
  const { choose, started } = await openPanel();
  await choose('B', 'Add page above');
  await choose('B', 'Add page below');
  await choose('C', 'Add page below');
  expect(started).toMatchObject(
    ['B', 'C', ''].map((insertAtId) => ({ insertAtId, activateNewPage: false })),
  );
});

test('a page is named without the blanks around its name', async () => {
  const { choose, started } = await openPanel();
  await choose('B', 'Rename');
  const field = screen.getByRole('textbox', { name: 'Rename' });
  expect(field).toHaveProperty('value', 'page B');
  fireEvent.change(field, { target: { value: '  Harbour ' } });
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Done' })));
  expect(started).toMatchObject([{ pageId: 'B', name: 'Harbour' }]);
});

// Choosing the entry starts a load of the pages, and the dialog reads the page from the store:
// when a new landingUrl arrives, the open picture changes with it.
test('the first view of a page is asked for again when it is looked at', async () => {
  const { store, choose, started } = await openPanel();
  await choose('B', 'First view');
  expect(started).toMatchObject([{ type: 'SAGA_LOAD_PAGES', board: { boardId: 'b' } }]);
  const landingUrl = 'https://service.example/new-view';
  act(() => void store.dispatch(quill.setPages([{ ...mockPage, pageId: 'B', landingUrl }], 'B')));
  const picture = screen.getByRole('dialog').querySelector('img');
  expect(picture?.src).toBe(landingUrl);
});

test.each([
  ['Rename', 'Rename'],
  ['Delete', 'Delete for good?'],
])('%s asks nothing any more about a page whose board was left', async (entry, title) => {
  const { store, choose } = await openPanel();
  await choose('B', entry);
  const dialog = () => screen.queryByRole('heading', { name: title });
  expect(dialog()).not.toBeNull();
  const next = channel.setActiveBoard({ ...IdleBoard, boardId: 'next', isOwner: true });
  act(() => void store.dispatch(next));
  await waitFor(() => expect(dialog()).toBeNull());
});

// Dropping A on C puts it behind C, giving B C A. After A is gone the second move must send
// nothing, yet the list is still given its data once more, because the native side has already
// shown the move and has to be set back.
test('a page takes the place of another, unless somebody has deleted it meanwhile', async () => {
  const send = vi.spyOn(guestSocketHandler, 'setPageOrder').mockImplementation(() => {});
  const { store, list } = await openPanel();
  const move = (itemId: string) =>
    list.send({ key: 'moveItem', source: { itemId }, destination: { itemId: 'C' } });
  await move('A');
  expect(list.ids()).toEqual(['B C A']);
  act(() => void store.dispatch(listed('BC')));
  const before = list.count();
  await move('A');
  expect(list.count()).toBe(before + 1);
  expect(list.ids()).toEqual(['B C']);
  expect(send).toHaveBeenCalledOnce();
});

test('several pages are chosen and deleted at once, without those that somebody else deletes', async () => {
  const { store, list, started } = await openPanel({ isFull: true });
  const press = async (role: string, name: string) => {
    const button = await screen.findByRole(role, { name });
    await act(async () => void fireEvent.click(button));
  };
  await press('button', 'Pages');
  await press('menuitem', 'Delete pages');
  expect(screen.queryByRole('button', { name: 'Delete' })).toBeNull();
  // Each tap toggles, so A is chosen, dropped and chosen again and ends up last: B, C, A. Once B
  // is deleted elsewhere, C and A remain in that order.
  for (const itemId of ['A', 'B', 'C', 'A', 'A']) await list.send({ key: 'tapItem', itemId });
  act(() => void store.dispatch(listed('AC')));
  expect(screen.getByText('2 pages chosen')).toBeTruthy();
  await press('button', 'Delete');
  expect(started).toMatchObject([{ type: 'SAGA_DELETE_PAGES', pageIds: ['C', 'A'] }]);
  expect(screen.queryByText('2 pages chosen')).toBeNull();

  await press('button', 'Pages');
  await press('menuitem', 'Delete pages');
  expect(screen.getByText('Choose pages')).toBeTruthy();
  // The board id stays the same here and isOwner is no longer set to true, so the choosing ends
  // without a change of board.
  act(() => void store.dispatch(channel.setActiveBoard({ ...IdleBoard, boardId: 'b' })));
  expect(screen.queryByText('Choose pages')).toBeNull();
});

test('who may only read opens pages, and changes nothing', async () => {
  const { store, list } = await openPanel({ isOwner: false });
  expect([list.isDraggable(), list.patch('B', 'menu')?.style]).toEqual([false, { opacity: 0 }]);
  await list.send({ key: 'tapItem', itemId: 'B' });
  expect(store.getState().quill.activePageId).toBe('B');
});
