/*
 * Checks that a changed look of a board outlives a restart until the service has answered to it.
 * Each call of start plays a fresh launch: what is held in memory is forgotten and a new store is
 * made, while the storage of the tablet stays. The fake updateBoard decides whether an answer
 * comes, and sent lists the colours that were tried, in order.
 */
import { renderHook } from '@testing-library/react';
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
  rootSagas,
} from '#core';
import { installTablet, stored } from '../../testing/tablet';
import { useChangeLook, useRestoreLook, useSendUnsentLook } from './board-look';

installTablet();

const updateBoard = vi.spyOn(getApi(), 'updateBoard');
const sent = () => updateBoard.mock.calls.map(([{ backgroundColor }]) => backgroundColor);
// Storage is emptied here and not in start, or a look could not pass from one launch to the next.
// By default the service accepts.
beforeEach(() => {
  for (const level of ['error', 'info'] as const) vi.spyOn(Log, level).mockReturnValue();
  stored.open.clear();
  updateBoard.mockReset().mockResolvedValue(undefined);
});
afterEach(() => asyncStateManager.forget());

/** Starts the tablet, on which nothing is left but what it has stored. */
function start(userId = 'me') {
  // Must come before the new store is made, so that nothing waiting from the launch before reaches
  // into this one.
  asyncStateManager.forget();
  forgetTurns();
  const sagas = createSagaMiddleware();
  const store = createAppStore(sagas);
  sagas.run(rootSagas);
  asyncStateManager.init(store);
  const user = { ...mockUser, userId };
  store.dispatch(actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user }));
  const board = { ...IdleBoard, boardId: 'b', backgroundColor: 'white' };
  store.dispatch(actions.channel.setActiveBoard(board));
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>{children}</Provider>
  );
  const use = <Value,>(useAccessor: () => Value) => renderHook(useAccessor, { wrapper }).result;
  return {
    store,
    // Read from the store at each call, so it shows the colour after restore.
    color: () => store.getState().channel.activeBoard.backgroundColor,
    change: use(useChangeLook).current,
    restore: use(useRestoreLook).current,
    sendUnsent: use(useSendUnsentLook).current,
  };
}
/**
 * A timer fires only after the promises that are ready have run, so one wait lets a stored or
 * answered look take effect.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

// No network and no answer yet come to the same: in neither case is it known that the service has
// the look.
test.each<[string, () => Promise<undefined>]>([
  ['nobody answered', () => Promise.reject(new TypeError('no network'))],
  ['the answer is still on its way', () => new Promise(() => {})],
])('a look to which %s is shown and sent after a restart, once', async (_what, answer) => {
  updateBoard.mockImplementation(answer);
  start().change({ backgroundColor: 'green' });
  await settle();

  // The look belongs to the user who chose it. Another user doesn't get it, and asking doesn't use
  // it up either.
  expect(await start('somebody else').restore()).toBe(false);
  const tablet = start();
  updateBoard.mockResolvedValue(undefined);
  expect(await tablet.restore()).toBe(true);
  expect(tablet.color()).toBe('green');
  await settle();
  // One attempt before the restart and one after it. The second was answered, so the next launch
  // has nothing to restore.
  expect(sent()).toEqual(['green', 'green']);
  expect(await start().restore()).toBe(false);
});

test('what the service has answered to is not sent again, the last choice is', async () => {
  const answers: ((isTaken: boolean) => void)[] = [];
  updateBoard.mockImplementation(
    () =>
      new Promise((resolve, reject) => {
        // A 403 is an answer too, unlike a lost connection: the look is refused and not tried
        // again.
        answers.push((isTaken) =>
          isTaken ? resolve(undefined) : reject(new ApiError('', { status: 403 })),
        );
      }),
  );
  const tablet = start();
  const onRefused = vi.fn();
  for (const backgroundColor of ['red', 'blue', 'red']) {
    tablet.change({ backgroundColor }, onRefused);
  }
  // The first red is accepted and blue is refused, while the last red stays open. The accepted red
  // must not clear the last one, though the colours are equal.
  for (const isTaken of [true, false]) {
    await settle();
    answers.shift()?.(isTaken);
  }
  await settle();
  expect(onRefused).toHaveBeenCalledOnce();
  const restarted = start();
  expect(await restarted.restore()).toBe(true);
  expect(restarted.color()).toBe('red');
});

test('a look waits for its user to sign in again', async () => {
  updateBoard.mockReturnValue(new Promise(() => {}));
  const { change, store } = start();
  change({ backgroundColor: 'green' });
  // Signing out while the request is open must not remove the stored look.
  store.dispatch(actions.auth.setAuthIdle());
  await settle();
  expect(await start().restore()).toBe(true);
});

test('without a restart a look is sent again until it is answered to', async () => {
  updateBoard.mockRejectedValueOnce(new TypeError('no network'));
  const { change, sendUnsent } = start();
  change({ backgroundColor: 'green' });
  await settle();
  // The first round sends green again and is answered; the second finds nothing left, so two
  // requests are made in all.
  for (const _ of [1, 2]) {
    sendUnsent();
    await settle();
  }
  expect(sent()).toEqual(['green', 'green']);
  expect(await start().restore()).toBe(false);
});
