/*
 * Tests what follows when an offered board is opened or declined, with the answers of the service
 * given by spies. The alert is drawn by itself with its own store, while the router holds a page
 * of the same name. Outcomes are therefore read from the router's scene, the store and the toasts.
 * Some answers are held back in a promise, so that the user can act before they come.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { actions, type BoardInfo, getApi, IdleBoard } from '#core';
import { installPhone, startPages, withState } from '../testing/phone';

/**
 * Static imports would be evaluated before this call, so the modules under test are imported with
 * await further down.
 */
const { takeToasts } = await installPhone();
const { router } = await import('../router');
await startPages();
const { offerBoard } = await import('./offer-board');
const { openBoardAlert } = await import('./open-board-alert');

const Alert = openBoardAlert.component as (props: {
  board: BoardInfo;
  byQRCode?: boolean;
}) => React.ReactNode;
const board: BoardInfo = { ...IdleBoard, boardId: 'b', boardName: 'Ferries' };
const openById = vi.spyOn(getApi(), 'openBoardByIdWithoutRelation');

/**
 * Puts the alert above the home in the router and also draws it. Both are needed: the buttons come
 * from the drawing, while closing pops the router's page and then looks at what lies beneath.
 */
function offer({ byQRCode = false, board: offered = board } = {}) {
  router.reset('modal');
  router.replace('HomePage', {});
  router.push('OpenBoardAlert', { board: offered, byQRCode });
  const state = withState();
  const { unmount } = state.draw(<Alert board={offered} byQRCode={byQRCode} />);
  const active = () => state.store.getState().channel.activeBoard.boardId;
  const press = (name: string) =>
    act(async () => void fireEvent.click(screen.getByRole('button', { name })));
  return { ...state, unmount, active, press };
}
afterEach(cleanup);
beforeEach(() => {
  openById.mockReset();
});

// A refusal and a failure differ: the answer that the board does not exist takes the alert away,
// while a thrown error leaves it open for another try.
test.each([
  ['opens', { board }, 'CanvasPage', [], 'b'],
  [
    'is closed to the user',
    { state: 'not_exist' },
    'HomePage',
    ['The board is no longer available'],
    '',
  ],
  ['gets no answer', new Error('time-out'), 'OpenBoardAlert', ['Couldn’t open the board'], ''],
])('a linked board that %s', async (_, answer, scene, toasts, activeId) => {
  openById.mockImplementation(async () => {
    if (answer instanceof Error) throw answer;
    return answer;
  });
  const { press, active } = offer();
  await press('Open');
  expect([router.currentScene, takeToasts(), active()]).toEqual([scene, toasts, activeId]);
});

test('a scanned board opens also without pages, and not once it is declined', async () => {
  const listPages = vi.spyOn(getApi(), 'listPages').mockResolvedValue({ pages: [] });
  // With an empty list there is no first page to make active, and the canvas opens all the same.
  await offer({ byQRCode: true }).press('Open');
  expect(router.currentScene).toBe('CanvasPage');
  cleanup();

  let answer = () => {};
  // From here on the list of pages waits until answer is called, which happens after Cancel and
  // the unmounting.
  listPages.mockReturnValue(new Promise((resolve) => (answer = () => resolve({ pages: [] }))));
  const { press, unmount } = offer({ byQRCode: true });
  await press('Open');
  await press('Cancel');
  unmount();
  await act(async () => answer());
  expect(router.currentScene).toBe('HomePage');
});

test('what was declined is not opened, however late the answer comes', async () => {
  let answer = () => {};
  openById.mockReturnValue(new Promise((resolve) => (answer = () => resolve({ board }))));
  const { press, unmount, store, active } = offer();
  await press('Open');
  // This press falls into the wait for the first answer and must not ask the service again.
  await press('Open');
  expect(openById).toHaveBeenCalledOnce();
  await press('Cancel');
  unmount();
  // The late answer must neither open the canvas nor take the place of this board.
  store.dispatch(actions.channel.setActiveBoard({ ...board, boardId: 'other' }));
  await act(async () => answer());
  expect([router.currentScene, active()]).toEqual(['HomePage', 'other']);
});

test('a declined board that others have deleted meanwhile leaves the list again', async () => {
  // Declining lists the board first and looks it up afterwards, so the empty list below means that
  // it was taken back.
  vi.spyOn(getApi(), 'getBoardByIds').mockResolvedValueOnce({
    boards: [{ ...board, isDeleted: true }],
  });
  const { press, store } = offer();
  await press('Cancel');
  expect([store.getState().channel.boards, takeToasts()]).toEqual([
    [],
    ['The board is no longer available'],
  ]);
});

test('there is one question, about the newest board', () => {
  const asked = () =>
    router.getState().open.flatMap(({ props }) => ('board' in props ? [props.board] : []));
  const other = { ...board, boardId: 'other' };
  router.reset('modal');
  // After the reset no home is open, so the offer is dropped.
  offerBoard({ board });
  expect(asked()).toEqual([]);
  router.replace('HomePage', {});
  // The equal copy is skipped because its id is already offered; the other board then replaces the
  // first question.
  for (const found of [board, { ...board }, other]) offerBoard({ board: found });
  expect(asked()).toEqual([other]);
});

test('a declined board is listed, and leaves an open canvas alone', async () => {
  const { press, active, store } = offer();
  await press('Cancel');
  expect([active(), store.getState().channel.boards.length]).toEqual(['b', 1]);
  cleanup();

  const other = offer();
  // The alert is taken off and put back above a canvas, so that Cancel uncovers the canvas and not
  // the home.
  router.pop();
  router.push('CanvasPage', {});
  router.push('OpenBoardAlert', { board });
  other.store.dispatch(actions.channel.setActiveBoard({ ...board, boardId: 'open' }));
  await other.press('Cancel');
  expect([router.currentScene, other.active()]).toEqual(['CanvasPage', 'open']);
});
