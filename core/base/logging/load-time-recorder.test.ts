/*
 * Checks when the record of the first page is complete and when it is given up. The second test
 * aborts the shared recorder, which stays aborted while the module is loaded, so a later test here
 * would find none.
 */
import { expect, test, vi } from 'vitest';
import { FirstEnterPage, loadTimeRecorder } from './load-time-recorder';
import { Log } from './log';

const steps =
  'enterMain enterHome fetchCanvasStart fetchCanvasEnd initCanvasStart initCanvasEnd selectPage fetchPageStart fetchPageEnd loadPageStart loadPageEnd';

test('a record is complete with both identifiers and a time for every step', () => {
  const page = new FirstEnterPage();
  for (const step of steps.split(' ')) page.record(step, 'board');
  // Each step has its time by now, but no page has been named.
  expect(page.resolve()).toBeUndefined();
  // One call brings the page and a new point, which comes last among the times.
  page.record('extra', 'board', 'page');
  const times = page.resolve();
  expect(times).toMatchObject({ boardId: 'board', pageId: 'page' });
  expect(Object.keys(times?.timePoints ?? {}).join(' ')).toBe(`${steps} extra`);
});

test('another board ends the recording for good', () => {
  const log = vi.spyOn(Log, 'error').mockReturnValue();
  loadTimeRecorder.firstEnterPage?.record('enterMain', 'one');
  loadTimeRecorder.firstEnterPage?.record('enterHome', 'two');
  expect(loadTimeRecorder.firstEnterPage).toBeUndefined();
  expect(log).toHaveBeenCalledWith(
    '[load-time] pending first enter page aborted: board id mismatch, one and two',
  );
});
