/*
 * Runs exportPdf on a real store with the download mocked and the native modules replaced. The
 * tests follow the toasts, the exportingPDF flag and the moment at which the share sheet may
 * appear. The last one checks for which boards the action is offered.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { downloadBoardPdf } from '#common/files/download-board-pdf';
import { actions, EventBus, IdleBoard, Log } from '#core';
import { FileBlob } from '#native/device/file-blob';
import { installModules } from '../../../../host/testing';
import { atWork } from '../../testing/at-work';
import { openBoardActions } from '../actions/board';
import { exportPdf } from './export-pdf';

vi.mock('#common/files/download-board-pdf');
// The calls have to be forgotten between tests, as a later one expects that nothing was
// downloaded.
afterEach(() => void vi.clearAllMocks());

test.each([
  { what: 'shared', share: async () => 'success', text: 'PDF exported' },
  { what: 'kept', share: async () => 'cancelled', text: 'Export canceled' },
  {
    what: 'broken',
    // The rejection ends in the catch of exportPdf, whose finally still has to clear the flag.
    share: () => Promise.reject(new Error('no such file')),
    text: 'Couldn’t export the PDF',
  },
])('one PDF at a time is made, and told of when it is $what', async ({ share, text }) => {
  vi.spyOn(Log, 'info').mockReturnValue();
  installModules({ FileSystem: { size: async () => 7 }, PadTool: { sharePdfFile: share } });
  const download = vi.mocked(downloadBoardPdf);
  download.mockResolvedValue({ filePath: '/Plan.pdf', blob: await FileBlob.open('/Plan.pdf') });
  // The name is a/b\c once the escape is read; both slashes become underscores, which gives a_b_c.
  const board = { ...IdleBoard, boardId: 'b', boardName: 'a/b\\c' };
  const { store, takeTexts } = await atWork(actions.channel.setActiveBoard(board));

  // The first call sets the flag before its first await, so the second finds it set and returns at
  // once: one download, one opening toast.
  await Promise.all([exportPdf(store), exportPdf(store)]);
  expect(download.mock.calls).toMatchObject([[board, { fileName: 'Plim - a_b_c.pdf' }]]);
  expect(await takeTexts()).toEqual(['Making the PDF…', text]);
  expect(store.getState().ui.exportingPDF).toBe(false);
});

test('a PDF is not offered in the middle of a stroke, nor between two', async () => {
  const share = vi.fn(async () => 'success');
  installModules({ FileSystem: { size: async () => 7 }, PadTool: { sharePdfFile: share } });
  vi.mocked(downloadBoardPdf).mockResolvedValue({
    filePath: '/Plan.pdf',
    blob: await FileBlob.open('/Plan.pdf'),
  });
  const { store } = await atWork(actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'b' }));
  vi.useFakeTimers();
  // Tells of drawing or of its end, then lets that much fake time pass.
  const draw = async (isDrawing: boolean, time: number) => {
    EventBus.default.emit('ui:canvas_is_drawing', isDrawing);
    await vi.advanceTimersByTimeAsync(time);
  };
  await draw(true, 0);
  // Not awaited here, since it can't finish before the strokes below are over.
  const done = exportPdf(store);
  await draw(true, 5000);
  // Half a second without drawing must not count as rest; the two seconds further down must.
  await draw(false, 500);
  await draw(true, 5000);
  expect(share).not.toHaveBeenCalled();
  await draw(false, 2000);
  vi.useRealTimers();
  await done;
  expect(share).toHaveBeenCalledExactlyOnceWith('/Plan.pdf');
});

test('a PDF that would lack the last strokes is not made', async () => {
  vi.useFakeTimers();
  vi.spyOn(Log, 'info').mockReturnValue();
  // Strokes stay unsent however often it is asked, so the wait can only end by giving up.
  installModules({ OfflineModule: { hasUnsentSteps: async () => true } });
  const board = { ...IdleBoard, boardId: 'b' };
  const { store, takeTexts } = await atWork(actions.channel.setActiveBoard(board));
  const done = exportPdf(store);
  await vi.runAllTimersAsync();
  await done;
  vi.useRealTimers();
  expect(downloadBoardPdf).not.toHaveBeenCalled();
  expect(await takeTexts()).toEqual(['Making the PDF…', 'Couldn’t export the PDF']);
});

test('what can be exported depends on the open board, not on the home', async () => {
  const { store } = await atWork(actions.source.setSource('local'));
  // The source in the state stays local throughout; only that of the board changes.
  const isOffered = (source: 'plim' | 'local') => {
    store.dispatch(actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'b', source }));
    return openBoardActions.exportPdf.isEnabled?.(store.getState());
  };
  expect([isOffered('plim'), isOffered('local')]).toEqual([true, false]);
});
