/*
 * Tests the hooks and wrappers around the canvas against a real store, with small components that
 * do nothing but call one hook. Each test sets up a starting state through atWork, draws, then
 * dispatches actions or sends events and checks what is drawn, stored, called or told to the user.
 * The clock is faked by default, so time moves only through wait; two tests go back to real timers
 * before they collect texts.
 */
import { act, cleanup, fireEvent } from '@testing-library/react';
import { View } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type AppAction, actions, EventBus, IdleBoard, NetStatuses } from '#core';
import { installModules, sendNativeEvent } from '../../../../host/testing';
import { atWork } from '../../testing/at-work';
import { AfterBoards } from './after-boards';
import { DriveBoardEvents } from './drive-board-events';
import { useLaunchSplash } from './launch-splash';
import { usePresentationIdle } from './presentation-idle';
import { useTrashNotice } from './trash-notice';

const { auth, channel, team, ui } = actions;

// Only these two functions are faked, so dates, intervals and promises go on as usual.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }));
// Unmounting comes first, so that the cleanups of the hooks clear their timers with the same fake
// clearTimeout that belongs to them.
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

/**
 * Moves the fake clock inside an awaited act, so that React has applied what the timers set off
 * before the next expectation runs.
 */
const wait = (milliseconds: number) => act(async () => void vi.advanceTimersByTime(milliseconds));

function Splash(): null {
  useLaunchSplash();
  return null;
}

test.each<[string, AppAction]>([
  ['the live session has let the user in', team.setGuests([], 'me')],
  ['there is no network', ui.setNetStatus(NetStatuses.Disconnected)],
  ['the live session has given up', auth.setHaveRetried(true)],
])('the launch picture goes as soon as %s', async (_when, action) => {
  const hideSplashAnimation = vi.fn();
  installModules({ PlimModule: { hideSplashAnimation } });
  const { store, draw } = await atWork();
  draw(<Splash />);
  // Ten seconds without a settled session show that time alone does not lift the picture.
  await wait(10_000);
  expect(hideSplashAnimation).not.toHaveBeenCalled();
  act(() => void store.dispatch(action));
  // The hook sets its timer without a delay, so advancing by 0 is enough, but the clock must still
  // be advanced for it to fire.
  await wait(0);
  expect(hideSplashAnimation).toHaveBeenCalledExactlyOnceWith(true);
});

test.each<[string, AppAction]>([
  ['the boards are listed', channel.setBoards([])],
  ['their list cannot be had', channel.setBoardsIdle()],
  ['a board is open', channel.setActiveBoard({ ...IdleBoard, boardId: 'a' })],
])('the canvas comes when %s, and stays', async (_when, action) => {
  // The session is settled from the start by setGuests, so only the missing board and the pending
  // list hold the canvas back.
  const { store, draw } = await atWork(
    channel.setActiveBoard(IdleBoard),
    channel.setBoardsPending(),
    team.setGuests([], 'me'),
  );
  const { queryByTestId } = draw(
    <AfterBoards>
      <View testID="canvas" />
    </AfterBoards>,
  );
  expect(queryByTestId('canvas')).toBeNull();
  act(() => void store.dispatch(action));
  expect(queryByTestId('canvas')).not.toBeNull();
  // This brings back the very state that hid the canvas at first. It must stay now, since going
  // back to a pending list is no reason to unmount it.
  act(() => void store.dispatch(channel.setActiveBoard(IdleBoard)));
  act(() => void store.dispatch(channel.setBoardsPending()));
  expect(queryByTestId('canvas')).not.toBeNull();
});

test('the canvas does not keep the list of boards behind the launch picture', async () => {
  const { store, draw } = await atWork(channel.setActiveBoard(IdleBoard), channel.setBoards([]));
  const { queryByTestId } = draw(
    <AfterBoards>
      <View testID="canvas" />
    </AfterBoards>,
  );
  // The list is already there, but the session is not settled, so the canvas still waits.
  expect(queryByTestId('canvas')).toBeNull();
  act(() => void store.dispatch(team.setGuests([], 'me')));
  expect(queryByTestId('canvas')).not.toBeNull();
});

const Touched = () => <View testID="screen" onTouchStart={usePresentationIdle()} />;

test('a presentation is idle five seconds after the last touch, if it is still on', async () => {
  const { store, draw } = await atWork(ui.setPresentationOn(true));
  const screen = draw(<Touched />).getByTestId('screen');
  const isIdle = () => store.getState().ui.presentationIdle;
  fireEvent.touchStart(screen);
  // Two waits of 4999 make 9998 milliseconds in all, yet never 5000 since the last touch, because
  // the second touch starts the count anew. One millisecond more completes it.
  await wait(4999);
  fireEvent.touchStart(screen);
  await wait(4999);
  expect(isIdle()).toBe(false);
  await wait(1);
  expect(isIdle()).toBe(true);

  act(() => void store.dispatch(ui.setPresentationIdle(false)));
  // This touch starts a timer that the end of the presentation clears, so the full 5000
  // milliseconds pass without effect.
  fireEvent.touchStart(screen);
  act(() => void store.dispatch(ui.setPresentationOn(false)));
  await wait(5000);
  expect(isIdle()).toBe(false);
});

function TrashNotice(): null {
  useTrashNotice();
  return null;
}

test('people are told when the board on which they work goes to the trash', async () => {
  vi.useRealTimers();
  const open = (boardId: string, isDeleted: boolean) =>
    channel.setActiveBoard({ ...IdleBoard, boardId, isDeleted });
  const { store, draw, takeTexts } = await atWork(open('a', false), ui.setHomeVisible(false));
  draw(<TrashNotice />);
  const show = (boardId: string, isDeleted: boolean) =>
    act(() => void store.dispatch(open(boardId, isDeleted)));
  // They opened this one from there.
  show('b', true);
  show('b', false);
  expect(await takeTexts()).toEqual([]);
  // Board b was already in the trash when first seen, so it did not count as used and nothing was
  // told. Restoring it made it the used board, and only this second deletion finds a match.
  show('b', true);
  expect(await takeTexts()).toEqual([
    'This canvas is in the trash now. You can look, but not draw.',
  ]);
});

test('late changes of a board reach the drive that it was opened from', async () => {
  const open = (boardId: string, source: 'dropbox' | 'plim') =>
    channel.setActiveBoard({ ...IdleBoard, boardId, source });
  const { store, draw } = await atWork(open('d', 'dropbox'));
  const heard = vi.fn();
  EventBus.default.addListener('notify_board_update', heard);
  draw(<DriveBoardEvents />);
  act(() => void store.dispatch(open('p', 'plim')));
  // Board d is no longer open here but is still reported with dropbox, the source it had when it
  // was. An id that was never opened is reported with plim.
  for (const boardId of ['d', 'p', 'unknown']) sendNativeEvent('notifyJsBoardUpdate', { boardId });
  expect(heard.mock.calls).toEqual([
    [{ boardId: 'd', source: 'dropbox' }],
    [{ boardId: 'p', source: 'plim' }],
    [{ boardId: 'unknown', source: 'plim' }],
  ]);
});

test('what a drive tells of a board is shown on that board only', async () => {
  vi.useRealTimers();
  const board = (boardId: string) => ({ ...IdleBoard, boardId, source: 'box' as const });
  const { store, draw, takeTexts } = await atWork(channel.setActiveBoard(board('a')));
  draw(<DriveBoardEvents />);
  const events = EventBus.default;
  const shown = () => store.getState().ui.driveSyncState;
  act(() => events.emit('board_sync_state', 'failed', 'a'));
  // The failure belongs to board a, so opening b must show idle instead of carrying it over.
  act(() => void store.dispatch(channel.setActiveBoard(board('b'))));
  expect(shown()).toBe('idle');
  // News of a board that is not open changes nothing on screen, but it is kept and replaces the
  // earlier failure once a is open again.
  act(() => events.emit('board_sync_state', 'pending', 'a'));
  expect(shown()).toBe('idle');
  act(() => void store.dispatch(channel.setActiveBoard(board('a'))));
  expect(shown()).toBe('pending');

  const parted = (boardId: string) => ({ boardId, source: 'box' as const, board: board('copy') });
  // Only the parting of the open board swaps it for its copy; the event for b leaves a in place.
  act(() => events.emit('drive_board_parted', parted('b')));
  expect(store.getState().channel.activeBoard.boardId).toBe('a');
  act(() => events.emit('drive_board_parted', parted('a')));
  expect(store.getState().channel.activeBoard.boardId).toBe('copy');
  expect(await takeTexts()).toHaveLength(2);

  const failed = { boardId: 'copy', source: 'box' } as const;
  // The same failure of the open board is silent while the home is visible and gives one text once
  // it is hidden.
  for (const isHomeVisible of [true, false]) {
    act(() => void store.dispatch(ui.setHomeVisible(isHomeVisible)));
    act(() => events.emit('on_drive_board_failed', failed));
    expect(await takeTexts()).toHaveLength(isHomeVisible ? 0 : 1);
  }
});
