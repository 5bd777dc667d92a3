import { downloadBoardPdf } from '#common/files/download-board-pdf';
import { actions, type BoardInfo, duringSignIn, Log, type Performing } from '#core';
import { padTool } from '#native/pad-tool';
import { ensureStrokesArrived, whenAtRest } from '../../accessors';
import { T } from '../../i18n';
import { showToast } from '../../kit';

/** Milliseconds that the service may take to draw the board. */
const TIME_TO_DRAW = 300_000;

const pdfNameOf = ({ boardName }: BoardInfo) =>
  `Plim - ${(boardName || 'untitled').replace(/[/\\]/g, '_')}.pdf`;

async function makePdf(board: BoardInfo): Promise<string> {
  await ensureStrokesArrived(board.boardId);
  const file = { fileName: pdfNameOf(board), timeout: TIME_TO_DRAW };
  return (await downloadBoardPdf(board, file)).filePath;
}

/** Has the service draw the open board as a PDF, and offers that to other applications. */
export async function exportPdf({ dispatch, getState }: Performing): Promise<void> {
  const { channel, ui } = getState();
  if (ui.exportingPDF) return;
  dispatch(actions.ui.setExportingPDF(true));
  showToast(T('toast-exporting-pdf'));
  try {
    const path = await makePdf(channel.activeBoard);
    // Large boards take minutes, in which their users go on drawing.
    await duringSignIn(() => new Promise<void>(whenAtRest));
    const answer = await padTool.sharePdfFile(path);
    const isShared = answer === 'success';
    showToast(T(isShared ? 'toast-export-pdf-success' : 'toast-export-pdf-cancel'));
  } catch (error) {
    Log.info('Failed to export the board as a PDF:', error);
    showToast(T('toast-export-pdf-failed'));
  } finally {
    dispatch(actions.ui.setExportingPDF(false));
  }
}
