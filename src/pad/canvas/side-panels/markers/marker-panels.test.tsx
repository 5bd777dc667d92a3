import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  type AppAction,
  Avatar,
  actions,
  annotationType,
  IdleBoard,
  StickerAnnotation,
  ThreadAnnotation,
} from '#core';
import { AnnotationFilter } from '#protocol';
import { installModules } from '../../../../../host/testing';
import { atWork } from '../../../testing/at-work';
import { listPages } from '../../testing/open-canvas';
import { CommentPanel } from '../comments';
import { StickerPanel } from '../stickers';
import { stickerAge } from '../stickers/readable-time';

const { annotation, channel, quill, sticker, ui } = actions;
const { CommentThread, Sticker } = annotationType;

/** What the canvas was told. */
const told: string[] = [];
/**
 * The comment filter is read only where there is no sticker filter.
 */
const kindOf = (filter: AnnotationFilter) =>
  filter.getSticker()?.getMessage() ?? `comments ${filter.getComment()}`;

beforeEach(() => {
  // Emptied in place, because the functions of the module below hold on to this same array.
  told.length = 0;
  installModules({
    CanvasModule: {
      onSetAnnotationFilter: (text) => told.push(kindOf(AnnotationFilter.deserializeBinary(text))),
      setActiveAnnotation: (id) => told.push(`select ${id}`),
    },
  });
});
afterEach(cleanup);

const jonas = new Avatar({ userId: 'jonas', displayName: 'Jonas' });
/**
 * The id has to be a number in text form, since the order is made from it: '2' gives the order 2
 * and the message '2'.
 */
const note = (id: string, pageId: string, resolved = false) =>
  new ThreadAnnotation({ id, pageId, resolved, order: Number(id), message: id, creator: jonas });
/**
 * Here the id is made from the order instead.
 */
const pinned = (order: number, message: string, pageId = 'A') =>
  new StickerAnnotation({ id: `${order}`, order, message, pageId, creator: jonas });

/**
 * Page B is listed before A, so A, the active one, is "Page 2". The actions of the test come after
 * the common ones and can override them.
 */
async function open(Panel: typeof CommentPanel, ...made: AppAction[]) {
  const tablet = await atWork(
    listPages('BA'),
    quill.setActivePageId('A'),
    quill.setPageReady(true),
    ui.setSidePanelVisible(true),
    ui.setAttachmentsLoaded(true),
    ...made,
  );
  tablet.draw(<Panel onClose={() => {}} />);
  return {
    ...tablet,
    // All actions share one act, so the panel has rendered their joint result before the test goes
    // on.
    dispatch: (...actions: AppAction[]) =>
      act(async () => {
        for (const action of actions) tablet.store.dispatch(action);
      }),
    // Waits for the element to appear, as a menu item does only after its menu has opened.
    async press(role: string, name: RegExp | string) {
      const wanted = await screen.findByRole(role, { name });
      await act(async () => void fireEvent.click(wanted));
    },
  };
}

test('comments are listed by page and state, with the place that their page has by now', async () => {
  // Notes 1 and 3 are open and 2 is resolved, hence two open of three in all. The page of note 3
  // is not on the board: the note counts, but gets no page heading.
  const threads = [note('1', 'A'), note('2', 'B', true), note('3', 'gone')];
  const { press, dispatch } = await open(
    CommentPanel,
    annotation.setAnnotations(CommentThread, threads),
  );
  const counts = () => screen.getAllByRole('radio').map((segment) => segment.ariaLabel);
  expect(counts()).toEqual(['Open, 2', 'Unread, 3', 'All, 3']);
  expect(screen.getAllByText(/^Page \d$/).map((page) => page.textContent)).toEqual([
    'Page 2',
    'Page 1',
  ]);
  await press('button', 'All pages');
  // This is B, which has only the resolved note 2: none open, one in all.
  await press('menuitem', 'Page 1');
  expect(counts()).toEqual(['Open, 0', 'Unread, 1', 'All, 1']);
  await press('radio', /^Open/);
  screen.getByText('No comments here');
  expect(told).toEqual(['comments 0', 'comments 1']);

  // The chosen page B leaves the board. The choice goes with it, so all three notes count again,
  // including the one that was on B.
  await dispatch(listPages('A'));
  expect(counts()).toEqual(['Open, 2', 'Unread, 3', 'All, 3']);
});

test.each([CommentPanel, StickerPanel])('nothing of the last board is listed', async (Panel) => {
  const { dispatch } = await open(
    Panel,
    annotation.setAnnotations(CommentThread, [note('1', 'A')]),
    annotation.setAnnotations(Sticker, [pinned(1, '👍')]),
  );
  expect(screen.getByText('Jonas')).toBeTruthy();
  await dispatch(channel.setActiveBoard({ ...IdleBoard, boardId: 'next' }));
  expect(screen.queryByText('Jonas')).toBeNull();
  // Without a connection it stays so.
  screen.getByText(/haven’t loaded yet$/);
  // An empty list must not pass for a board without stickers while nothing has loaded.
  expect(screen.queryByText('Tap the canvas to add one')).toBeNull();
  // Only now, with the lists set and marked as loaded, may the panel say that there is nothing.
  await dispatch(
    annotation.setAnnotations(CommentThread, []),
    annotation.setAnnotations(Sticker, []),
    ui.setAttachmentsLoaded(true),
  );
  screen.getByText(/^No (comments here|stickers yet)$/);
});

test('a comment on another page is selected once the canvas has turned to it', async () => {
  const { press, dispatch, store } = await open(
    CommentPanel,
    annotation.setAnnotations(CommentThread, [note('1', 'A'), note('2', 'B')]),
  );
  // Drops what the panel told the canvas when it opened, so that only the selection is left to
  // see.
  told.length = 0;
  await press('button', '#2 Jonas');
  expect(store.getState().quill.activePageId).toBe('B');
  // The page has changed in the store, but the canvas is not ready with it yet. A selection sent
  // now would reach it too early.
  expect(told).toEqual([]);
  await dispatch(quill.setPageReady(true));
  expect(told).toEqual(['select 2']);
});

test('stickers are marked that came since the last visit, also where orders are texts', async () => {
  // The order comes as a text here. Compared as texts, '12' would stand before '9' and sticker 12
  // would not be new; as numbers 12 is past 9, so exactly one sticker is marked and the record
  // moves on to 12.
  const readRecord = { readUntil: '9' as unknown as number, readAt: new Date() };
  const { started } = await open(
    StickerPanel,
    annotation.setAnnotations(Sticker, [pinned(12, '👍'), pinned(9, '🎉')]),
    sticker.setReadRecord(readRecord),
    sticker.setActiveReadRecord(readRecord),
  );
  expect(screen.getAllByLabelText('New')).toHaveLength(1);
  expect(started).toMatchObject([{ stickersRead: { body: { read_until: 12 } } }]);
});

test('the canvas shows the kind of sticker that is listed, also when the panel opens again', async () => {
  const { press, dispatch } = await open(
    StickerPanel,
    annotation.setAnnotations(Sticker, [pinned(2, '👍'), pinned(1, '👎', 'gone')]),
  );
  // As long as no kind is chosen, opening the panel tells the canvas nothing.
  expect(told).toEqual([]);
  await press('button', /^Thumbs down/);
  // The only thumbs down is on a page that the board lacks, and unlike a comment it is not listed.
  screen.getByText('None of these here');
  await dispatch(ui.setSidePanelVisible(false));
  await dispatch(ui.setSidePanelVisible(true));
  // Once for the choice and once for the panel's return; hiding the panel adds nothing.
  expect(told).toEqual(['👎', '👎']);
  await press('button', /^All stickers/);
  expect(told.at(-1)).toBe('');
});

test('a kind of sticker counts neither on the next board nor beside another panel', async () => {
  const { press, dispatch } = await open(StickerPanel);
  await press('button', /^Thumbs down/);
  await dispatch(channel.setActiveBoard({ ...IdleBoard, boardId: 'next' }));
  // The second entry takes the filter off the canvas as the board changes.
  expect(told).toEqual(['👎', '']);
  await dispatch(annotation.setAnnotations(Sticker, []), ui.setAttachmentsLoaded(true));
  screen.getByText('No stickers yet');
  await press('button', /^Thumbs down/);
  // Unmounts within the test rather than after it, to see that a panel that goes away takes its
  // filter along.
  cleanup();
  expect(told).toEqual(['👎', '', '👎', '']);
});

test.each([CommentPanel, StickerPanel])('a refused setting is not shown as set', async (Panel) => {
  const { press, work, takeTexts } = await open(Panel);
  work.outcome = { errMsg: 'failed' };
  await press('checkbox', /Always show/);
  // The failed request leaves the box unchecked, and the user is told by a message.
  expect(screen.getByRole('checkbox').ariaChecked).toBe('false');
  expect(await takeTexts()).toEqual(['Couldn’t change that setting']);
});

// The limits of the steps: 59,999 ms is still under a minute and 60,000 is one. A negative age, as
// from clocks that disagree, reads as just now, and days are the largest unit, even for 400 of
// them.
test.each([
  [-5, 'Just now'],
  [59_999, 'Just now'],
  [60_000, '1 minute ago'],
  [7_200_000, '2 hours ago'],
  [400 * 86_400_000, '400 days ago'],
])('after %d ms a sticker is of %s', (time, text) => expect(stickerAge(time)).toBe(text));

test('what is chosen twice at once is asked for in turn, and deleted once', async () => {
  const own = new ThreadAnnotation({
    id: '1',
    pageId: 'A',
    message: 'Mine',
    creator: new Avatar(),
  });
  const { started } = await open(
    CommentPanel,
    annotation.setAnnotations(CommentThread, [own]),
    annotation.setAlwaysShow(CommentThread, false),
  );
  const box = screen.getByRole('checkbox');
  // Both clicks come before anything is awaited, so the second one meets a request that is still
  // under way.
  fireEvent.click(box);
  fireEvent.click(box);
  await act(async () => {});
  // Taking the entries out makes the next call see only newer ones. The reading of threads is left
  // out, as it does not come from these taps.
  const requests = () => started.splice(0).filter(({ type }) => type !== 'SAGA_THREAD_READ');
  expect(requests()).toMatchObject([{ alwaysShow: true }, { alwaysShow: false }]);

  fireEvent.click(screen.getByLabelText('More for this comment'));
  const item = await screen.findByRole('menuitem', { name: 'Delete comment' });
  // The same element is clicked twice, as by a double tap that is faster than the menu closes.
  fireEvent.click(item);
  fireEvent.click(item);
  expect(requests()).toHaveLength(1);
});

test('no tap reaches a comment that has just come to the place of another', async () => {
  const { dispatch } = await open(
    CommentPanel,
    annotation.setAnnotations(CommentThread, [note('2', 'A'), note('1', 'A')]),
  );
  // Holds back timeouts, so that nothing that waits for one can happen before the guards are
  // counted. It comes after open, whose own waiting keeps the real timers.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const guards = () => document.querySelectorAll('[aria-hidden="true"][tabindex="-1"]').length;
  expect(guards()).toBe(0);
  await dispatch(actions.thread.resolve('2', true));
  expect(guards()).toBe(2);
  // Other tests need running timers, and the cleanup after each test does not restore them.
  vi.useRealTimers();
});
