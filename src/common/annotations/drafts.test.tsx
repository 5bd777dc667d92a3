/*
 * Checks that drafts survive a restart and that typing redraws only what shows the text. `stored`
 * lives outside `start`, so a second start fills a new store with what the first one saved.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { expect, test } from 'vitest';
import { createAppStore } from '#core';
import { keepDrafts, useDraft, useHoldDraft, useTakeDraft, useWriteDraft } from './drafts';
import { useThread } from './thread-state';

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
  // Gives what the first drawing returned, which never updates; `read` therefore draws a new hook
  // for each question.
  const use = <Value,>(useAccessor: () => Value) =>
    renderHook(useAccessor, { wrapper }).result.current;
  const take = use(useTakeDraft);
  const countDrawings = (useAccessor: () => unknown) => {
    let count = 0;
    renderHook(
      () => {
        useAccessor();
        count++;
      },
      { wrapper },
    );
    return () => count;
  };
  const hold = use(useHoldDraft);
  return {
    countDrawings,
    write: use(useWriteDraft),
    read: (key: string) => use(() => useDraft(key)),
    take,
    // `take` runs first and empties the field, so a refused text finds its place free again.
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
  // At the restart the field's own text is restored first, so the one that was being sent has to
  // wait beside it. Taking the first lets the second move into the field.
  expect(restarted.take('b')).toBe('the next one');
  expect(restarted.read('b')).toBe('on its way');
});

test('each letter draws its field anew, and no list of comments', async () => {
  const { countDrawings, write } = await start();
  const [ofField, ofList] = [countDrawings(() => useDraft('letter')), countDrawings(useThread)];
  act(() => write('letter', 'D'));
  act(() => write('letter', 'De'));
  // The field is drawn once at the start and once for each of the two letters; the list only at
  // the start.
  expect([ofField(), ofList()]).toEqual([3, 1]);
});
