/*
 * Checks that useRows throws an answer away and asks anew when the rows changed while it was on
 * its way, so that only the later answer reaches the caller.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { toCollaborator } from './collaborators';
import { useRows } from './use-rows';

const ines = toCollaborator({ userId: 'ines', displayName: 'Inés', avatarUrl: '' }, 'me', {});

test('people are listed again if one of them changes meanwhile', async () => {
  const { result } = renderHook(() => useRows('board'));
  act(() => result.current.setRows([ines]));
  const answers: ((rights: string) => void)[] = [];
  const ask = () => new Promise<string>((resolve) => answers.push(resolve));
  const listed = vi.fn();
  result.current.load(ask, listed, vi.fn());
  act(() => result.current.hear('ines', 'read'));
  // The second resolver is pushed only once the first answer was turned down, so each needs an act
  // of its own.
  for (const rights of ['older', 'newer']) await act(async () => answers.shift()?.(rights));
  expect(listed.mock.calls).toEqual([['newer']]);
});
