/*
 * Checks two hooks for answers that arrive late. The first cases ask through useOnlyNewest, let
 * something happen, then see whether the earlier question still counts. The last test holds
 * requests open through useAttempts and answers them one by one, comparing what is shown with what
 * is stored.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useAttempts, useOnlyNewest } from '.';

test.each<[string, (view: ReturnType<typeof shown>) => void, boolean]>([
  ['nothing', () => {}, true],
  ['drawn again', ({ rerender }) => rerender('board'), true],
  ['another board', ({ rerender }) => rerender('other'), false],
  [
    'there and back',
    ({ rerender }) => {
      // Coming back to the same board does not revive a question asked before leaving it.
      rerender('other');
      rerender('board');
    },
    false,
  ],
  ['asked again', ({ result }) => void result.current(), false],
  ['closed', ({ unmount }) => unmount(), false],
])('%s: whether an answer that was on its way still counts', (_, happen, isCounting) => {
  const view = shown();
  // Asked before anything happens, so this check belongs to the older question.
  const counts = view.result.current();
  happen(view);
  expect(counts()).toBe(isCounting);
});

const shown = () =>
  renderHook((board: string) => useOnlyNewest(board, 'user'), { initialProps: 'board' });

test('what was stored last shows again when all changes are answered', async () => {
  let stored = 'none';
  const answers: ((isAccepted: boolean) => void)[] = [];
  const { result, rerender } = renderHook((board: string) => useAttempts<string>(board), {
    initialProps: 'board',
  });
  const see = () => result.current.shown('Maya', stored);
  const change = (right: string) =>
    act(async () => {
      const request = async () => {
        // The request stays open until the test calls the resolver kept here.
        const isAccepted = await new Promise<boolean>((answer) => answers.push(answer));
        if (!isAccepted) throw new Error('refused');
        // Plays the service, which stores a change once it is accepted.
        stored = right;
      };
      result.current.attempt('Maya', right, request).catch(() => {});
    });
  const answer = (isAccepted: boolean) => act(async () => answers.shift()?.(isAccepted));

  await change('edit');
  await change('view');
  // The later change shows at once, but its request waits until the first is answered.
  expect([see(), answers.length]).toEqual(['view', 1]);
  await answer(false);
  expect([see(), answers.length]).toEqual(['view', 1]);
  await answer(false);
  // Both were refused, so what is stored shows again.
  expect(see()).toBe('none');

  await change('edit');
  await change('view');
  await answer(true);
  expect(see()).toBe('view');
  await answer(false);
  // Falls back to edit, which was accepted in between, and not to the value from the start.
  expect(see()).toBe('edit');

  await change('view');
  // The change to view is still unanswered, so none shows that it stays behind with its board.
  stored = 'none';
  rerender('other board');
  expect(see()).toBe('none');
});
