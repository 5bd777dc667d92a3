import { renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { expect, test } from 'vitest';
import { createAppStore } from '#core';
import { keepDrafts, useDraft, useHoldDraft, useTakeDraft, useWriteDraft } from './drafts';

let stored = '{}';
const storage = {
  getDrafts: async () => JSON.parse(stored),
  saveDrafts(drafts: object) {
    stored = JSON.stringify(drafts);
  },
};

/** Starts the application, of which nothing is left but what it has stored. */
async function start() {
  const store = createAppStore();
  await keepDrafts(store, storage);
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>{children}</Provider>
  );
  const use = <Value,>(useAccessor: () => Value) =>
    renderHook(useAccessor, { wrapper }).result.current;
  const take = use(useTakeDraft);
  const hold = use(useHoldDraft);
  return {
    write: use(useWriteDraft),
    read: (key: string) => use(() => useDraft(key)),
    take,
    send: (key: string) => hold(key, take(key)),
  };
}

test('a comment outlasts the end of the application until the service has it', async () => {
  const device = await start();
  device.write('a', 'written');
  device.write('b', 'on its way');
  device.write('c', 'arrived');
  device.write('d', 'refused');
  device.send('b');
  device.write('b', 'the next one');
  device.send('c')(true);
  device.send('d')(false);
  expect(['a', 'b', 'c', 'd'].map(device.read)).toEqual(['written', 'the next one', '', 'refused']);

  const restarted = await start();
  expect(['a', 'b', 'c', 'd'].map(restarted.read)).toEqual([
    'written',
    'the next one',
    '',
    'refused',
  ]);
  expect(restarted.take('b')).toBe('the next one');
  expect(restarted.read('b')).toBe('on its way');
});
