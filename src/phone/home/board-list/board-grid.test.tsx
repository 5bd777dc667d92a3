/*
 * Checks pulling the grid to refresh: one request goes out, and the spinner ends after the grid's
 * time limit.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import type { RefreshControlProps } from 'react-native';
import { expect, test, vi } from 'vitest';
import { IdleBoard } from '#core';
import { installPhone, withState } from '../../testing/phone';

/** Browsers have no pulling of lists: a button stands for it. */
vi.mock('react-native', async (load) => ({
  ...(await load<object>()),
  RefreshControl: ({ refreshing, onRefresh, children }: RefreshControlProps) => (
    <>
      <button type="button" aria-label="Pull" aria-busy={refreshing} onClick={onRefresh} />
      {children}
    </>
  ),
}));
// The grid works out its tile size from `PHONE__WIDTH__` while it loads, so it is imported after
// the phone has been set up.
await installPhone();
const { BoardGrid } = await import('./board-grid');

test('a pulled list keeps its boards, and turns no longer than somebody waits', () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const { store, draw } = withState();
  const dispatch = vi.spyOn(store, 'dispatch');
  const boards = [{ ...IdleBoard, boardId: 'b', boardName: 'Ferries' }];
  draw(<BoardGrid boards={boards} selectedId="b" select={() => {}} onScrolled={() => {}} />);
  const pull = screen.getByRole('button', { name: 'Pull' });

  fireEvent.click(pull);
  // The whole list of calls is compared, so a second request for the same pull would fail here.
  expect(dispatch.mock.calls).toEqual([
    [expect.objectContaining({ type: 'SAGA_LOAD_BOARDS', isCatchUp: true })],
  ]);
  expect(pull.ariaBusy).toBe('true');
  // 5000 is the grid's `PATIENCE`; `act` lets the state change be drawn before the next check.
  act(() => vi.advanceTimersByTime(5000));
  expect(pull.ariaBusy).toBe('false');
  vi.useRealTimers();
});
