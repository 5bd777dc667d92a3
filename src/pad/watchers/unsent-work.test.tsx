/*
 * Follows the background colour of a board that the service has not answered to, through restarts,
 * changes of user and losses of the network. Each start() is a new launch: it drops what was in
 * memory and builds a new store, while `stored` keeps what earlier launches wrote. The tests
 * change a look, send looks and compare sent(), which lists the colours of all calls so far,
 * failed ones included. Before each test the storage and the calls are emptied.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import createSagaMiddleware from 'redux-saga';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  ApiError,
  actions,
  asyncStateManager,
  createAppStore,
  forgetTurns,
  getApi,
  IdleBoard,
  Log,
  mockUser,
  NetStatuses,
  rootSagas,
  Sources,
} from '#core';
import { useChangeLook, useSendLooks } from '../boards/settings/board-look';
import { installTablet, stored } from '../testing/tablet';
import { useUnsentLookWatcher } from './unsent-work';

installTablet();

const updateBoard = vi.spyOn(getApi(Sources.PLIM), 'updateBoard');
const sent = () => updateBoard.mock.calls.map(([{ backgroundColor }]) => backgroundColor);
beforeEach(() => {
  for (const level of ['error', 'info'] as const) vi.spyOn(Log, level).mockReturnValue();
  stored.open.clear();
  updateBoard.mockReset().mockResolvedValue(undefined);
});
afterEach(() => asyncStateManager.forget());

/** Starts the tablet, on which nothing is left but what it has stored. */
function start({ userId = 'me', boardId = 'b' } = {}) {
  // Both keep their state outside of the store, so a new store alone would not make a fresh
  // launch.
  asyncStateManager.forget();
  forgetTurns();
  const sagas = createSagaMiddleware();
  const store = createAppStore(sagas);
  sagas.run(rootSagas);
  asyncStateManager.init(store);
  const user = { ...mockUser, userId };
  store.dispatch(actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user }));
  const open = (id: string) => {
    // Each board opens white, so any other colour that color() gives comes from a look that was
    // changed or kept.
    const board = { ...IdleBoard, boardId: id, backgroundColor: 'white' };
    store.dispatch(actions.channel.setActiveBoard(board));
  };
  open(boardId);
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>{children}</Provider>
  );
  const use = <Value,>(useAccessor: () => Value) => renderHook(useAccessor, { wrapper }).result;
  const sendLooks = use(useSendLooks).current;
  return {
    store,
    open,
    use,
    color: () => store.getState().channel.activeBoard.backgroundColor,
    change: use(useChangeLook).current,
    sendLooks: async (hasNetwork: boolean) => {
      await sendLooks(hasNetwork);
      await settle();
    },
  };
}
/**
 * A timer runs only after the promise callbacks already queued, so mocked answers have taken
 * effect by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

test.each<[string, () => Promise<undefined>]>([
  ['nobody answered', () => Promise.reject(new TypeError('no network'))],
  ['the answer is still on its way', () => new Promise(() => {})],
])('a look to which %s is shown and sent after a restart, once', async (_what, answer) => {
  updateBoard.mockImplementation(answer);
  start().change({ backgroundColor: 'green' });
  await settle();

  // Looks are kept by user, so this launch finds none of its own, and the one call so far is the
  // first try.
  await start({ userId: 'somebody else' }).sendLooks(true);
  expect(sent()).toEqual(['green']);
  // Without a network only the open board shows it; the other one need not be opened to be sent.
  await start({ boardId: 'another' }).sendLooks(false);
  expect(sent()).toEqual(['green']);
  const shown = start();
  updateBoard.mockRejectedValueOnce(new TypeError('no network'));
  await shown.sendLooks(false);
  expect(shown.color()).toBe('green');
  updateBoard.mockRejectedValueOnce(new TypeError('no network')).mockResolvedValue(undefined);
  const elsewhere = start({ boardId: 'another' });
  for (const _ of [1, 2, 3]) await elsewhere.sendLooks(true);
  // The first try, two that fail and one that is answered make four. A fifth would mean that a
  // look was sent again after its answer.
  expect(sent()).toEqual(['green', 'green', 'green', 'green']);
  // The look belongs to board 'b'. Sending it from here must not colour the board that is open.
  expect(elsewhere.color()).toBe('white');
});

test('a look that an older version has kept without its place waits for its board to open', async () => {
  // No source is given, so the tablet can't tell which service to ask until board 'b' is open and
  // brings its own.
  const looks = { b: { backgroundColor: 'green', boardType: 'free' } };
  stored.open.set('user_unsent_looksme', JSON.stringify(looks));
  const tablet = start({ boardId: 'another' });
  await tablet.sendLooks(true);
  expect(sent()).toEqual([]);
  tablet.open('b');
  await tablet.sendLooks(true);
  expect([sent(), tablet.color()]).toEqual([['green'], 'green']);
});

test('what the service has answered to is not sent again, the last choice is', async () => {
  const answers: ((isTaken: boolean) => void)[] = [];
  updateBoard.mockImplementation(
    () =>
      new Promise((resolve, reject) => {
        answers.push((isTaken) =>
          isTaken ? resolve(undefined) : reject(new ApiError('', { status: 403 })),
        );
      }),
  );
  const tablet = start();
  const onRefused = vi.fn();
  // The first and the last choice are equal on purpose: the answer to the first red must not pass
  // for an answer to the last.
  for (const backgroundColor of ['red', 'blue', 'red']) {
    tablet.change({ backgroundColor }, onRefused);
  }
  // Only two of the three choices get an answer: the first red is taken and blue is refused. The
  // last red stays open and has to survive the restart.
  for (const isTaken of [true, false]) {
    await settle();
    answers.shift()?.(isTaken);
  }
  await settle();
  expect(onRefused).toHaveBeenCalledOnce();
  updateBoard.mockResolvedValue(undefined);
  const restarted = start();
  await restarted.sendLooks(true);
  expect(restarted.color()).toBe('red');
});

test('a look waits for its user to sign in again', async () => {
  // This request never gets an answer, so the look is still unsent when the user signs out.
  updateBoard.mockReturnValueOnce(new Promise(() => {}));
  const { change, store } = start();
  change({ backgroundColor: 'green' });
  store.dispatch(actions.auth.setAuthIdle());
  await settle();
  await start().sendLooks(true);
  // One call before the sign-out and one after the restart: signing out has not thrown the look
  // away.
  expect(sent()).toEqual(['green', 'green']);
});

test('without a restart a look is sent once the network is back, unless others have set one', async () => {
  const { store, change, use } = start();
  const setNetwork = async (status: NetStatuses) => {
    act(() => void store.dispatch(actions.ui.setNetStatus(status)));
    await settle();
  };
  // The network is gone before the hook is first used, so its return is a change that runs the
  // effect again.
  await setNetwork(NetStatuses.Disconnected);
  use(useUnsentLookWatcher);
  // What the tablet only knows of, it leaves to others.
  await setNetwork(NetStatuses.Valid);
  expect(sent()).toEqual([]);

  await setNetwork(NetStatuses.Disconnected);
  updateBoard.mockRejectedValueOnce(new TypeError('no network'));
  change({ backgroundColor: 'green' });
  await settle();
  await setNetwork(NetStatuses.Valid);
  // The failed try and the one at the return of the network; the timer of the watcher, with its 30
  // seconds, plays no part here.
  expect(sent()).toEqual(['green', 'green']);

  await setNetwork(NetStatuses.Disconnected);
  updateBoard.mockRejectedValueOnce(new TypeError('no network'));
  change({ backgroundColor: 'red' });
  await settle();
  // Plays a change by somebody else. Its key joins the board id and the field, 'b' and
  // 'backgroundColor', so it meets the unsent red and replaces it.
  asyncStateManager.update({
    action: actions.channel.updateBoardFields,
    key: 'bbackgroundColor',
    params: ['b', { backgroundColor: 'blue' }],
    isRemote: true,
  });
  await setNetwork(NetStatuses.Valid);
  await start().sendLooks(true);
  // The one red is the try that failed. Neither the return of the network nor a restart sends it
  // over the blue of the others.
  expect(sent()).toEqual(['green', 'green', 'red']);
});

test.each([200, 404])(
  'what was set for a board that has been left ends with a %i',
  async (status) => {
    updateBoard.mockRejectedValueOnce(new TypeError('no network'));
    const { change, open, sendLooks } = start();
    change({ backgroundColor: 'green' });
    await settle();
    open('another');
    // The other row falls back on the success that beforeEach has set.
    if (status === 404) updateBoard.mockRejectedValueOnce(new ApiError('', { status }));
    // The second round must find nothing left: a 404 ends the look just as a success does, or it
    // would be sent for ever.
    for (const _ of [1, 2]) await sendLooks(true);
    expect(sent()).toEqual(['green', 'green']);
  },
);
