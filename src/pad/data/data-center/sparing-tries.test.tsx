/*
 * Follows the repeated asking through fake time: it runs only while the list is noted as outdated
 * and the active source is a drive.
 */
import { act } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { actions } from '#core';
import { atWork } from '../../testing/at-work';
import { outdatedLists, useUntilDriveLists } from '.';

test('a list that the device has answered for a drive is asked for until the drive does', async () => {
  const { store, use } = await atWork(actions.source.setSource('google'));
  vi.useFakeTimers();
  const ask = vi.fn();
  use(() => useUntilDriveLists('F', ask));
  // The asynchronous form also lets promises between the timers settle, which the loop of tries
  // needs to get on.
  const pass = () => act(() => vi.advanceTimersByTimeAsync(10_000));
  const note = (isOutdated: boolean) => act(() => outdatedLists.note('google', 'F', isOutdated));

  await pass();
  expect(ask).not.toHaveBeenCalled();
  note(true);
  await pass();
  expect(ask.mock.calls.length).toBeGreaterThan(1);
  note(false);
  // Forgets the earlier calls, so that a try still waiting when the drive answered would be
  // noticed.
  ask.mockClear();
  await pass();
  expect(ask).not.toHaveBeenCalled();

  note(true);
  // The note still stands for `google F`, but the hook now looks at the local source.
  act(() => void store.dispatch(actions.source.setSource('local')));
  await pass();
  expect(ask).not.toHaveBeenCalled();
  vi.useRealTimers();
});
