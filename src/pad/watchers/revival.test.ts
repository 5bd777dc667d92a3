/*
 * Checks with fake timers that a stopped session is looked for after the first pause and at a sign
 * of return, and no more once it has ended.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { guestSocketHandler, SocketStages, serviceSigns } from '#core';
import { reviveSession } from './revival';

afterEach(() => {
  vi.useRealTimers();
});

test('a session that gave up is looked for by and by, and as soon as the service answers anybody', async () => {
  vi.useFakeTimers();
  const stage = vi.spyOn(guestSocketHandler, 'stage', 'get');
  stage.mockReturnValue(SocketStages.Stopped);
  const look = vi.fn(async () => {});
  const end = reviveSession(look);
  await vi.advanceTimersByTimeAsync(15_000);
  expect(look).toHaveBeenCalledTimes(1);
  serviceSigns.noteReturn();
  await vi.advanceTimersByTimeAsync(0);
  expect(look).toHaveBeenCalledTimes(2);

  end();
  serviceSigns.noteReturn();
  // Ten minutes are far more than the longest pause of two, so a timer left behind would show.
  await vi.advanceTimersByTimeAsync(600_000);
  expect(look).toHaveBeenCalledTimes(2);
});
