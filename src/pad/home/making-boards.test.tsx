/*
 * Checks that pressing again does not make a second board while the first is pending, and that
 * late answers do not lead users away from where they are. drawHome signs a user in and replaces
 * dispatch: requests for new boards are held back, and each leaves a function in answers that a
 * test calls when the answer should arrive. The clock is fake once the view is drawn, so pauses
 * pass only when a test advances it.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  type AppAction,
  actions,
  type BoardInfo,
  getApi,
  getServerConfig,
  IdleBoard,
  mockUser,
  NetStatuses,
  type NewBoard,
} from '#core';
import { receiveLink } from '../../../host/testing';
import { type InitialDataRef, useLinkedBoards } from '../accessors';
import { CustomTab } from '../boards/create/tabs/custom-tab';
import { atWork } from '../testing/at-work';
import { CreateTemplateTile } from './board-items/create-template-tile';
import { CreateBoardButton } from './create-board-button';

const { auth, channel, ui } = actions;
const user = { ...mockUser, userType: 'normal' } as const;
const board = (boardId: string): BoardInfo => ({ ...IdleBoard, boardId });

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  // Unmounting comes first, so timers that components clear on their way out are still the fake
  // ones they set.
  cleanup();
  vi.useRealTimers();
});

/** A home on which boards can be made, whose answers the test gives. */
async function drawHome(view: ReactNode) {
  // Nobody advances the clock while atWork is awaited, so it runs on real timers. The fake ones
  // return before anything is drawn.
  vi.useRealTimers();
  const { store, draw } = await atWork(
    auth.setAuthDone({ accessToken: '', sessionKey: '', user }),
    ui.setNetStatus(NetStatuses.Valid),
    ui.setSkipCreateCanvasModal(true),
    channel.setActiveBoard(board('before')),
  );
  vi.useFakeTimers();
  // Taken before the spy replaces it, so that other actions still reach the store.
  const { dispatch } = store;
  const answers: (() => Promise<void>)[] = [];
  vi.spyOn(store, 'dispatch').mockImplementation((given: unknown) => {
    const action = given as AppAction;
    // Calls back at once, as if the check had let the change of board through.
    if (action.type === 'SAGA_CHANGE_ACTIVE_BOARD_WITH_CHECK') action.cb();
    else if (action.type !== 'SAGA_NEW_BOARD') return dispatch(action);
    else {
      const data: NewBoard = { boardId: 'new', channel: action.dist };
      // The answer waits until the test calls it. act lets React finish the updates that follow.
      answers.push(() => act(async () => action.callback?.({ errMsg: 'success', data })));
    }
    return given;
  });
  draw(view);
  // Only the first button is pressed, so a view must draw the one under test before any other.
  const [button] = screen.getAllByRole('button');
  const press = async () => {
    if (button) fireEvent.click(button);
    // Longer than any pause in which taps belong together.
    await act(() => vi.advanceTimersByTimeAsync(2000));
  };
  return { store, answers, press };
}

test.each([
  ['the button for new canvases', <CreateBoardButton key="" />],
  ['the first tile among templates', <CreateTemplateTile key="" size={{ width: 9, height: 9 }} />],
  ['the dialog without own templates', <CustomTab key="" options={[]} />],
])('%s makes one board, however impatient its user is', async (_where, view) => {
  const { store, answers, press } = await drawHome(view);
  await press();
  // Two seconds have passed since the first press, so this is no double tap. Only the pending
  // request can hold it back.
  await press();
  expect(answers).toHaveLength(1);
  await answers[0]?.();
  await act(() => vi.runAllTimersAsync());
  expect(store.getState().ui.homeVisible).toBe(false);
  // Once the answer is in, the button has to work again, hence a second request.
  await press();
  expect(answers).toHaveLength(2);
});

test('a board that is made late leads nobody to another one', async () => {
  const { store, answers, press } = await drawHome(<CreateBoardButton />);
  await press();
  // They have a look at it, and come back.
  store.dispatch(channel.setActiveBoard(board('other')));
  // The board that was active at the press has given way to another one, so this answer must not
  // hide home.
  await answers[0]?.();
  await act(() => vi.runAllTimersAsync());
  expect(store.getState().ui.homeVisible).toBe(true);
});

/**
 * Nothing to open at the start, so the only link is the one received later.
 */
const initialDataRef: InitialDataRef = { current: { url: null, openBoardInfo: null } };
function Links() {
  useLinkedBoards(initialDataRef);
  return null;
}

test.each([
  ['answered late', () => Promise.resolve()],
  ['tried again', () => Promise.reject(new TypeError('Network request failed'))],
])('a link that is %s leads nobody away from the board that they have made', async (_, end) => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const ask = vi.spyOn(getApi(), 'openBoardByIdWithoutRelation');
  // Only the first request waits a second and then ends as its row says; later ones are answered
  // at once. A retry after the failure would therefore find the linked board.
  ask.mockResolvedValue({ board: board('linked') }).mockImplementationOnce(async () => {
    await new Promise((resolve) => setTimeout(resolve, 1000));
    await end();
    return { board: board('linked') };
  });
  const { store, press } = await drawHome([
    <CreateBoardButton key="make" />,
    <Links key="links" />,
  ]);
  // The link comes before the press, and its first answer is due after one second. The press lets
  // two seconds pass, so that answer arrives when the new board has already been asked for.
  act(() => receiveLink(`${getServerConfig().domain}smart.RECENT/linked`));
  await press();
  // Leaves time for a request that is tried again.
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  // The new board is never answered here, so the earlier one stays active. Finding the linked one
  // would mean that the link had won.
  expect(store.getState().channel.activeBoard.boardId).toBe('before');
});
