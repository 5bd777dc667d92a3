/*
 * Checks the page search, the sorting of frames and the sticker reports against a real store that
 * openStore fills with actions. Each test draws an accessor as a hook and looks at what it returns
 * or sends.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { rudderStack } from '../../api/analytics/rudder-stack';
import { StickerAnnotation } from '../../model/annotations/sticker-annotation';
import { mockPage } from '../../model/boards/page-info';
import { PageFrames } from '../../model/frames/page-frame';
import { actions } from '../../store/actions';
import { makeBoard } from '../../store/testing';
import { openStore } from '../testing';
import { useBoardFramesSortedByPages } from './frames';
import { useSearchPages } from './pages';
import { useReportStickerAction } from './reports';

const { annotation, channel, quill } = actions;

/**
 * Page numbers start at 1 and indexes at 0: "p2" is at index 1.
 */
const pages = Array.from({ length: 25 }, (_, index) => ({ ...mockPage, pageId: `p${index + 1}` }));

afterEach(() => {
  vi.restoreAllMocks();
});

// "2" matches the numbers 2 and 20 to 25, hence the indexes 1 and 19 to 24. "26" is a proper
// number without a page and gives an empty list, while rows without a list expect undefined.
test.each<[text: string, found?: number[]]>([
  ['2', [1, 19, 20, 21, 22, 23, 24]],
  ['26', []],
  ['0'],
  ['02'],
  ['1a'],
  ['2\n'],
  [''],
])('the search for page "%s"', (text, expected) => {
  const { draw } = openStore(quill.setPages(pages));
  const found = draw(useSearchPages).result.current(text);
  expect(found?.map(({ originIndex }) => originIndex)).toEqual(expected);
});

test('frames stand in the order of their pages, without those of pages that are gone', () => {
  const frames = ['gone', 'p2', 'p1'].map((pageId) => new PageFrames(pageId));
  const { draw } = openStore(quill.setPages(pages.slice(0, 2)), quill.setFrames(frames));
  const sorted = draw(useBoardFramesSortedByPages).result.current;
  expect(sorted.map(({ pageId }) => pageId)).toEqual(['p1', 'p2']);
});

test('a report tells of a sticker that is there, on the page of the moment', () => {
  const track = vi.spyOn(rudderStack, 'track').mockImplementation(() => {});
  const { store, draw } = openStore(
    channel.setActiveBoard(makeBoard('b')),
    quill.setPages(pages),
    annotation.add(new StickerAnnotation({ id: 's', message: 'heart' })),
  );
  const { reportStickerRemove, reportStickerUpdate } = draw(useReportStickerAction).result.current;
  // The page changes after the hook is drawn, so the expected "p2" proves that reports read the
  // state when they are sent.
  store.dispatch(quill.setActivePageId('p2'));
  reportStickerRemove('gone');
  reportStickerUpdate('s', '0');
  reportStickerUpdate('s', '7');
  // The first update carries attachedMagnetId as undefined, which toEqual treats like a missing
  // property.
  const sticker = { action: 'UPDATE_STICKER', boardId: 'b', pageId: 'p2', stickerType: 'heart' };
  expect(track.mock.calls).toEqual([
    [{ event: 'Sticker', properties: sticker }],
    [{ event: 'Sticker', properties: { ...sticker, attachedMagnetId: '7' } }],
  ]);
});
