import { base64Encode } from '@bufbuild/protobuf/wire';
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import {
  type AppAction,
  actions,
  annotationType,
  type BoardSource,
  PageFrame,
  PageFrames,
  StickerAnnotation,
  ThreadAnnotation,
} from '#core';
import * as pb from '#protocol';
import { sendNativeEvent } from '../../../../host/testing';
import { showFrame } from '../../boards/pages/frame-actions';
import { board, listPages, openCanvas } from '../testing/open-canvas';

const { annotation, quill, team, ui } = actions;
const { CommentThread } = annotationType;

const encode = (message: { serializeBinary(): Uint8Array }) =>
  base64Encode(message.serializeBinary());

// Page numbers start at 1, so of the twelve pages number 1 is 'A' and 0 is an error. The number of
// a page goes back as text: 'C' gives '3'. Each answer carries the request id it belongs to.
test('what the canvas asks about pages is answered once, also when there is no such page', async () => {
  const { report, take, dispatch, store } = await openCanvas();
  await dispatch(listPages('ABCDEFGHIJKL'));
  take();
  await report('onRequestPageId', { reqId: 1, pageNumber: 1 });
  await report('onRequestPageId', { reqId: 2, pageNumber: 0 });
  await report('onRequestPageNumber', { reqId: 3, pageId: 'C' });
  await report('onRequestPageNumber', { reqId: 4, pageId: 'Z' });
  expect(take('onPageId', 'onPageIdErr', 'onPageNumber', 'onPageNumberErr')).toEqual([
    ['onPageId', 1, 1, 'A'],
    ['onPageIdErr', 2, 0, 'Page not found.'],
    ['onPageNumber', 3, 'C', '3'],
    ['onPageNumberErr', 4, 'Z', 'Page not found.'],
  ]);

  // Keywords are compared as text, not as numbers: '1' finds 1, 10, 11 and 12 among the twelve
  // pages, while '01' finds nothing and is still answered with an empty list.
  for (const keywords of ['1', '01']) {
    await report('onRequestSearchPages', { reqId: keywords, keywords });
  }
  const found = ['1', '10', '11', '12'].map((pageNumber) =>
    expect.objectContaining({ pageNumber }),
  );
  expect(take('onSearchPages')).toEqual([
    ['onSearchPages', '1', found],
    ['onSearchPages', '01', []],
  ]);
  // A search asked for by the canvas leaves the search results in the state alone.
  expect(store.getState().quill.searchedPages).toBeNull();
});

// The idle state is handed over at the start, so the board opens without its pages. The button
// then asks for the pages of board 'b', a lost connection changes the wording, and pages that
// arrive after all take the button away.
test('a board whose pages do not come says so, and asks for them again', async () => {
  const { dispatch, started } = await openCanvas(quill.setQuillIdle());
  const tryAgain = await screen.findByRole('button', { name: 'Try again' });
  screen.getByText('Couldn’t load this canvas');
  await act(async () => fireEvent.click(tryAgain));
  expect(started).toMatchObject([{ type: 'SAGA_LOAD_PAGES', board: { boardId: 'b' } }]);
  await dispatch(ui.setNetStatus('disconnected'));
  screen.getByText('This canvas can’t be shown without a connection');
  await dispatch(listPages('A'));
  expect(screen.queryByRole('button')).toBeNull();
});

// Only the two timeout functions are faked, so that the wait before the reload can be skipped
// while all other clocks stay real.
test('pages that only the device paints are listed again once they look different', async () => {
  const { dispatch, report, started } = await openCanvas();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const repaint = async (source: BoardSource) => {
    await dispatch(actions.channel.setActiveBoard(board({ source })), listPages('AB'));
    // Drops what opening the board has set off, so that only the repaints are counted.
    started.length = 0;
    // Three reports come in one burst, the last for a page that this board does not have.
    for (const pageId of ['A', 'B', 'of the board before']) {
      await report('onPagePreviewChanged', { pageId });
    }
    await act(() => vi.advanceTimersByTimeAsync(1000));
    return started.map(({ type }) => type);
  };
  expect(await repaint('plim')).toEqual([]);
  // The whole burst ends in a single reload, and only for a board on the device; with 'plim' as
  // the source there is none.
  expect(await repaint('local')).toEqual(['SAGA_LOAD_PAGES']);
});

// The user owns the board, so the loading flag is the only thing that changes between the three
// readings.
test('nothing is changed on a canvas that is being packed', async () => {
  const { dispatch, view } = await openCanvas(
    actions.channel.setActiveBoard(board({ isOwner: true })),
  );
  const editable: unknown[] = [];
  for (const isLoading of [false, true, false]) {
    await dispatch(ui.setLoading(isLoading));
    editable.push(view()?.editable);
  }
  expect(editable).toEqual([true, false, true]);
});

// Spaces around the address do no harm. A page that does not exist leaves the open page as it was
// and is answered with a text.
test('a link leads to another page of the board, as long as that is there', async () => {
  const { report, store, takeTexts } = await openCanvas();
  await report('onOpenUrl', { url: ' page://B ' });
  expect(store.getState().quill.activePageId).toBe('B');
  await report('onOpenUrl', { url: 'page://Z' });
  expect(store.getState().quill.activePageId).toBe('B');
  expect(await takeTexts()).toEqual(['This page is no longer there']);
});

test('the canvas goes to a frame whenever its user wants to see it, and only then', async () => {
  const { store, dispatch, report, take } = await openCanvas();
  // The left edge serves as a mark: it tells which version of the frame the canvas was sent to.
  const frameAt = (left: number) =>
    new PageFrame({ frameId: 'f', left, top: 0, right: left + 8, bottom: 6 });
  const framesOf = (pageId: string) => new PageFrames(pageId, [frameAt(1)]);
  await dispatch(quill.setFrames([framesOf('A'), framesOf('B')]));
  const show = (pageId: string) => act(async () => showFrame(store, { pageId, frameId: 'f' }));
  const shown = () => take('setCanvasViewport').map(([, viewport]) => (viewport as PageFrame).left);
  // Showing the same frame twice moves the canvas twice, since the user may have scrolled away in
  // between.
  await show('A');
  await show('A');
  expect(shown()).toEqual([1, 1]);
  // A changed rectangle, or a frame id that is cleared and set again in the state, moves nothing.
  // Only showFrame does.
  await dispatch(quill.updatePageFrameRect(frameAt(2), 'A'), quill.setActiveFrameId(''));
  await dispatch(quill.setActiveFrameId('f'));
  expect(shown()).toEqual([]);
  // Page 'B' is not loaded yet, so the move waits for the native side to report it. The second
  // report brings no further move, because the wish is used up by the first.
  await show('B');
  expect(shown()).toEqual([]);
  await report('onPageLoaded');
  await report('onPageLoaded');
  expect(shown()).toEqual([1]);
});

// The frame reaches from 0 to 80 and the view is 90 wide by default. A view from -5 to 85
// therefore has its middle at 40, just like the frame, while one from 40 to 130 has it at 85.
test('a presentation has its frame in the middle, unless its user has moved on', async () => {
  const { store, dispatch, report, take } = await openCanvas();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  const frame = new PageFrame({ frameId: 'f', left: 0, top: 0, right: 80, bottom: 60 });
  const overview = new PageFrame({ frameId: 'overview' });
  await dispatch(quill.setFrames([new PageFrames('A', [overview, frame])]));
  const show = (frameId: string) => act(async () => showFrame(store, { pageId: 'A', frameId }));
  const see = (left: number, right = left + 90) =>
    report('onCanvasViewPortChanged', { left, top: 0, right, bottom: 60, zoomScale: 1 });
  // Older commands are thrown away first. Both ways of moving are counted, the viewport and the
  // zoom command, after a millisecond for timers that are already due.
  const movesAfter = async (...changes: AppAction[]) => {
    take();
    await dispatch(...changes);
    await pass(1);
    return take('setCanvasViewport', 'executeZoomCommand').length;
  };
  const panel = ui.setSidePanelVisible;

  // Outside a presentation the side panel moves nothing, even with the frame in the middle.
  await dispatch(panel(true));
  await show('f');
  await see(-5);
  expect(await movesAfter(panel(false))).toBe(0);
  // Starting the presentation centres the frame, and so does the panel that narrows the space
  // afterwards.
  expect(await movesAfter(ui.setPresentationOn(true))).toBe(1);
  expect(await movesAfter(panel(true))).toBe(1);
  // The view now lies away from the middle, so the user counts as having moved on and is left
  // there.
  await see(40);
  expect(await movesAfter(panel(false))).toBe(0);

  // This frame is built without a rectangle, so there is none to compare the view with. The view
  // from 70 to 160 that follows the showing does not count as a move by the user, and the panel
  // still brings one command.
  await show('overview');
  await see(70);
  await pass(1000);
  expect(await movesAfter(panel(true))).toBe(1);
  // The tablet is turned.
  await see(80, 150);
  // The view has shrunk from 90 to 70 together with the window, which is no sign of the user
  // moving, so the overview is shown again.
  expect(await movesAfter(ui.setWindowSize(1024, 1366))).toBe(1);
  // This time the view shifts without a new window size, and that does count as moving on.
  await see(75);
  expect(await movesAfter(panel(false))).toBe(0);
});

// The guest's left edge marks each viewport, so the expected numbers show which report the canvas
// has followed.
test('the canvas shows what a followed guest sees, on the page that is there', async () => {
  const { dispatch, report, take } = await openCanvas();
  const guestAt = (pageId: string, left: number) =>
    team.setGuests(
      [new pb.Guest().setGuestId('g').setViewportPageId(pageId).setViewportLeft(left)],
      'me',
    );
  const seen = () => take('setCanvasViewport').map(([, viewport]) => viewport);
  await dispatch(guestAt('A', 5), team.setFollowedGuestId('g'));
  expect(seen()).toMatchObject([{ left: 5 }]);
  // The same viewport again is no news. The next one lies on page 'B' while 'A' is open, so it has
  // to wait.
  await dispatch(guestAt('A', 5));
  await dispatch(guestAt('B', 7));
  expect(seen()).toEqual([]);
  // Opening the page is not enough either; the native side must first report it as loaded.
  await dispatch(quill.setActivePageId('B'));
  expect(seen()).toEqual([]);
  await report('onPageLoaded');
  expect(seen()).toMatchObject([{ left: 7 }]);
  // A change in the space around the canvas shows the guest's view again, though the guest has not
  // moved.
  for (const change of [ui.setWindowSize(1024, 1366), ui.setSidePanelVisible(true)]) {
    await dispatch(change);
    expect(seen()).toMatchObject([{ left: 7 }]);
  }
  await dispatch(team.pauseFollow(true), guestAt('B', 9));
  expect(seen()).toEqual([]);
});

// Phases 0 and 1 start no move and phase 2 does. A marker without an id is passed over even then,
// so four reports end in one move.
test('a marker is moved once its drag has ended', async () => {
  const { report, started, store } = await openCanvas();
  const drag = (id: string, phase: number) => {
    const { AnnotationConfig, AnnotationState, StickerState } = pb.AnnotationConfigs;
    const { Position } = AnnotationState;
    const state = new AnnotationState().setId(id).setWorldPosition(new Position().setX(8));
    const config = new AnnotationConfig()
      .setAnnotationState(state)
      .setStickerState(new StickerState());
    const place = { boardId: 'b', pageId: 'A', linkable: true };
    return report('onAnnotationMarkerUpdate', { ...place, phase, config: encode(config) });
  };
  const moves = () => started.filter(({ type }) => type === 'SAGA_MOVE_ANNOTATION');
  await drag('s', 0);
  await drag('s', 1);
  expect(moves()).toEqual([]);
  await drag('s', 2);
  await drag('', 2);
  expect(moves()).toMatchObject([{ move: { stickerId: 's', body: { x: 8 } } }]);
  // The state keeps the new place as well, so the marker stays where it was dropped.
  expect(store.getState().annotation.sticker.activePosition).toMatchObject({ worldX: 8 });
});

// The second argument of add asks for the selection. It is spent on the first showing, so leaving
// page 'A' and returning sends no command.
test('a new sticker is selected once, and not again when the user returns to its page', async () => {
  const { dispatch, take } = await openCanvas();
  await dispatch(annotation.add(new StickerAnnotation({ id: 's', pageId: 'A' }), true));
  expect(take('setActiveAnnotation')).toEqual([['setActiveAnnotation', 's']]);
  await dispatch(quill.setActivePageId('B'));
  await dispatch(quill.setActivePageId('A'));
  expect(take('setActiveAnnotation')).toEqual([]);
});

// Each row has one reason to keep the comment closed. The first view spans 9 to 18 with nobody
// followed. The second spans -9 to 9, around the origin, so there it is the followed guest that
// matters.
test.each([
  ['has moved the canvas on', { left: 9, top: 9, right: 18, bottom: 18 }, ''],
  ['is led by somebody', { left: -9, top: -9, right: 9, bottom: 9 }, 'guest'],
])('a late answer opens no comment for who %s', async (_, seen, followedId) => {
  const { dispatch, report, take } = await openCanvas();
  await report('onCanvasViewPortChanged', { ...seen, zoomScale: 1 });
  const guest = new pb.Guest().setGuestId('guest');
  await dispatch(team.setGuests([guest], 'me'), team.setFollowedGuestId(followedId));
  await dispatch(annotation.add(new ThreadAnnotation({ id: 't', pageId: 'A' }), true));
  // The canvas is still told to drop its pending comment, otherwise it would go on waiting for the
  // answer.
  expect(take('setActiveAnnotation', 'cleanPendingComment')).toEqual([['cleanPendingComment']]);
});

test('keys take up tools, but not under the home, while comments are written, or for who only watches', async () => {
  const own = actions.channel.setActiveBoard(board({ isOwner: true }));
  const { dispatch, store, view } = await openCanvas(own);
  // The empty dispatch lets the key take effect before the tool is read from the props.
  const press = async (character: string) => {
    sendNativeEvent('shortcutEvent', { character });
    await dispatch();
    return view()?.canvasMode;
  };
  // The home is still visible here, so the key is ignored and the pen stays.
  expect(await press('e')).toBe('kPen');
  await dispatch(ui.setHomeVisible(false));
  expect(await press('e')).toBe('kEraser');
  // Capital letters are not shortcuts: 'P' leaves the eraser in the hand.
  expect(await press('P')).toBe('kEraser');
  // The comment tool holds on to the keyboard, whereas the sticker tool gives way to a key.
  await dispatch(quill.setCanvasMode('comment'));
  expect(await press('p')).toBe('kComment');
  await dispatch(quill.setCanvasMode('sticker'));
  expect(await press('p')).toBe('kPen');
  const place = { worldX: 1, worldY: 2, magnetId: '0', offsetX: 0, offsetY: 0 };
  // A thread with both a place and an active id counts as being written. Once both are cleared
  // below, keys work again, although the threads are still set to show always.
  await dispatch(
    annotation.setAnnotations(CommentThread, [new ThreadAnnotation({ id: 't', pageId: 'A' })]),
    annotation.setAlwaysShow(CommentThread, true),
    annotation.setActivePosition(CommentThread, place),
    annotation.setActiveId(CommentThread, 't'),
  );
  expect(await press('e')).toBe('kPen');
  await dispatch(
    annotation.setActivePosition(CommentThread, null),
    annotation.setActiveId(CommentThread, null),
  );
  expect(await press('e')).toBe('kEraser');
  await press('p');
  // The pen key also changes the action that other guests are told of, not just the tool.
  expect(store.getState().quill.guestAction).toBe(pb.GuestAction.STROKE);
  // Following with a locked screen blocks the keys. Ending the following is enough to free them,
  // although the lock itself stays set.
  await dispatch(
    team.setGuests([new pb.Guest().setGuestId('g')], 'me'),
    team.setFollowedGuestId('g'),
    quill.setCanvasFollowLockScreen(true),
  );
  expect(await press('e')).toBe('kPen');
  await dispatch(team.setFollowedGuestId(''));
  expect(await press('e')).toBe('kEraser');
  // This board is opened without isOwner, so its user only watches and the eraser stays in the
  // hand.
  await dispatch(actions.channel.setActiveBoard(board()));
  expect(await press('p')).toBe('kEraser');
});

test('of a burst of layers only the last ones count', async () => {
  vi.useFakeTimers();
  const { report, store } = await openCanvas();
  const layers = (count: number) =>
    encode(
      new pb.LayerInfos().setLayersList(Array.from({ length: count }, () => new pb.LayerInfo())),
    );
  // Subscribed only after the canvas is open, so the changes made by opening it are not counted.
  const heard = vi.fn();
  store.subscribe(heard);
  // Lists of one, two and three layers arrive within the same wait. After 50 ms the state holds
  // the three of the last list, and its subscribers have been called once instead of three times.
  for (const count of [1, 2, 3]) await report('onSetLayers', { layers: layers(count) });
  vi.advanceTimersByTime(50);
  expect(store.getState().quill.layers).toHaveLength(3);
  expect(heard).toHaveBeenCalledOnce();
});

// Following alone leaves the canvas editable. A stroke then pauses the following and wakes the
// presentation. The lock set at the end forbids drawing even though the following is paused by
// then.
test('someone who follows with a locked view draws nothing, and drawing ends the following', async () => {
  const { dispatch, report, store, view } = await openCanvas();
  await dispatch(
    actions.channel.setActiveBoard({ ...store.getState().channel.activeBoard, source: 'local' }),
  );
  expect(view()?.editable).toBe(true);
  await dispatch(
    team.setGuests([new pb.Guest().setGuestId('g')], 'me'),
    team.setFollowedGuestId('g'),
    ui.setPresentationOn(true),
    ui.setPresentationIdle(true),
  );
  expect(view()?.editable).toBe(true);
  await report('onDrawing', { drawing: true });
  expect(store.getState().team.followPaused).toBe(true);
  expect(store.getState().ui.presentationIdle).toBe(false);
  await dispatch(quill.setCanvasFollowLockScreen(true));
  expect(view()?.editable).toBe(false);
});
