/*
 * Checks where a half-written or unsent reply goes when its thread vanishes. The helper fills a
 * store, draws the thread page, types a reply, lets the given actions happen and returns the draft
 * kept for a new comment on the board. The tests compare that draft and the toasts, for deletions
 * by others and for cases in which nothing may be moved.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { createElement } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import {
  type AppAction,
  Avatar,
  actions,
  annotationType,
  IdleBoard,
  mockPage,
  mockUser,
  ThreadAnnotation,
} from '#core';
import { canTapBelow, installPhone, startPages, withState } from '../../../testing/phone';

const { takeToasts } = await installPhone();
await startPages();
const { commentThreadPage } = await import('./comment-thread-page');

const { annotation, auth, channel, quill, ui } = actions;
const { CommentThread } = annotationType;
const maya = { ...mockUser, userId: 'maya' };
const somebody = new Avatar({ userId: 'somebody', displayName: 'Jonas' });
const talk = (creator: Avatar) =>
  new ThreadAnnotation({ id: 't', pageId: 'A', message: 'The 12th?', creator });
const deletion = annotation.delete(CommentThread, 't');

// Toasts are not emptied here, so each test has to take its own: the last one expects an empty
// list.
afterEach(cleanup);

/** What waits for the next comment on the board, after something was typed in the thread. */
function typeIn(thread: ThreadAnnotation, whileSending: boolean, ...news: AppAction[]) {
  const { store, draw } = withState(
    auth.setAuthDone({ accessToken: '', sessionKey: '', user: maya }),
    channel.setActiveBoard({ ...IdleBoard, boardId: 'b' }),
    quill.setPages([{ ...mockPage, boardId: 'b', pageId: 'A' }]),
    annotation.setAnnotations(CommentThread, [thread]),
    ui.setAttachmentsLoaded(true),
    annotation.setActiveId(CommentThread, 't'),
  );
  // Spied on only after the state is set up, so the recorded calls begin with what the page itself
  // dispatches.
  const dispatch = vi.spyOn(store, 'dispatch');
  draw(createElement(commentThreadPage.component as () => React.ReactNode));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'I can’t.' } });
  if (whileSending) fireEvent.click(screen.getByText('Done'));
  act(() => {
    for (const action of news) store.dispatch(action);
  });
  // Requests fail only after the news, so a reply being sent comes back to a thread that is
  // already gone.
  for (const [made] of dispatch.mock.calls) {
    if (!('type' in made) || made.type !== 'SAGA_THREAD_ADD_COMMENT') continue;
    const { callback } = made as { callback?: (result: object) => void };
    act(() => callback?.({ errMsg: 'failed' }));
  }
  // The key is made of the user, the word new and the board: maya and b from the state above.
  return store.getState().annotation.thread.idToSavedInputMessage.get('maya/new/b');
}

/**
 * The new list holds page B alone, so page A goes, and the thread on it.
 */
const pageDeletion = quill.setPages([{ ...mockPage, boardId: 'b', pageId: 'B' }]);

test.each<[string, boolean, AppAction]>([
  ['is written', false, deletion],
  ['is sent', true, deletion],
  ['is written, with its page', false, pageDeletion],
])(
  'a reply to what somebody else deletes while it %s waits for a new comment',
  (_, isSending, news) => {
    expect(typeIn(talk(somebody), isSending, news)).toBe('I can’t.');
    expect(takeToasts()).toContain('Comment closed. Your reply is kept');
  },
);

test('a tap in a thread that somebody has just deleted does nothing on the canvas', async () => {
  // Must come before the page is drawn, so that the timers started there are fake too. One
  // millisecond later the tap is still kept from the canvas.
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
  typeIn(talk(somebody), false, deletion);
  act(() => vi.advanceTimersByTime(1));
  expect(await canTapBelow()).toBe(false);
  takeToasts();
  vi.useRealTimers();
});

// In turn: the signed-in user is the thread's creator, the thread is closed without being deleted,
// and the pages are emptied before the deletion arrives.
test.each<[string, ThreadAnnotation, AppAction[]]>([
  ['their own thread', talk(new Avatar({ userId: 'maya' })), [deletion]],
  ['a thread that is closed', talk(somebody), [annotation.clearActive(CommentThread)]],
  ['a board that is left', talk(somebody), [quill.setPages([]), deletion]],
])('nothing moves when people write in %s', (_, thread, news) => {
  expect(typeIn(thread, false, ...news)).toBeUndefined();
  expect(takeToasts()).toEqual([]);
});
