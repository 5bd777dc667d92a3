/*
 * Exports the same board twice, with the download and the share sheet replaced: once before
 * comment mode is set, when sharing follows directly, and once while a comment is being typed,
 * when it has to wait.
 */
import { expect, test, vi } from 'vitest';
import { downloadBoardPdf } from '#common/files/download-board-pdf';
import { actions, CanvasModes, mockUser } from '#core';
import { FileBlob } from '#native/device/file-blob';
import { installModules } from '../../../host/testing';
import { installPhone, withState } from '../testing/phone';

vi.mock('#common/files/download-board-pdf');
await installPhone();
/**
 * Imported here because a static import would be evaluated before `installPhone` has run.
 */
const { useExportBoard2PDF } = await import('./export-pdf');

test('a finished PDF covers no comment that is being written', async () => {
  const sharePdfFile = vi.fn(async () => 'success');
  installModules({
    FileSystem: { size: async () => 7 },
    PadTool: { sharePdfFile, dismissTopShareController() {} },
  });
  const file = { filePath: '/Plan.pdf', blob: await FileBlob.open('/Plan.pdf') };
  vi.mocked(downloadBoardPdf).mockResolvedValue(file);
  const { store, use } = withState(
    actions.auth.setAuthDone({ accessToken: 't', sessionKey: 's', user: mockUser }),
  );
  const exportBoard = use(useExportBoard2PDF);
  await exportBoard.current();
  expect(sharePdfFile).toHaveBeenCalledOnce();

  vi.useFakeTimers();
  store.dispatch(actions.quill.setCanvasMode(CanvasModes.COMMENT));
  const exporting = exportBoard.current();
  // The texts change at 0, 1500 and 3000 ms, while the exporter compares them every 2000 ms. It
  // finds a change at 2000 and at 4000, and shares at 6000, after the 4500 ms of this loop.
  for (const text of ['Who', 'Who brings', 'Who brings the tent?']) {
    store.dispatch(actions.thread.saveInputMessage('new', text));
    await vi.advanceTimersByTimeAsync(1500);
  }
  expect(sharePdfFile).toHaveBeenCalledOnce();
  await vi.advanceTimersByTimeAsync(4000);
  await exporting;
  expect(sharePdfFile).toHaveBeenCalledTimes(2);
  vi.useRealTimers();
});
