/*
 * Runs useLinkedBoards against a real store and a mocked service, and reads the outcome from the
 * active board, the home's visibility and the toasts. Boards reach the hook in three ways: as
 * landing info from a sign-in, as the initial data of the start, and as links received while
 * running. Tests about waiting switch to fake timers before they mount the hook, so that its
 * pauses run on the clock that pass moves.
 */
import { act, cleanup, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import {
  ApiError,
  actions,
  EventBus,
  getApi,
  getServerConfig,
  IdleBoard,
  NetStatuses,
  SmartChannelIds,
} from '#core';
import { receiveLink } from '../../../../host/testing';
import { FastModal } from '../../kit';
import { atWork } from '../../testing/at-work';
import { PadEventNames } from '../events';
import { useLinkedBoards } from './linked-boards';

afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

const board = { ...IdleBoard, boardId: 'drawn-on' };

test('who signs in on a canvas is back there, even if the list opens it before the live session', async () => {
  const { store, use } = await atWork(
    actions.ui.setLandingInfo({ channelId: SmartChannelIds.PRIVATE_BOARDS, boardId: 'drawn-on' }),
    actions.ui.setHomeVisible(true),
  );
  use(() => useLinkedBoards({ current: { url: null, openBoardInfo: null } }));
  // Kept apart from the clearing below: the hook has to render once while the active board equals
  // the landing board, as afterwards nothing tells it to leave the home.
  act(() => void store.dispatch(actions.channel.setBoards([board], 'drawn-on')));
  // As its pages are listed.
  act(() => void store.dispatch(actions.ui.clearLandingInfo()));
  await waitFor(() => expect(store.getState().ui.homeVisible).toBe(false));
});

test('a link opens its canvas before the home can be used, also without the live session', async () => {
  const { store, use } = await atWork();
  const initialData = { current: { url: null, openBoardInfo: { board } } };
  use(() => useLinkedBoards(initialData));
  const isOpen = () => store.getState().channel.activeBoard.boardId === 'drawn-on';
  expect(isOpen()).toBe(false);
  // This settles the session. The initial board is held back until then, hence the check just
  // before that it is still closed.
  act(() => void store.dispatch(actions.auth.setHaveRetried(true)));
  expect(isOpen()).toBe(true);
  await waitFor(() => expect(store.getState().ui.homeVisible).toBe(false));
});

const opened = (boardId: string) => ({ board: { ...IdleBoard, boardId } });
/**
 * The async act also lets the mocked answer arrive and its state changes settle before the test
 * goes on.
 */
const follow = (boardId: string) =>
  act(async () => receiveLink(`${getServerConfig().domain}smart.RECENT/${boardId}`));
const failed = 'Couldn’t open the canvas from this link';

test('a link leads from the boards of the device to those of the service', async () => {
  vi.spyOn(getApi(), 'openBoardByIdWithoutRelation').mockResolvedValue(opened('linked'));
  // Starts among the device's own boards, so that the source expected at the end can only come
  // from following the link.
  const { store, use } = await atWork(actions.source.setSource('local'));
  use(() => useLinkedBoards({ current: { url: null, openBoardInfo: null } }));
  await follow('linked');
  const { channel, source } = store.getState();
  expect([channel.activeBoard.boardId, source.source]).toEqual(['linked', 'plim']);
});

type AtWork = Awaited<ReturnType<typeof atWork>>;
const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
/**
 * Two acts, because one could batch both changes and the hook would never render with the home
 * hidden, which is what makes it drop the missed link.
 */
const openAnotherAndReturn = ({ store }: AtWork) => {
  act(() => {
    store.dispatch(actions.channel.setActiveBoard(opened('other').board));
    store.dispatch(actions.ui.setHomeVisible(false));
  });
  act(() => void store.dispatch(actions.ui.setHomeVisible(true)));
};

// The last column is the board that is active in the end. Each row starts with a link that got no
// answer and differs in what the user does before it is asked again.
test.each<[string, (work: AtWork) => unknown, string]>([
  ['opens for who waits at home', () => {}, 'missed'],
  ['leaves alone who opened another canvas', openAnotherAndReturn, 'other'],
  ['gives way to the next link', () => follow('next'), 'next'],
])('a link without an answer %s', async (_, meanwhile, boardId) => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const lost = new TypeError('Network request failed');
  // Only the first question fails; any later one, be it the repeat or the next link, is answered
  // with the board asked for.
  const byId = vi.spyOn(getApi(), 'openBoardByIdWithoutRelation').mockRejectedValueOnce(lost);
  byId.mockImplementation(async (id) => opened(id));
  const work = await atWork();
  vi.useFakeTimers();
  work.use(() => useLinkedBoards({ current: { url: null, openBoardInfo: null } }));
  await follow('missed');
  expect(work.toasts.map(({ text }) => text)).toEqual([failed]);
  await meanwhile(work);
  await pass(10);
  const { channel, ui } = work.store.getState();
  // The home is left wherever a link opened its board. Only "other" ends at home, as its user came
  // back there and nothing was opened afterwards.
  expect([channel.activeBoard.boardId, ui.homeVisible]).toEqual([boardId, boardId === 'other']);
});

test('a link that is answered late opens nothing beneath a dialog', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const byId = vi.spyOn(getApi(), 'openBoardByIdWithoutRelation');
  byId.mockRejectedValueOnce(new TypeError('lost')).mockImplementation(async (id) => opened(id));
  const { store, use, draw } = await atWork();
  const openId = () => store.getState().channel.activeBoard.boardId;
  vi.useFakeTimers();
  use(() => useLinkedBoards({ current: { url: null, openBoardInfo: null } }));
  const dialog = draw(<FastModal visible>{null}</FastModal>);
  await follow('missed');
  // Ten minutes, far longer than a repeat needs, show that the dialog holds the link back and not
  // merely a pause between questions.
  await pass(600);
  expect(openId()).toBe('');
  dialog.unmount();
  // Once the dialog is gone the hook asks again, and this time the service answers.
  await pass(2);
  expect(openId()).toBe('missed');
});

test('a link that takes its time waits for the end of a stroke', async () => {
  vi.spyOn(getApi(), 'openBoardByIdWithoutRelation').mockImplementation(async (id) => opened(id));
  const { store, use } = await atWork(
    actions.channel.setActiveBoard(board),
    actions.ui.setHomeVisible(false),
  );
  const openId = () => store.getState().channel.activeBoard.boardId;
  const draw = (isDrawing: boolean) =>
    EventBus.default.emit(PadEventNames.CANVAS_IS_DRAWING, isDrawing);
  vi.useFakeTimers();
  use(() => useLinkedBoards({ current: { url: null, openBoardInfo: null } }));
  // Reports a stroke without an end, which keeps the canvas busy for up to 300 seconds. The 10
  // seconds below are well within that, so the answered link must still wait.
  draw(true);
  await follow('linked');
  await pass(10);
  expect(openId()).toBe('drawn-on');
  // The end of the stroke leaves one more second of rest to wait for, in case another follows; the
  // 2 seconds after it cover that.
  draw(false);
  await pass(2);
  expect(openId()).toBe('linked');
});

test('the link that started the application gives way to the next one', async () => {
  const byId = vi.spyOn(getApi(), 'openBoardByIdWithoutRelation');
  byId.mockImplementation(async (id) => opened(id));
  const { store, use } = await atWork(actions.ui.setNetStatus(NetStatuses.Valid));
  const initialData = { current: { url: null, openBoardInfo: opened('first') } };
  use(() => useLinkedBoards(initialData));
  // Followed before the session is settled, so this newer wish already stands when the hook comes
  // to the initial board.
  await follow('next');
  act(() => void store.dispatch(actions.auth.setHaveRetried(true)));
  // The initial data is emptied although its board stays closed, so a later mount of the hook
  // can't open it after all.
  expect(initialData.current.openBoardInfo).toBeNull();
  expect(store.getState().channel.activeBoard.boardId).toBe('next');
});

test('a link that ends with the sign-in has not failed', async () => {
  // The hook has to recognise this error as a lost sign-in, for which it shows no toast; other
  // errors get one.
  const lost = new ApiError('signed out', { status: 403, code: 1003 });
  vi.spyOn(getApi(), 'openBoardByIdWithoutRelation').mockRejectedValue(lost);
  const { toasts, use } = await atWork();
  use(() => useLinkedBoards({ current: { url: null, openBoardInfo: null } }));
  await follow('missed');
  expect(toasts).toEqual([]);
});

test('the link that started the application opens later, too, unless the service refuses', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const ask = vi.spyOn(getApi(), 'openBoardByBoardId');
  // Starts a fresh store with a failed initial board, and gives back the id of the active board
  // followed by the texts of the toasts.
  const startBy = async (error: unknown) => {
    const { store, use, toasts } = await atWork(actions.auth.setHaveRetried(true));
    const initialData = { current: { url: null, openBoardInfo: { error, boardId: 'missed' } } };
    vi.useFakeTimers();
    use(() => useLinkedBoards(initialData));
    await pass(10);
    vi.useRealTimers();
    return [store.getState().channel.activeBoard.boardId, ...toasts.map(({ text }) => text)];
  };
  // A plain text is no sign of a missing answer, so the failure is told once and the service isn't
  // asked again.
  expect(await startBy('missed')).toEqual(['', failed]);
  expect(ask).not.toHaveBeenCalled();

  const boardWrapper = { ...opened('missed'), boardId: 'missed', isCreator: false };
  ask.mockRejectedValueOnce(new TypeError('lost')).mockResolvedValue({ boardWrapper });
  // The timeout counts as unanswered. The first repeat is lost too and the next brings the board,
  // yet the user is told only of the first failure.
  expect(await startBy(new Error('Network request timeout after 5 ms'))).toEqual([
    'missed',
    failed,
  ]);

  ask.mockResolvedValue({ state: 'no_permission' });
  // Here the repeat does get an answer, but a refusal: no board opens and a second toast gives the
  // reason.
  expect(await startBy(new TypeError('lost'))).toEqual(['', failed, expect.any(String)]);
});
