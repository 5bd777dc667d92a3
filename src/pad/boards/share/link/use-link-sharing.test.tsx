import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { loadTexts } from '../../../i18n/testing';
import type { LinkSharing, ShareTypeIds } from './link-access';
import { useLinkSharing } from './use-link-sharing';

test('changes are asked for one by one, and a refusal brings back the last accepted one', async () => {
  await loadTexts();
  const asked: [ShareTypeIds, ShareTypeIds, (isAccepted: boolean) => void][] = [];
  const ask = (next: LinkSharing, before: LinkSharing) =>
    new Promise<boolean>((answer) => asked.push([next.access, before.access, answer]));
  const to = (access: ShareTypeIds): LinkSharing => ({ access, permission: 'read' });
  const { result } = renderHook(() => useLinkSharing(to('private'), ask));
  const shown = () => result.current[0].access;
  const change = (access: ShareTypeIds) => act(async () => result.current[1](to(access)));
  const answer = (isAccepted: boolean) => act(async () => asked.at(-1)?.[2](isAccepted));

  await change('public');
  await change('team');
  expect(asked).toHaveLength(1);
  await answer(false);
  expect([shown(), asked.at(-1)?.slice(0, 2)]).toEqual(['team', ['team', 'private']]);
  await answer(true);
  await change('domain');
  expect(shown()).toBe('domain');
  await answer(false);
  expect(shown()).toBe('team');
});
