/*
 * Drives `useLinkSharing` with requests that stay open until the test answers them, which makes
 * the order of choices, refusals and stored values exact.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { loadTexts } from '../../../i18n/testing';
import type { LinkSharing, ShareTypeIds } from './link-access';
import { useLinkSharing } from './use-link-sharing';

test('changes are asked for one by one, and what is stored counts in the end', async () => {
  await loadTexts();
  const asked: [ShareTypeIds, (isAccepted: boolean) => void][] = [];
  const to = (access: ShareTypeIds): LinkSharing => ({ access, permission: 'read' });
  let stored = to('private');
  // Writes `stored` before it resolves, as the value must be in place when the hook shows it
  // again.
  const ask = async (next: LinkSharing) => {
    const isAccepted = await new Promise<boolean>((answer) => asked.push([next.access, answer]));
    if (isAccepted) stored = next;
    return isAccepted;
  };
  const { result, rerender } = renderHook(() => useLinkSharing('board', stored, ask));
  const shown = () => result.current[0].access;
  const change = (access: ShareTypeIds) => act(async () => void result.current[1](to(access)));
  const answer = (isAccepted: boolean) => act(async () => asked.at(-1)?.[1](isAccepted));

  await change('public');
  await change('team');
  // The second choice waits for the first answer; a refusal of the first must not drop it.
  expect(asked).toHaveLength(1);
  await answer(false);
  expect([shown(), asked.at(-1)?.[0]]).toEqual(['team', 'team']);
  await answer(true);
  await change('domain');
  expect(shown()).toBe('domain');
  await answer(false);
  expect(shown()).toBe('team');

  await change('domain');
  await answer(true);
  // Somebody else's change after an accepted one: the stored value must win over the last own
  // choice.
  stored = to('public');
  rerender();
  expect(shown()).toBe('public');
});
