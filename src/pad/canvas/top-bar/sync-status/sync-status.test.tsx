/*
 * Draws the indicator on a store and follows its text over faked time. Each test gets a function
 * from showStatus that dispatches an action and yields the text at once and after the given time.
 * The calls within a test share the store and the clock, so each builds on those before it.
 */
import { act, cleanup } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { type AppAction, actions, type BoardSource, IdleBoard } from '#core';
import { atWork } from '../../../testing/at-work';
import { SyncStatusIndicator } from '.';

const { channel, ui } = actions;

afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

async function showStatus(boardId: string, source: BoardSource) {
  const { store, draw } = await atWork(
    channel.setActiveBoard({ ...IdleBoard, boardId, source }),
    ui.setWindowSize(1366, 1024),
  );
  // After the awaited setup, which may need real timers, and before drawing, so that the effects
  // set their timers on the faked clock.
  vi.useFakeTimers();
  const { container } = draw(<SyncStatusIndicator />);
  /** What is told at once, and what is still told after the time. */
  return async (action: AppAction, time: number) => {
    act(() => void store.dispatch(action));
    const first = container.textContent;
    await act(async () => void vi.advanceTimersByTime(time));
    return [first, container.textContent];
  };
}

test('good news of the live session leave after a while, bad news stay', async () => {
  const tell = await showStatus('b', 'plim');
  expect(await tell(ui.setSyncStatus('normal'), 1000)).toEqual(['Saved', 'Saved']);
  expect(await tell(ui.setSyncStatus('disconnected'), 9000)).toEqual(
    Array(2).fill('Not connected'),
  );
  // Saying 'normal' again changes no status, so the timer set here runs on: 1999 ms and then 1
  // more make up the 2000 after which the text leaves.
  expect(await tell(ui.setSyncStatus('normal'), 1999)).toEqual(['Saved', 'Saved']);
  expect(await tell(ui.setSyncStatus('normal'), 1)).toEqual(['Saved', '']);
  expect(await tell(ui.setSyncStatus('delayed'), 9000)).toEqual(['Saving…', 'Saving…']);
  expect(await tell(ui.setSyncStatus('normal'), 2000)).toEqual(['Saved', '']);
});

test('a board on a drive tells of each step on the way there', async () => {
  const tell = await showStatus('OFFLINE-b', 'box');
  expect(await tell(ui.setDriveSyncState('dirty'), 9000)).toEqual(Array(2).fill('Not saved yet'));
  expect(await tell(ui.setDriveSyncState('done'), 5000)).toEqual(['Saved to Box', '']);
  expect(await tell(ui.setDriveSyncState('idle'), 0)).toEqual(['', '']);
});
