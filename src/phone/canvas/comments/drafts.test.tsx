/*
 * Plays an author who writes, sends and restarts the phone, and expects each text to be found
 * again unless it has arrived. Every start builds a new store, so what the second one knows can
 * only come from storage.
 */
import { expect, test } from 'vitest';
import { actions, mockUser } from '#core';
import { installPhone, withState } from '../../testing/phone';

// The drafts are imported only after this, since a static import would be loaded before the phone
// is installed.
await installPhone();
const { keepDrafts, useDraft, useHoldDraft, useTakeDraft, useWriteDraft } = await import(
  './drafts'
);

const settle = () => new Promise((resolve) => setTimeout(resolve));

/** Starts the phone, on which nothing is left but what it has stored. */
async function start() {
  const signedIn = actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser });
  const { store, use } = withState(signedIn);
  await keepDrafts(store);
  // Takes and holds a text as AddCommentInput does. The result is called with true or false once
  // the outcome is known.
  const send = (key: string) => {
    const text = use(useTakeDraft).current(key);
    return use(useHoldDraft).current(key, text);
  };
  return {
    store,
    write: use(useWriteDraft).current,
    read: (key: string) => use(() => useDraft(key)).current,
    take: use(useTakeDraft).current,
    send,
  };
}

test('a comment outlasts the end of the application until the service has it', async () => {
  const phone = await start();
  phone.write('a', 'written');
  phone.write('b', 'on its way');
  phone.write('c', 'arrived');
  phone.write('d', 'refused');
  phone.send('b');
  phone.write('b', 'the next one');
  phone.send('c')(true);
  phone.send('d')(false);
  expect(['a', 'b', 'c', 'd'].map(phone.read)).toEqual(['written', 'the next one', '', 'refused']);
  await settle();

  const restarted = await start();
  expect(['a', 'b', 'c', 'd'].map(restarted.read)).toEqual([
    'written',
    'the next one',
    '',
    'refused',
  ]);
  // The text sent first never got an answer, so it is expected back in the field as soon as the
  // next one is taken.
  expect(restarted.take('b')).toBe('the next one');
  expect(restarted.read('b')).toBe('on its way');
});
