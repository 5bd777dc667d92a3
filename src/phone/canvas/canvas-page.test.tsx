/*
 * Tests the canvas page with a working store and router, while the native canvas is replaced by a
 * module that writes down its calls and a view that keeps its props. A test changes the store or
 * calls those props as the canvas would. It then reads the scene, the toasts, the recorded calls
 * or the drawn elements. Started actions are recorded too, so that a test can answer a request
 * through the callback it carries.
 */
import { base64Encode } from '@bufbuild/protobuf/wire';
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { createElement } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  type AppAction,
  actions,
  type BoardInfo,
  IdleBoard,
  mockPage,
  mockUser,
  SmartChannelIds,
  ThreadAnnotation,
} from '#core';
import type { CanvasViewEvents, CanvasViewProps } from '#native/canvas/view';
import * as pb from '#protocol';
import { installModules, installViews } from '../../../host/testing';
import { canTapBelow, installPhone, startPages, withState } from '../testing/phone';

const { takeToasts } = await installPhone();
const { router } = await import('../router');
await startPages();
const { canvasPage } = await import('./canvas-page');

const { annotation, auth, channel, quill, ui } = actions;
const board: BoardInfo = {
  ...IdleBoard,
  boardId: 'b',
  isStarred: true,
  sharedPermission: 'read',
};
const thread = (id: string) => new ThreadAnnotation({ id, pageId: 'A', message: id });

/** What the native canvas was told, in short, and what it can report. */
const told: string[] = [];
let native: Partial<CanvasViewProps> = {};
// Whatever name is read from this module gives a function that notes the name and its first
// argument, so the calls need no list. A call without an argument is noted with a blank at its
// end.
installModules({
  CanvasModule: new Proxy(
    {},
    { get: (_, name) => (first: unknown) => void told.push(`${String(name)} ${first ?? ''}`) },
  ),
});
installViews({
  NativeCanvasView(props: CanvasViewProps) {
    // Replaced with each draw, so that a test reports through the newest handlers.
    native = props;
    return null;
  },
});

beforeEach(() => {
  router.reset('modal');
  router.replace('HomePage', {});
  router.push('CanvasPage');
  // The clock and the timeouts stand still until a test moves them, which lets it look at the page
  // just before and just after a pause.
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
});
// Unmounting comes first, so that the page clears its timeouts while the faked timers they belong
// to are still in place.
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

const open = (...more: AppAction[]) => openAs({}, ...more);

/**
 * Signs a user in and opens page A of board b. The further actions come last, so they can build on
 * this state or replace parts of it.
 */
function openAs(props: { isShared?: boolean }, ...more: AppAction[]) {
  const { store, draw } = withState(
    auth.setAuthDone({ accessToken: 't', sessionKey: 's', user: mockUser }),
    channel.setBoards([board], 'b'),
    quill.setPages([{ ...mockPage, boardId: 'b', pageId: 'A' }]),
    quill.setActivePageId('A'),
    ...more,
  );
  const started: AppAction[] = [];
  const { dispatch } = store;
  // Replaced before the page is drawn, since components may take hold of dispatch in their first
  // draw. Each action is noted and then passed on to the store.
  store.dispatch = ((action: AppAction) => {
    started.push(action);
    return dispatch(action);
  }) as typeof dispatch;
  draw(createElement(canvasPage.component as () => React.ReactNode, props));
  return {
    started,
    // The changes share one act, so the page is drawn with their joint result and not after each
    // of them.
    change: (...made: AppAction[]) =>
      act(() => {
        for (const action of made) store.dispatch(action);
      }),
  };
}

/** The native canvas reports that this marker is selected, or a free spot for the empty text. */
const select = (id: string) =>
  act(() => {
    // The event carries its marker as a serialized message in base64, so it is built here the way
    // the page's handler reads it.
    const state = new pb.AnnotationConfigs.AnnotationState().setId(id);
    const config = base64Encode(state.serializeBinary());
    const event: Parameters<CanvasViewEvents['onAnnotationMarkerActive']>[0] = {
      type: 0,
      config,
      linkable: false,
    };
    native.onAnnotationMarkerActive?.(event);
  });

const { ALL_BOARDS, STARRED_BOARDS, DELETED_BOARDS } = SmartChannelIds;
const unstarred = channel.updateBoardFields('b', { isStarred: false });

// The last column tells whether the canvas closes. Leaving a list is not enough: without its star
// the board still exists, and leaving the deleted ones means that it was restored. A list that
// can't be read, or a lost user, says nothing about the board either.
test.each<[string, string, AppAction[], boolean]>([
  ['is deleted', ALL_BOARDS, [channel.deleteBoards(['b'])], true],
  ['is deleted for good', ALL_BOARDS, [channel.setActiveBoard(IdleBoard)], true],
  ['loses its star', STARRED_BOARDS, [unstarred], false],
  ['is deleted among the starred', STARRED_BOARDS, [channel.deleteBoards(['b'])], true],
  ['is restored', DELETED_BOARDS, [channel.deleteBoards(['b'])], false],
  ['is in a list that can’t be read', ALL_BOARDS, [channel.setBoardsIdle()], false],
  ['loses its user', ALL_BOARDS, [auth.setAuthIdle()], false],
])('when the board %s, the canvas knows whether to close', (_, channelId, changes, closes) => {
  const { change } = open(channel.setActiveChannelId(channelId));
  // The list is given again after the channel has been chosen, so that the change under test
  // starts from a board that is in it.
  change(channel.setBoards([board], 'b'));
  change(...changes);
  expect(router.currentScene).toBe(closes ? 'HomePage' : 'CanvasPage');
  expect(takeToasts()).toEqual(closes ? ['This board is no longer available'] : []);
});

test('a tap on a board that has just been taken away does nothing on the home', async () => {
  const { change } = open(channel.setActiveChannelId(ALL_BOARDS));
  vi.advanceTimersByTime(1000);
  change(channel.setBoards([board], 'b'));
  change(channel.deleteBoards(['b']));
  expect([router.currentScene, await canTapBelow()]).toEqual(['HomePage', false]);
  takeToasts();
});

test('a board that leaves its folder stays open for those who may still see it', () => {
  const filed = { ...board, folderId: 'F' };
  const { change } = open(
    channel.setChannels([{ channelId: 'F', name: 'Plans', type: 'folder' }], 'F'),
    channel.setBoards([filed]),
    channel.setActiveBoard(filed),
  );
  // Losing its folder and its place in the list in one step does not close the canvas; the
  // permission that is lost next does.
  change(channel.updateBoardsFolderId(['b'], ''), channel.deleteBoards(['b']));
  expect(router.currentScene).toBe('CanvasPage');
  change(channel.updateBoardFields('b', { sharedPermission: 'none' }));
  expect(router.currentScene).toBe('HomePage');
  takeToasts();
});

test('a board that was opened by its link closes when its user may no longer see it', () => {
  const linked = { ...board, boardId: 'linked' };
  const { change } = openAs({ isShared: true }, channel.setActiveBoard(linked));
  // A shared board need not be in a list, so its deletion from there closes nothing. The next
  // board arrives with no permission and does not close the canvas either: what counts is a
  // permission lost while its board is open.
  change(channel.deleteBoards(['linked']));
  change(channel.setActiveBoard({ ...linked, boardId: 'next', sharedPermission: 'none' }));
  change(channel.setActiveBoard(linked));
  expect(router.currentScene).toBe('CanvasPage');
  change(channel.updateBoardFields('linked', { sharedPermission: 'none' }));
  expect(router.currentScene).toBe('HomePage');
  takeToasts();
});

test('the faces of those who look at the board keep their places while people move about', () => {
  const { addGuest, deleteGuest, setGuests, updateGuest } = actions.team;
  const guest = (id: string) => new pb.Guest().setGuestId(id).setDisplayName(id).setBoardId('b');
  // Four guests for three places: Di is the one left out at first.
  const { change } = open(setGuests(['Ada', 'Bo', 'Cy', 'Di'].map(guest), 'Ada'));
  const faces = () => screen.getAllByRole('img').map((face) => face.ariaLabel);
  expect(faces()).toEqual(['Ada', 'Bo', 'Cy']);
  change(updateGuest('Ada', { viewportLeft: 5 }), updateGuest('Bo', { pageId: 'A' }));
  expect(faces()).toEqual(['Ada', 'Bo', 'Cy']);
  // Bo leaves, so Di moves up into the third place. Eve came later and stays out, and Di's own
  // movement changes no order.
  change(deleteGuest('Bo'), addGuest(guest('Eve')), updateGuest('Di', { viewportLeft: 5 }));
  expect(faces()).toEqual(['Ada', 'Cy', 'Di']);
});

test('a new comment that the service refuses can be sent again', () => {
  const { started, change } = open(ui.setAttachmentsLoaded(true));
  change(quill.setCanvasMode('comment'));
  select('');
  const field = () => screen.queryByRole<HTMLTextAreaElement>('textbox');
  fireEvent.change(field() as Element, { target: { value: 'Who?' } });
  fireEvent.click(screen.getByText('Done'));
  // The field goes as soon as the comment is sent, before there is an answer, while comment mode
  // goes on.
  expect(field()).toBeNull();
  screen.getByText('Exit');

  const request = started.find((action) => action.type === 'SAGA_ADD_ANNOTATION');
  // Gives the refusal of the service by hand; the field then comes back with its text.
  act(() => request?.callback?.({ errMsg: 'failed', data: undefined }));
  expect(field()?.value).toBe('Who?');

  // Selecting a marker only hides the field: the text waits for the next free spot.
  select('elsewhere');
  expect(field()).toBeNull();
  select('');
  expect(field()?.value).toBe('Who?');
});

test('what is written stays with its board, and so does the mode in which it is', () => {
  const { change } = open(quill.setCanvasMode('comment'));
  select('');
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'For this one' } });
  // Texts are kept by board, so this one starts empty and the first finds its own again. Each
  // change of board also ends comment mode, which is why the mode is set anew before each
  // selection below.
  change(channel.setActiveBoard({ ...board, boardId: 'other' }));
  expect(screen.queryByRole('textbox')).toBeNull();
  screen.getByRole('button', { name: 'Back' });

  change(quill.setCanvasMode('comment'));
  select('');
  expect(screen.getByRole<HTMLTextAreaElement>('textbox').value).toBe('');
  change(channel.setActiveBoard(board));
  change(quill.setCanvasMode('comment'));
  select('');
  expect(screen.getByRole<HTMLTextAreaElement>('textbox').value).toBe('For this one');
});

test('only whoever sees a comment that was begun can give it up', () => {
  const { change } = open(quill.setCanvasMode('comment'));
  const field = () => screen.getByRole<HTMLTextAreaElement>('textbox');
  select('');
  fireEvent.change(field(), { target: { value: 'Who?' } });
  // With the selection lost the field is out of sight, so Exit keeps the text. Cancel, pressed
  // further down while the field is shown, discards it.
  act(() => native.onAnnotationMarkerCleanActive?.({ type: 0 }));
  fireEvent.click(screen.getByText('Exit'));
  change(quill.setCanvasMode('comment'));
  select('');
  expect(field().value).toBe('Who?');
  fireEvent.click(screen.getByText('Cancel'));
  select('');
  expect(field().value).toBe('');
});

test('a late answer leaves alone what has been begun meanwhile', () => {
  const { started, change } = open(quill.setCanvasMode('comment'));
  const field = () => screen.queryByRole<HTMLTextAreaElement>('textbox');
  const write = (value: string) => fireEvent.change(field() as Element, { target: { value } });
  const answer = (errMsg: 'success' | 'failed') => {
    // Takes the request that was started last, so an answer has to be given before the next
    // comment is sent.
    const request = started.findLast((action) => action.type === 'SAGA_ADD_ANNOTATION');
    const data = errMsg === 'success' ? thread('new') : undefined;
    act(() => void request?.callback?.({ errMsg, data } as never));
    // Lets a timeout run that the answer may have set for the next moment.
    act(() => vi.advanceTimersByTime(1));
  };
  const send = (text: string) => {
    select('');
    write(text);
    fireEvent.click(screen.getByText('Done'));
  };

  send('First');
  select('');
  expect(field()?.value).toBe('');
  write('Second');
  told.length = 0;
  // First is accepted while Second is being written: the field keeps Second, and the canvas is not
  // told to select the new thread.
  answer('success');
  expect([field()?.value, told.filter((call) => call.includes('new'))]).toEqual(['Second', []]);

  fireEvent.click(screen.getByText('Done'));
  select('');
  write('Third');
  // Second is refused while Third is in the field, so Third stays. Once it has been sent, the next
  // free spot brings Second back.
  answer('failed');
  expect(field()?.value).toBe('Third');
  fireEvent.click(screen.getByText('Done'));
  select('');
  expect(field()?.value).toBe('Second');

  fireEvent.click(screen.getByText('Cancel'));
  send('Fourth');
  // The user leaves comment mode before Fourth is accepted, after which the canvas must not be
  // told anything.
  change(annotation.clearActive(0), quill.setCanvasMode('none'));
  told.length = 0;
  answer('success');
  expect(told).toEqual([]);
});

test('threads of the former board neither open nor count, those of this one do', () => {
  // The attachments of this board are not loaded yet, so the thread counts as one of the former
  // board: it gets no marker, is not selected and is not shown as unread.
  const { change } = open(annotation.add(thread('former'), true));
  told.length = 0;
  act(() => native.onPageLoaded?.());
  expect(told.filter((call) => /^(onAdd|setActiveAnn)/.test(call))).toEqual([]);
  screen.getByRole('button', { name: 'Comments' });

  // Now the threads are this board's own, and an unread one changes the label of the button.
  change(annotation.setAnnotations(0, [thread('own')]), ui.setAttachmentsLoaded(true));
  screen.getByRole('button', { name: 'Comments, some unread' });
  change(annotation.add(thread('new'), true));
  expect(told).toContain('setActiveAnnotation new');
  select('new');
  expect(router.currentScene).toBe('CanvasPage');
  // The whole pause in which a touch may still become a drag; until it is over, the canvas stays
  // in front.
  act(() => vi.advanceTimersByTime(200));
  expect(router.currentScene).toBe('CommentThreadPage');
});

// Two additions in one act and a list replaced as a whole both have to end in one call that
// carries all markers.
test.each([
  ['at once', [annotation.add(thread('one')), annotation.add(thread('two'))]],
  ['without a connection', [annotation.setAnnotations(0, [thread('one'), thread('two')])]],
])('comments that were added %s all get their markers', (_, news) => {
  const { change } = open(ui.setAttachmentsLoaded(true));
  told.length = 0;
  change(...news);
  // The call is noted as its name, a blank and the markers in base64, which has no blanks itself,
  // so the second part is complete.
  const [, markers = ''] =
    told.find((each) => each.startsWith('loadAnnotations'))?.split(' ') ?? [];
  // The ids stand as plain text among the decoded bytes, so a search finds them without reading
  // the message.
  expect(['one', 'two'].filter((id) => atob(markers).includes(id))).toEqual(['one', 'two']);
});
