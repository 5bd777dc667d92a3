/*
 * Tests the modal of comment threads through what its user sees and does: words are typed, sent,
 * edited and left behind while the store changes underneath. `openThread` sets up a canvas with
 * pages and threads, draws the modal and hands back helpers that act on it. A test sets
 * `work.outcome` to decide how a started workflow answers, reads from `started` what was begun,
 * and finds in `toasts` the offers to copy words that lost their field. Many cases hang on whether
 * an answer is awaited or still on its way.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import {
  type AppAction,
  Avatar,
  actions,
  annotationType,
  IdleBoard,
  lostSignIn,
  mockUser,
  ThreadAnnotation,
  ThreadComment,
  updateHandler,
} from '#core';
import { Guest } from '#protocol';
import { installModules, installViews } from '../../../../host/testing';
import { atWork } from '../../testing/at-work';
import { listPages } from '../testing/open-canvas';
import { CommentThreadModal } from '.';

const { annotation, channel, quill, team, thread, ui } = actions;
const { CommentThread } = annotationType;

// The native view is replaced by its bare children, so that the queries find the fields drawn
// inside it.
installViews({ RCTThreadModalView: ({ children }: { children?: ReactNode }) => children });
afterEach(cleanup);

const somebody = new Avatar({ userId: 'somebody', displayName: 'Jonas' });
const place = { worldX: 1, worldY: 2, magnetId: '0', offsetX: 0, offsetY: 0 };
/**
 * The id also gives the order, so it has to be numeric: '2' comes after '1'. Without a creator the
 * comment passes for the user's own where a test signs in nobody, and gets the menu to edit it.
 */
const comment = (commentId: string, message: string, creator = new Avatar()) =>
  new ThreadComment({ threadId: 't', commentId, message, creator, order: Number(commentId) });
/**
 * The opening message is somebody else's and the one comment is the user's, so both kinds of
 * author are present in each thread.
 */
const talk = (id: string, pageId = 'A') =>
  new ThreadAnnotation({
    id,
    pageId,
    message: 'Who brings the tent?',
    creator: somebody,
    comments: [comment('1', 'I do.')],
  });

/** The thread is open beside its marker. */
async function openThread(...more: AppAction[]) {
  // Pages A and B exist, but 'gone' lies on C and so has no page. `more` comes last and can
  // override what is set before it: `setActiveId(CommentThread, null)` there turns the open thread
  // into the field for a new one.
  const tablet = await atWork(
    listPages('AB'),
    quill.setActivePageId('A'),
    ui.setHomeVisible(false),
    annotation.setAnnotations(CommentThread, [talk('t'), talk('other'), talk('gone', 'C')]),
    annotation.setAlwaysShow(CommentThread, true),
    annotation.setActivePosition(CommentThread, place),
    annotation.setActiveId(CommentThread, 't'),
    ...more,
  );
  tablet.draw(<CommentThreadModal linkable={false} linked={false} />);
  return {
    ...tablet,
    // Awaiting this also lets answers come in that are on their way, which is why some tests call
    // it without an action. Actions given together follow each other without a pause.
    dispatch: (...made: AppAction[]) =>
      act(async () => {
        for (const action of made) tablet.store.dispatch(action);
      }),
    // Replaces the whole value instead of adding to it, so a test gives the full text each time.
    type: (name: string, value: string) =>
      fireEvent.change(screen.getByRole('textbox', { name }), { target: { value } }),
    press: (name: string) => act(async () => void fireEvent.click(screen.getByText(name))),
    // By the time this is awaited the answer is there. Tests that need the moment before it click
    // within a plain `act` instead.
    send: () => act(async () => void fireEvent.click(screen.getByLabelText('Send'))),
    textIn: (name: string) => screen.getByRole<HTMLInputElement>('textbox', { name }).value,
  };
}

test('an answer stays in its field until it is sent, whatever becomes of the thread', async () => {
  const { type, send, textIn, work, takeTexts, dispatch } = await openThread();
  type('Reply', 'Me too');
  await dispatch(thread.addComment(comment('2', 'Thanks!', somebody)));
  screen.getByText('Thanks!');
  expect(textIn('Reply')).toBe('Me too');

  // The same words are sent twice. The refusal leaves them in the field and reports it, and only
  // the success empties the field.
  work.outcome = { errMsg: 'failed' };
  await send();
  expect(textIn('Reply')).toBe('Me too');
  expect(await takeTexts()).toEqual(['Couldn’t add your comment']);
  work.outcome = { errMsg: 'success' };
  await send();
  expect(textIn('Reply')).toBe('');

  // Words not yet sent belong to thread 't' alone, so the field of 'other' begins empty.
  type('Reply', 'For this one');
  await dispatch(annotation.setActiveId(CommentThread, 'other'));
  expect(textIn('Reply')).toBe('');
});

test('blanks alone are neither sent nor saved', async () => {
  const { type, press, send, started } = await openThread();
  // Opening a thread starts work of its own, such as marking it as read. The array is emptied in
  // place, as the tablet goes on filling this same one, and the last expectation then speaks of
  // the blanks alone.
  started.length = 0;
  type('Reply', ' \n');
  await send();
  fireEvent.click(screen.getByLabelText('More for this comment'));
  await screen.findByRole('menu');
  await press('Edit');
  type('Write something', ' ');
  await press('Done');
  expect(started).toEqual([]);
});

test('whoever writes on is not interrupted when an answer turns out to have arrived', async () => {
  // Signed in as `mockUser`, so that a comment with the same user id counts as the user's own
  // further down.
  const { type, send, textIn, work, dispatch } = await openThread(
    actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser }),
  );
  // A lost connection says nothing about whether the service got the answer. It may still turn up,
  // unlike one that was refused.
  work.outcome = { errMsg: 'failed', data: new TypeError('Failed to fetch') };
  type('Reply', 'Me too');
  await send();
  const field = screen.getByRole('textbox', { name: 'Reply' });
  act(() => field.focus());
  type('Reply', 'Me too, and the stove');
  // The same author and the same words as in the failed answer: this is that answer, arriving
  // after all while its author has already written more.
  const self = new Avatar({ userId: mockUser.userId });
  await dispatch(thread.addComment(comment('2', 'Me too', self)));
  // The element is compared as well as the text, since a field drawn anew would hold the same
  // words but lose the focus.
  expect([textIn('Reply'), document.activeElement]).toEqual(['Me too, and the stove', field]);
});

test('a new thread whose answer got lost opens, unless its author writes on', async () => {
  const { type, send, work, dispatch, store } = await openThread(
    actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser }),
    annotation.setActiveId(CommentThread, null),
  );
  work.outcome = { errMsg: 'failed', data: new TypeError('Failed to fetch') };
  // The new thread comes in with the user as its author and the words that were sent, since `talk`
  // alone would make it somebody else's.
  const tell = (id: string) => {
    const creator = new Avatar({ userId: mockUser.userId });
    return dispatch(annotation.add(Object.assign(talk(id), { message: 'Here', creator })));
  };
  // Gives the id of the thread last added if it is to open, and `false` if it is not. Before any
  // was added it gives `undefined`, so `toBe(false)` also proves that one has come in.
  const opened = () => {
    const { lastAdded } = store.getState().annotation.thread;
    return lastAdded?.activeOnAdded && lastAdded.annotation.id;
  };
  type('Add a comment', 'Here');
  await send();
  // The author has written on by the time 'first' arrives, so it must not open over the field. For
  // 'second' the field still says what was sent, and it may.
  type('Add a comment', 'Here, or there');
  await tell('first');
  expect(opened()).toBe(false);
  type('Add a comment', 'Here');
  await send();
  await tell('second');
  expect(opened()).toBe('second');
});

test('an answer is kept until the service has it, and stands in its field after a restart', async () => {
  // The words are put into the store beforehand, as they would be after a restart, under the key
  // for replies to 't'.
  const { send, textIn, store } = await openThread(thread.saveInputMessage('/reply/t', 'Me too'));
  expect(textIn('Reply')).toBe('Me too');
  const kept = () => [...store.getState().annotation.thread.idToSavedInputMessage.values()];
  expect(kept()).toEqual(['Me too']);
  // Not awaited at first: the words have been sent but there is no answer yet, and they must still
  // be kept, or a restart at that moment would lose them.
  const sending = send();
  expect(kept()).toEqual(['Me too']);
  await sending;
  expect(kept()).toEqual([]);
});

test('what was begun is there again, whatever has closed its field meanwhile', async () => {
  const { type, textIn, dispatch, press } = await openThread();
  // With no thread active but a position set, the modal shows the field for a new comment. Without
  // a position either, it shows none.
  const show = (id: string | null) => dispatch(annotation.setActiveId(CommentThread, id));
  type('Reply', 'Me too, and');
  await show(null);
  type('Add a comment', 'Is there');
  await dispatch(annotation.setActivePosition(CommentThread, null));
  expect(screen.queryByRole('textbox')).toBeNull();
  // Another place, yet the same words: what is begun for a new thread is kept for the board and
  // not for the spot on it.
  await dispatch(annotation.setActivePosition(CommentThread, { ...place, worldX: 9 }));
  expect(textIn('Add a comment')).toBe('Is there');
  await show('other');
  expect(textIn('Reply')).toBe('');
  await show('t');
  expect(textIn('Reply')).toBe('Me too, and');

  // Waits for the menu entry, which is drawn only after the tap on the button.
  const edit = async () => {
    fireEvent.click(screen.getByLabelText('More for this comment'));
    fireEvent.click(await screen.findByText('Edit'));
  };
  await edit();
  type('Write something', 'I do, and');
  await show('other');
  await show('t');
  await edit();
  expect(textIn('Write something')).toBe('I do, and');
  // Closing the thread keeps a begun edit, but cancelling drops it, so the next one starts from
  // the message itself, 'I do.'.
  await press('Cancel');
  await edit();
  expect(textIn('Write something')).toBe('I do.');
});

test('only the author of a message changes it, beginning from what it says by then', async () => {
  const { type, press, textIn, dispatch, started } = await openThread();
  // The thread shows two messages, and the opening one by somebody else has no such menu.
  expect(screen.getAllByLabelText('More for this comment')).toHaveLength(1);
  // This change comes before the editor opens and is what it starts from. The later one comes
  // after the user has typed, and must not replace those words.
  await dispatch(thread.editCommentMessage('t', '1', 'I do, and the stove.'));
  fireEvent.click(screen.getByLabelText('More for this comment'));
  await screen.findByRole('menu');
  await press('Edit');
  expect(textIn('Write something')).toBe('I do, and the stove.');
  type('Write something', 'I do!');
  await dispatch(thread.editCommentMessage('t', '1', 'From my other tablet'));
  expect(textIn('Write something')).toBe('I do!');
  await press('Done');
  expect(started.at(-1)).toMatchObject({
    type: 'SAGA_THREAD_EDIT_COMMENT_MESSAGE',
    commentEdit: { commentId: '1', body: { message: 'I do!' } },
  });
});

test('whoever answers a thread that somebody else deletes gets the answer back', async () => {
  const setString = vi.fn();
  installModules({ Clipboard: { setString, getString: async () => '' } });
  const { type, dispatch, toasts } = await openThread();
  type('Reply', 'Me too');
  // Leaving the thread and coming back is no loss, so nothing is offered yet. Only the deletion
  // below takes the field away for good.
  await dispatch(annotation.setActiveId(CommentThread, 'other'));
  await dispatch(annotation.setActiveId(CommentThread, 't'));
  expect(toasts).toEqual([]);
  type('Reply', 'I bring the stove');
  await dispatch(annotation.delete(CommentThread, 't'));
  expect(screen.queryByRole('textbox')).toBeNull();
  // Presses the button of the notice. If there were no notice, nothing would be copied and the
  // next expectation would fail.
  toasts[0]?.positiveCallback?.();
  expect(setString.mock.calls).toEqual([['I bring the stove']]);
});

test('an answer on its way to a thread that is deleted is given back once', async () => {
  const { type, work, toasts, dispatch } = await openThread();
  type('Reply', 'Me too');
  work.outcome = { errMsg: 'failed' };
  // Not awaited, so the thread is deleted while the answer is still out. Both the deletion and the
  // failure could then offer the words, and exactly one of them may.
  act(() => void fireEvent.click(screen.getByLabelText('Send')));
  await dispatch(annotation.delete(CommentThread, 't'));
  expect(toasts.filter(({ positiveText }) => positiveText === 'Copy my text')).toHaveLength(1);
});

// Two ways to lose 't' besides a single deletion: two threads go in one dispatch, or a fresh list
// arrives that no longer contains it and no deletion is ever reported.
test.each([
  [
    'together with another',
    [annotation.delete(CommentThread, 't'), annotation.delete(CommentThread, 'other')],
  ],
  ['while there was no connection', [annotation.setAnnotations(CommentThread, [talk('other')])]],
])('so does whoever answers a thread that is deleted %s', async (_, news) => {
  const { type, dispatch, toasts } = await openThread();
  type('Reply', 'Me too');
  await dispatch(...news);
  expect(toasts).toMatchObject([{ positiveText: 'Copy my text' }]);
});

test('whoever changes an answer in a thread that somebody else deletes gets the text back', async () => {
  const setString = vi.fn();
  installModules({ Clipboard: { setString, getString: async () => '' } });
  const { type, dispatch, toasts, press } = await openThread();
  fireEvent.click(screen.getByLabelText('More for this comment'));
  await screen.findByRole('menu');
  await press('Edit');
  // An edit is kept apart from a reply, but its words have to come back in the same way when the
  // thread goes.
  type('Write something', 'I do, and the stove.');
  await dispatch(annotation.delete(CommentThread, 't'));
  toasts[0]?.positiveCallback?.();
  expect(setString.mock.calls).toEqual([['I do, and the stove.']]);
});

test('what is on its way can neither be changed, nor be lost by closing its thread', async () => {
  const setString = vi.fn();
  installModules({ Clipboard: { setString, getString: async () => '' }, CanvasModule: {} });
  const { type, store, toasts, work, textIn, started, dispatch } = await openThread();
  type('Reply', 'Me too');
  work.outcome = { errMsg: 'failed' };
  act(() => void fireEvent.click(screen.getByLabelText('Send')));
  // Until there is an answer the field can only be read, since words added now would belong to
  // neither what was sent nor what comes next.
  expect(screen.getByRole<HTMLInputElement>('textbox').readOnly).toBe(true);
  // Goes to the store directly, because awaiting the helper would let the answer in before the
  // thread is left.
  act(() => void store.dispatch(annotation.setActiveId(CommentThread, 'other')));
  // Now the failure arrives. The field of its draft is gone, so the words are offered for copying
  // along with the report.
  await dispatch();
  expect(toasts.at(-1)).toMatchObject({ text: 'Couldn’t add your comment' });
  toasts.at(-1)?.positiveCallback?.();
  expect(setString.mock.calls).toEqual([['Me too']]);

  // A new thread, and before it is there the next one at another place.
  work.outcome = { errMsg: 'success', data: talk('new') };
  act(() => void store.dispatch(annotation.setActiveId(CommentThread, null)));
  type('Add a comment', 'Here');
  act(() => void fireEvent.click(screen.getByLabelText('Send')));
  // The first thread is still on its way when the marker moves, so this place gets a draft of its
  // own. Were it shared, the field would stay locked, and the answer to 'Here' would reach it.
  const next = { ...place, worldX: 9 };
  act(() => void store.dispatch(annotation.setActivePosition(CommentThread, next)));
  type('Add a comment', 'And there');
  await dispatch();
  expect(textIn('Add a comment')).toBe('And there');
  // 'And there' was only typed: the one thread that was started is the first.
  expect(started.filter(({ type }) => type === 'SAGA_ADD_ANNOTATION')).toHaveLength(1);
});

test('answers that fail after their threads were closed wait there for their author', async () => {
  const { type, store, work, textIn, dispatch } = await openThread();
  work.outcome = { errMsg: 'failed' };
  // In 't' the words 'Before other' are sent and 'other' is opened, then there 'Before null' is
  // sent and the thread is closed. Both failures come in only afterwards, and each must find its
  // way back to its own thread.
  for (const next of ['other', null]) {
    type('Reply', `Before ${next}`);
    act(() => void fireEvent.click(screen.getByLabelText('Send')));
    act(() => void store.dispatch(annotation.setActiveId(CommentThread, next)));
  }
  await dispatch();
  await dispatch(annotation.setActiveId(CommentThread, 't'));
  expect(textIn('Reply')).toBe('Before other');
  await dispatch(annotation.setActiveId(CommentThread, 'other'));
  expect(textIn('Reply')).toBe('Before null');
});

test('an answer on its way when the sign-in ends waits for its author, and no other user', async () => {
  // Two users who differ only in their id, to tell whose words are shown.
  const signIn = (userId: string) =>
    actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: { ...mockUser, userId } });
  const { type, store, started, textIn, dispatch } = await openThread(signIn('maya'));
  type('Reply', 'Me too');
  act(() => void fireEvent.click(screen.getByLabelText('Send')));
  // Workflows tell their callers at once, before anything is drawn anew.
  act(() => {
    // The callback is called by hand within the same `act`, so the failure arrives after the
    // sign-in has ended but while the old field is still drawn.
    store.dispatch(actions.auth.setAuthIdle());
    const [sent] = started.filter((action) => action.type === 'SAGA_THREAD_ADD_COMMENT');
    sent?.callback?.({ errMsg: 'failed' });
  });
  // Signing in again needs the pages, the position and the thread set anew before there is a field
  // to read.
  const fieldOf = async (userId: string) => {
    await dispatch(signIn(userId), listPages('AB'), ui.setHomeVisible(false));
    await dispatch(annotation.setActivePosition(CommentThread, place));
    await dispatch(annotation.setActiveId(CommentThread, 't'));
    return textIn('Reply');
  };
  // 'sam' comes first: his empty field shows that the words stay hidden from him, and the next
  // line that they were not lost on the way.
  expect(await fieldOf('sam')).toBe('');
  expect(await fieldOf('maya')).toBe('Me too');
});

test('an edit that is being saved when the sign-in ends is given back', async () => {
  const setString = vi.fn();
  installModules({ Clipboard: { setString, getString: async () => '' } });
  const { type, press, store, started, toasts } = await openThread();
  fireEvent.click(screen.getByLabelText('More for this comment'));
  await screen.findByRole('menu');
  await press('Edit');
  type('Write something', 'I do!');
  act(() => void fireEvent.click(screen.getByText('Done')));
  act(() => {
    store.dispatch(actions.auth.setAuthIdle());
    const saved = started.find((action) => action.type === 'SAGA_THREAD_EDIT_COMMENT_MESSAGE');
    saved?.callback?.({ errMsg: 'failed', data: lostSignIn() });
  });
  // Every notice is pressed, whatever its place in the list, and the text must have been copied
  // exactly once in the end.
  for (const { positiveCallback } of toasts) positiveCallback?.();
  expect(setString.mock.calls).toEqual([['I do!']]);
});

test('an edit that was saved closes no other editor, and one that was refused is given back', async () => {
  const setString = vi.fn();
  installModules({ Clipboard: { setString, getString: async () => '' } });
  const { store, textIn, type, press, work, toasts, dispatch } = await openThread();
  const own = [comment('1', 'One'), comment('2', 'Two')];
  // Hides the `thread` actions within this test. Both comments are the user's own, so either can
  // be edited.
  const thread = Object.assign(talk('t'), { comments: own });
  act(() => void store.dispatch(annotation.setAnnotations(CommentThread, [thread])));
  const edit = async (index: number) => {
    fireEvent.click(screen.getAllByLabelText('More for this comment')[index] as Element);
    fireEvent.click(await screen.findByText('Edit'));
  };
  await edit(0);
  const field = screen.getByRole('textbox', { name: 'Write something' });
  fireEvent.change(field, { target: { value: 'One!' } });
  // While the first message is being edited it has no such button, so index 0 is the second
  // message here. Its menu is opened before 'Done', so that the other editor can be opened while
  // the first save is still out.
  const menu = screen.getAllByLabelText('More for this comment')[0] as Element;
  fireEvent.click(menu);
  const other = await screen.findByText('Edit');
  act(() => void fireEvent.click(screen.getByText('Done')));
  act(() => void fireEvent.click(other));
  // Lets the answer to the first save in, which must not close the editor that has been opened
  // since.
  await act(async () => {});
  expect(textIn('Write something')).toBe('Two');

  // Nor one of the same message, left and opened again meanwhile.
  let answer = () => {};
  // Taken before the spy is set, as the original is still needed for everything but the held
  // action.
  const pass = store.dispatch;
  // Keeps back the saving of an edit: the action never reaches the store, and its callback runs
  // only when the test calls `answer`. The outcome is read at that moment and not when the edit is
  // saved.
  const holdAnswer = (action: AppAction) => {
    if (action.type !== 'SAGA_THREAD_EDIT_COMMENT_MESSAGE') return pass(action);
    answer = () => action.callback?.(work.outcome as { errMsg: 'failed' });
    return action;
  };
  vi.spyOn(store, 'dispatch').mockImplementation(holdAnswer as typeof pass);
  type('Write something', 'Two!');
  await press('Done');
  await press('Cancel');
  // After the cancelling no message is being edited and both buttons are there, so the second
  // message is index 1 again. The success of 'Two!' then arrives in an editor that already says
  // 'Three'.
  await edit(1);
  type('Write something', 'Three');
  act(answer);
  expect(textIn('Write something')).toBe('Three');

  // This time the save is refused after its thread has been left, so no editor is there to take
  // the words back.
  work.outcome = { errMsg: 'failed' };
  await press('Done');
  await dispatch(annotation.setActiveId(CommentThread, 'other'));
  act(answer);
  toasts.at(-1)?.positiveCallback?.();
  expect(setString.mock.calls).toEqual([['Three']]);
});

test('a thread whose page is deleted stays open with the panel of comments, and its answer', async () => {
  const { type, textIn, dispatch, toasts, store } = await openThread();
  updateHandler.setup({ store });
  await dispatch(
    ui.setSidePanelMode('comments'),
    ui.setSidePanelVisible(true),
    annotation.setActivePosition(CommentThread, place),
    annotation.setActiveId(CommentThread, 't'),
  );
  type('Reply', 'Me too');
  // Thread 't' loses its page and with it its marker, but the open panel of comments still carries
  // it. Closing the panel then ends it, and only that brings the offer to copy.
  await dispatch(quill.deletePages(['A']));
  expect(textIn('Reply')).toBe('Me too');
  expect(toasts).toEqual([]);
  await dispatch(ui.setSidePanelVisible(false));
  expect(screen.queryByRole('textbox')).toBeNull();
  expect(toasts).toMatchObject([{ positiveText: 'Copy my text' }]);
  // The handler is shared by all tests in this file, so it is switched off again for the next one.
  updateHandler.isOn = false;
});

/**
 * A guest on page B: following this one turns the page from A to B without the user's doing.
 */
const caller = new Guest().setGuestId('caller').setPageId('B');
const callAway = [team.setFollowedGuestId('caller')];

// The number is how many notices are expected. Opening page B counts as the writer's own turn only
// when the page is first set as not ready, which is the difference between the late page with one
// notice and the turned page with none.
test.each<[string, string, string, AppAction[], number]>([
  ['a new comment', 'Add a comment', 'a call turns the page', callAway, 1],
  ['an answer', 'Reply', 'a call turns the page', callAway, 1],
  ['a new comment', 'Add a comment', 'the page is deleted', [quill.deletePages(['A'])], 1],
  ['an answer', 'Reply', 'a late page opens', [quill.setActivePageId('B')], 1],
  [
    'an answer',
    'Reply',
    'its writer opens another canvas',
    [channel.setActiveBoard({ ...IdleBoard, boardId: 'next' })],
    0,
  ],
  [
    'a new comment',
    'Add a comment',
    'its writer turns the page',
    [quill.setPageReady(false), quill.setActivePageId('B')],
    0,
  ],
  [
    'a new comment',
    'Add a comment',
    'its writer closes it',
    [annotation.setActivePosition(CommentThread, null)],
    0,
  ],
])(
  'the words of %s (%s) come back only when others take the page away: %s',
  async (_what, field, _when, news, notices) => {
    const { type, dispatch, toasts, store } = await openThread(team.setGuests([caller], 'me'));
    updateHandler.setup({ store });
    await dispatch(
      ui.setHomeVisible(false),
      annotation.setActivePosition(CommentThread, place),
      annotation.setActiveId(CommentThread, field === 'Reply' ? 't' : null),
    );
    type(field, 'Me too');
    await dispatch(...news);
    expect(screen.queryByRole('textbox')).toBeNull();
    // With 0 this is an empty list, so there may be no notice of any kind.
    expect(toasts.map(({ positiveText }) => positiveText)).toEqual(
      Array(notices).fill('Copy my text'),
    );
    updateHandler.isOn = false;
  },
);

test.each([
  ['marker', 't'],
  ['list, without a page,', 'gone'],
])('an answer stays when the turned tablet has no room beside the %s any more', async (_, id) => {
  const { type, textIn, dispatch } = await openThread(
    ui.setSidePanelMode('comments'),
    ui.setSidePanelVisible(true),
    annotation.setActiveId(CommentThread, id),
  );
  await dispatch(ui.setWindowSize(1133, 744));
  type('Reply', 'Me too');
  const beside = screen.getByRole('textbox');
  await dispatch(ui.setWindowSize(440, 1133));
  // A different element shows that the field has been drawn anew in the dialog, so the text cannot
  // have survived in the element itself.
  expect(screen.getByRole('textbox')).not.toBe(beside);
  expect(textIn('Reply')).toBe('Me too');
});

test.each<[string, (tablet: Awaited<ReturnType<typeof openThread>>) => unknown]>([
  ['the list of comments is', ({ dispatch }) => dispatch(ui.setSidePanelVisible(false))],
  ['nobody presses Escape', () => act(() => fireEvent.keyDown(document.body, { key: 'Escape' }))],
])('a thread whose page is gone is open as long as %s', async (_, close) => {
  installModules({ CanvasModule: { cleanActiveAnnotation() {}, cleanPendingComment() {} } });
  const tablet = await openThread();
  const { dispatch, store } = tablet;
  await dispatch(
    ui.setSidePanelMode('comments'),
    ui.setSidePanelVisible(true),
    annotation.setActivePosition(CommentThread, null),
    annotation.setActiveId(CommentThread, 'gone'),
  );
  screen.getByText('I do.');
  await close(tablet);
  expect(screen.queryByText('I do.')).toBeNull();
  // The thread is not merely hidden but no longer active, or it would come back with the panel.
  expect(store.getState().annotation.thread.activeId).toBeNull();
});

// The user has read up to 1 and the own comment has order 3. With nothing in between it counts as
// read, but somebody's comment of order 2 was never seen, so nothing may be marked.
test.each([
  ['has been read', [], 1],
  ['has not, as others have written as well', [comment('2', 'Who else?', somebody)], 0],
])('what arrives after its author has closed the thread %s', async (_, others, reads) => {
  const { type, store, started, dispatch } = await openThread(
    actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser }),
    thread.setReadRecord({ threadId: 't', readUntil: 1, readAt: new Date() }),
  );
  type('Reply', 'Me too');
  act(() => void fireEvent.click(screen.getByLabelText('Send')));
  // The thread is closed before the answer has come in, so the comments arrive when nobody is
  // looking at it.
  act(() => void store.dispatch(annotation.setActiveId(CommentThread, null)));
  const own = comment('3', 'Me too', new Avatar({ userId: mockUser.userId }));
  await dispatch(...[...others, own].map((each) => thread.addComment(each)));
  expect(started.filter(({ type }) => type === 'SAGA_THREAD_READ')).toHaveLength(reads);
});

test('a second tap on what has resolved a thread doesn’t open it again', async () => {
  const { started, dispatch } = await openThread();
  // A click with a pointer counts its taps in `detail`, starting at 1, whereas a made-up one would
  // report 0.
  const tap = (name: string) => fireEvent.click(screen.getByText(name), { detail: 1 });
  tap('Mark as resolved');
  // Once the thread is resolved the label changes under the finger, and the second tap lands on
  // 'Resolved'.
  await dispatch(thread.resolve('t', true));
  tap('Resolved');
  expect(started.filter(({ type }) => type === 'SAGA_THREAD_SET_RESOLVED')).toHaveLength(1);
});

test('what is open has been read, but not below the home', async () => {
  const { dispatch, started } = await openThread();
  // Empties the list while counting, so each call tells only what has come since the one before.
  const reads = () => started.splice(0).filter(({ type }) => type === 'SAGA_THREAD_READ').length;
  expect(reads()).toBe(1);
  await dispatch(ui.setHomeVisible(true));
  await dispatch(thread.addComment(comment('3', 'Hello?', somebody)));
  expect(reads()).toBe(0);
  await dispatch(ui.setHomeVisible(false));
  expect(reads()).toBe(1);
});
