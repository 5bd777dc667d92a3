/*
 * Checks the quill slice from outside, by running actions through the store's test helpers and
 * reading the resulting state. Most cases start from a shared board of four pages, and the frame
 * cases from a board with frames added to it. Expected orders are written as identifiers joined by
 * commas. Where toBe compares whole states, the test asks for the very same object, which proves
 * that an action without effect makes no new state.
 */
import { describe, expect, test } from 'vitest';
import * as pb from '#protocol';
import { mockPage } from '../../../model/boards/page-info';
import { PageFrame } from '../../../model/frames/page-frame';
import { Rect } from '../../../model/geometry/rect';
import { type AppAction, actions } from '../../actions';
import type { AppState } from '../../state';
import { afterwards, stateAfter } from '../../testing';

const { quill } = actions;
const page = (pageId: string, order = 0) => ({ ...mockPage, pageId, order });
const frame = (frameId: string, fields = {}) => new PageFrame({ frameId, ...fields });
/**
 * The orders rise with the names, so a page given order 9 must end up last.
 */
const [p1, p2, p3, p4] = [page('p1', 1), page('p2', 2), page('p3', 3), page('p4', 4)];
/**
 * No page is active before this, so p1, the first, becomes the active one.
 */
const board = stateAfter(quill.setPages([p1, p2, p3, p4]));

const pageIds = ({ quill }: AppState) => quill.pages.map(({ pageId }) => pageId).join();
/**
 * Gives undefined for a page without an entry, which differs from the empty string of an entry
 * without frames.
 */
const frameIds = ({ quill }: AppState, pageId = 'p1') =>
  quill.frames
    .find((entry) => entry.pageId === pageId)
    ?.frames.map(({ frameId }) => frameId)
    .join();

describe('the active page', () => {
  test.each<[what: string, active: string, change: AppAction, then: string]>([
    ['stays while it is listed', 'p2', quill.setPages([p1, p2], 'p1'), 'p2'],
    ['gives way to the landing page', 'p4', quill.setPages([p1, p2], 'p2'), 'p2'],
    ['gives way to the first page', 'p4', quill.setPages([p1, p2], 'x'), 'p1'],
    ['is none without pages', 'p4', quill.setPages([]), ''],
    ['goes back to what is left before it', 'p3', quill.deletePages(['p2', 'p3']), 'p1'],
    ['goes on when nothing is left before it', 'p1', quill.deletePages(['p1', 'p2']), 'p3'],
    ['is none after the last', 'p1', quill.deletePages(['p1', 'p2', 'p3', 'p4']), ''],
    ['must be listed', 'p1', quill.setActivePageId('x'), 'p1'],
  ])('%s', (_, active, change, then) => {
    // The starting page is set by an action of its own, so each row begins from a page that is
    // listed on the board.
    const state = afterwards(board, quill.setActivePageId(active), change);
    expect(state.quill.activePageId).toBe(then);
  });
});

test('puts new pages where they belong, each with a frame that shows it whole', () => {
  const added = afterwards(board, quill.addPages([page('n'), p1], 'p3'));
  expect(pageIds(added)).toBe('p1,p2,n,p3,p4');
  expect(frameIds(added, 'n')).toBe('overview');
  expect(pageIds(afterwards(board, quill.addPages([page('n')], 'x')))).toBe('p1,p2,p3,p4,n');
  // Page n is already listed, so nothing is left to add.
  expect(afterwards(added, quill.addPages([page('n')]))).toBe(added);

  // The entry of n outlives its page and is used again, so there are five entries, not six.
  const again = afterwards(added, quill.deletePages(['n']), quill.addPages([page('n')]));
  expect(again.quill.frames).toHaveLength(5);
  expect(pageIds(afterwards(board, quill.updatePageOrder('p1', 9)))).toBe('p2,p3,p4,p1');
});

describe('the frames of a page', () => {
  // Index 5 is past the end each time, so p1 reads overview,f,g. Frame g is on p1 and p2 alike,
  // which shows whether a change keeps to its page.
  const framed = afterwards(
    board,
    quill.addPageFrame(frame('f', { index: 5 }), 'p1'),
    quill.addPageFrame(frame('g', { index: 5 }), 'p1'),
    quill.addPageFrame(frame('g', { index: 5 }), 'p2'),
    quill.setActiveFrameId('g'),
  );

  // Each row starts from overview,f,g. The third adds an f that is already there and is ignored
  // despite its other index; in the sixth, f is not among the identifiers and comes first.
  test.each<[then: string, change: AppAction]>([
    ['overview,n,f,g', quill.addPageFrame(frame('n', { index: 1 }), 'p1')],
    ['overview,f,n,g', quill.addPageFrame(frame('n'), 'p1')],
    ['overview,f,g', quill.addPageFrame(frame('f', { index: 0 }), 'p1')],
    ['f,g,overview', quill.reorderPageFrames({ pageId: 'p1', frameId: 'overview', index: -1 })],
    ['g,overview,f', quill.reorderPageFrames({ pageId: 'p1', frameId: 'g', index: 0 })],
    ['f,g,overview', quill.reorderFramesByIds(['g', 'overview'], 'p1')],
    ['overview,g', quill.deletePageFrame('f', 'p1')],
  ])('become %s', (then, change) => {
    expect(frameIds(afterwards(framed, change))).toBe(then);
  });

  test('come with their page when they are heard of before it', () => {
    // The board does not list n yet, so the frame brings its own entry with an overview at place 0
    // and lands at place 1. Setting the pages must then leave that entry alone.
    const early = afterwards(board, quill.addPageFrame(frame('f', { index: 1 }), 'n'));
    expect(frameIds(afterwards(early, quill.setPages([p1, page('n')])), 'n')).toBe('overview,f');
  });

  test('report to the canvas what it has to follow', () => {
    // Page p2 comes first to show that the report follows the order of the request, and x exists
    // nowhere, so p3 must not be reported.
    const both = [
      { pageId: 'p2', frameId: 'g' },
      { pageId: 'p1', frameId: 'f' },
      { pageId: 'p3', frameId: 'x' },
    ];
    const skipped = afterwards(framed, quill.toggleFramesSkip(both));
    expect(skipped.quill.updatedFrames).toMatchObject([
      { pageId: 'p2', frames: [{ frameId: 'g', skip: true }] },
      { pageId: 'p1', frames: [{ frameId: 'f', skip: true }] },
    ]);
    // Page p1 is active, so only f is listed as deleted. The active frame is cleared because a g
    // went from p2.
    const deleted = afterwards(framed, quill.deleteFrames(both));
    expect(deleted.quill).toMatchObject({ deletedFrameIds: ['f'], activeFrameId: '' });
  });

  test('stay the same when nothing about them changes', () => {
    // Each action repeats a value already held, names a frame that does not exist or moves a frame
    // to its own place.
    for (const same of [
      quill.toggleFrameSkip('p1', 'f', false),
      quill.updatePageFrameRect(frame('f'), 'p1'),
      quill.setFrameEffect('p1', 'f', 'kNone', 'kNone'),
      quill.deletePageFrame('x', 'p1'),
      quill.reorderPageFrames({ pageId: 'p1', frameId: 'g', index: 2 }),
      quill.setPageLandingRect('p1', new Rect(0, 0, 0, 0)),
    ]) {
      expect(afterwards(framed, same)).toBe(framed);
    }
  });
});

test.each([
  ['smart', 'smart/text'],
  ['section', 'section'],
  ['brush', 'none'],
  [undefined, 'none'],
])('takes the stored mode %o for %s', (mode, then) => {
  // The mode is replaced after the action is built, and the cast lets through names that the type
  // does not allow.
  const stored = { ...quill.setCanvasMode('none'), canvasMode: mode } as AppAction;
  expect(stateAfter(stored).quill.canvasMode).toBe(then);
});

// XL is a valid stroke size but not an eraser size, and an empty colour falls back to the initial
// one.
test('falls back to sizes that exist', () => {
  const state = stateAfter(
    quill.setStrokeSize('XL'),
    quill.setPenSize('huge'),
    quill.setMarkerSize('huge'),
    quill.setEraserSize('XL'),
    quill.setStrokeColor(''),
  );
  expect(state.quill).toMatchObject({
    strokeSize: 'XL',
    penSize: 'M',
    markerSize: 'MARKER_L',
    eraserSize: 'M',
    strokeColor: '#090909',
  });
});

test('keeps the thumbnails of layers that come without', () => {
  const layer = (id: string, thumbnail = '') =>
    new pb.LayerInfo().setLayer(new pb.CanvasLayer().setId(id)).setThumbnail(thumbnail);
  // The second list comes in another order, so thumbnails must be matched by identifier: 2 keeps
  // 'new', 1 takes its own 'newer', and 3 has nothing to inherit.
  const state = stateAfter(
    quill.setLayers([layer('1', 'old'), layer('2', 'old')]),
    quill.setLayerThumbnail(2, 'new'),
    quill.setLayers([layer('2'), layer('1', 'newer'), layer('3')]),
  );
  expect(state.quill.layers.map((info) => info.getThumbnail())).toEqual(['new', 'newer', '']);
});
