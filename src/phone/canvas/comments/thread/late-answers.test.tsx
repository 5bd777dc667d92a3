/*
 * Checks what becomes of typed text when the answer to a request comes late, fails or gets lost.
 * Requests are not answered by themselves: a spy on the store's dispatch records them, and each
 * test calls the recorded callback when it wants the answer to arrive. Between sending and
 * answering, the tests unmount the field, change the user or add comments to the store. They then
 * read the field, the toasts or the calls of onClose.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import {
  ApiError,
  Avatar,
  actions,
  annotationType,
  mockUser,
  ThreadAnnotation,
  ThreadComment,
} from '#core';
import { installPhone, startPages, withState } from '../../../testing/phone';

/**
 * The components are imported dynamically after these two awaits, because static imports would be
 * evaluated before the setup had run.
 */
const { takeToasts } = await installPhone();
await startPages();
const { ReplyInput } = await import('./reply-input');
const { EditCommentModal } = await import('./edit-comment-modal');

afterEach(() => {
  cleanup();
  // Reading the toasts also empties them, so none is left over for the next test.
  takeToasts();
});

const thread = new ThreadAnnotation({ id: 't', pageId: 'p', message: 'The 12th?' });
/**
 * Looked up anew at each call, since the tests unmount the field and draw another.
 */
const field = () => screen.getByRole<HTMLTextAreaElement>('textbox');
const write = (value: string) => fireEvent.change(field(), { target: { value } });
const send = () => fireEvent.click(screen.getByText('Done'));

function start() {
  const { store, draw } = withState();
  const dispatch = vi.spyOn(store, 'dispatch');
  /** Of the last request of this kind. */
  const answer = (type: string, errMsg: 'success' | 'failed', data?: unknown) => {
    const [request] =
      dispatch.mock.calls.findLast(([made]) => 'type' in made && made.type === type) ?? [];
    // If no request of this type was dispatched, request is undefined and this line throws, so a
    // test cannot go on with an answer to something that was never sent.
    const { callback } = request as { callback?: (result: object) => void };
    act(() => callback?.({ errMsg, data }));
  };
  const signIn = (userId: string) => {
    const user = { ...mockUser, userId };
    const result = { accessToken: '', sessionKey: '', user };
    act(() => void store.dispatch(actions.auth.setAuthDone(result)));
  };
  /** The live session, or the list after it was away, tells of an answer in the thread. */
  const tell = (commentId: string, message: string, userId = 'maya') => {
    const comment = { threadId: 't', commentId, message, creator: new Avatar({ userId }) };
    act(() => void store.dispatch(actions.thread.addComment(new ThreadComment(comment))));
  };
  return { store, draw, answer, signIn, tell };
}

test('a reply is sent once, and comes back if it could not be sent', () => {
  const { draw, answer } = start();
  const { unmount } = draw(<ReplyInput thread={thread} />);
  write('I do.');
  send();
  // Something covers the field for a while.
  unmount();
  draw(<ReplyInput thread={thread} />);
  // Sending takes the text out of the draft at once, so the new field starts empty although the
  // answer is still due.
  expect(field().value).toBe('');
  write('And you?');
  answer('SAGA_THREAD_ADD_COMMENT', 'failed');
  // The failed reply must not overwrite what was typed since. It waits until that has been sent,
  // and then comes back below.
  expect(field().value).toBe('And you?');
  send();
  answer('SAGA_THREAD_ADD_COMMENT', 'success');
  expect(field().value).toBe('I do.');
});

test('a reply whose answer got lost counts as sent once the live session tells of it', () => {
  const { store, draw, answer, signIn, tell } = start();
  const { setAnnotations } = actions.annotation;
  signIn('maya');
  act(() => void store.dispatch(setAnnotations(annotationType.CommentThread, [thread])));
  draw(<ReplyInput thread={thread} />);
  const reply = (text: string, error?: unknown) => {
    write(text);
    send();
    if (error) answer('SAGA_THREAD_ADD_COMMENT', 'failed', error);
  };
  const lost = new TypeError('Failed to fetch');
  const refused = new ApiError('', { status: 403 });

  // An equal comment from before the sending proves nothing. The one told between sending and
  // answer does, so the lost answer neither brings the text back nor shows a toast.
  tell('before', 'Yes.');
  reply('Yes.');
  tell('at once', 'Yes.');
  answer('SAGA_THREAD_ADD_COMMENT', 'failed', lost);
  expect([field().value, takeToasts()]).toEqual(['', []]);

  reply('Yes.', lost);
  expect([field().value, takeToasts()]).toEqual(['Yes.', ['Couldn’t add the comment']]);
  // Only a comment by the user who sent the reply counts: the same words from jonas leave the
  // draft alone, those from maya clear it.
  tell('by somebody else', 'Yes.', 'jonas');
  expect(field().value).toBe('Yes.');
  tell('later', 'Yes.');
  expect(field().value).toBe('');

  reply('Yes.', lost);
  // The draft now differs from what was sent, so news of the sent text must not wipe it.
  write('Yes, gladly.');
  tell('while it is changed', 'Yes.');
  expect(field().value).toBe('Yes, gladly.');

  // A 403 is an answer, unlike a failed fetch: the reply surely was not added, so an equal comment
  // has to come from elsewhere and the text stays.
  reply('No.', refused);
  tell('from another phone', 'No.');
  expect(field().value).toBe('No.');
  // Takes away the toasts of the failures above, so that the last check sees just those of the
  // final reply.
  takeToasts();

  // The first time it never arrived, and keyboards add a space.
  reply('Perhaps. ', lost);
  // Sends the restored text again. The comment told next lacks the trailing space and still
  // matches, so only the first failure leaves a toast.
  send();
  tell('of the second time', 'Perhaps.');
  answer('SAGA_THREAD_ADD_COMMENT', 'failed', lost);
  expect([field().value, takeToasts()]).toEqual(['', ['Couldn’t add the comment']]);
});

test('what somebody has written waits for them, and shows to no other user', () => {
  const { draw, answer, signIn } = start();
  signIn('maya');
  draw(<ReplyInput thread={thread} />);
  write('Only for you.');
  send();
  signIn('sam');
  // The failure arrives while sam is signed in, yet the text goes back to maya, who sent it.
  answer('SAGA_THREAD_ADD_COMMENT', 'failed');
  expect(field().value).toBe('');
  signIn('maya');
  expect(field().value).toBe('Only for you.');
});

test('a late answer closes no other editor, and what was not saved is there again', () => {
  const { draw, answer } = start();
  const onClose = vi.fn();
  const edit = () => draw(<EditCommentModal thread={thread} row={thread} onClose={onClose} />);
  // The order matters: the failed round comes last and leaves its text behind for the editor
  // opened after the loop.
  for (const outcome of ['success', 'failed'] as const) {
    const { unmount } = edit();
    write('The 13th?');
    send();
    unmount();
    answer('SAGA_THREAD_EDIT_MESSAGE', outcome);
    expect(onClose).not.toHaveBeenCalled();
  }
  edit();
  expect(field().value).toBe('The 13th?');
  send();
  answer('SAGA_THREAD_EDIT_MESSAGE', 'success');
  expect(onClose).toHaveBeenCalledOnce();
});

test('an edit that was closed by a tap beside it is there again until it is saved', () => {
  const { draw, answer } = start();
  const edit = () => draw(<EditCommentModal thread={thread} row={thread} onClose={() => {}} />);
  const said = edit();
  const before = field().value;
  write('The 13th, or');
  said.unmount();
  // Opened twice, because merely showing the kept text and closing again must not use it up.
  for (const _ of ['once', 'twice']) {
    const { unmount } = edit();
    expect(field().value).toBe('The 13th, or');
    unmount();
  }
  const { unmount } = edit();
  send();
  answer('SAGA_THREAD_EDIT_MESSAGE', 'success');
  unmount();
  edit();
  // The request is only answered, never carried out, so the thread still holds its first message.
  // Seeing that again shows that the draft is gone.
  expect(field().value).toBe(before);
});

test('an edit that is being saved when the sign-in ends is there again for its author', () => {
  const { store, draw, answer, signIn } = start();
  const edit = () => draw(<EditCommentModal thread={thread} row={thread} onClose={() => {}} />);
  signIn('maya');
  const { unmount } = edit();
  write('The 13th?');
  send();
  // Both happen within one act, so the failure is told before React has rendered the end of the
  // sign-in.
  act(() => {
    store.dispatch(actions.auth.setAuthIdle());
    answer('SAGA_THREAD_EDIT_MESSAGE', 'failed');
  });
  unmount();
  signIn('maya');
  edit();
  expect(field().value).toBe('The 13th?');
});
