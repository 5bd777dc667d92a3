import { useEffect, useRef } from 'react';
import { downloadBoardPdf } from '#common/files/download-board-pdf';
import {
  actions,
  type BoardInfo,
  CanvasModes,
  delay,
  duringSignIn,
  Log,
  makePerformer,
  useActiveBoardId,
  useAppDispatch,
} from '#core';
import { padTool } from '#native/pad-tool';
import { T } from '../i18n';
import { showToast } from '../kit';
import { useAuth, useBoards } from './state';

/** Milliseconds that the service may take to draw the board. */
const TIME_TO_DRAW = 300_000;

/** Milliseconds without a letter after which somebody has done with a comment, or thinks about it. */
const BETWEEN_WORDS = 2000;

/** Large boards take their time, in which people go on commenting. */
const useWhenWritten = makePerformer(async ({ getState }): Promise<void> => {
  const textsOf = () => getState().annotation.thread.idToSavedInputMessage;
  let texts: ReturnType<typeof textsOf> | undefined;
  while (texts !== textsOf() && getState().quill.canvasMode === CanvasModes.COMMENT) {
    texts = textsOf();
    await duringSignIn(() => delay(BETWEEN_WORDS));
  }
});

async function sharePdf(board: BoardInfo, whenWritten: () => Promise<void>): Promise<void> {
  const fileName = `Plim - ${(board.boardName || 'untitled').replace(/[/\\]/g, '_')}.pdf`;
  try {
    const { filePath } = await downloadBoardPdf(board, { fileName, timeout: TIME_TO_DRAW });
    await whenWritten();
    const isShared = (await padTool.sharePdfFile(filePath)) === 'success';
    showToast(T(isShared ? 'toast-export-pdf-success' : 'toast-export-pdf-cancel'));
  } catch (error) {
    Log.info('_onDownloadError', error);
    showToast(T('toast-export-pdf-failed'));
  }
}

/** The callback offers the open board to other applications, drawn as a PDF by the service. */
export function useExportBoard2PDF(): () => Promise<void> {
  const dispatch = useAppDispatch();
  const { isLoggedIn } = useAuth();
  const { activeBoard } = useBoards();
  const isExporting = useRef(false);
  const whenWritten = useWhenWritten();

  // The system's share sheet doesn't stay open over another board.
  const boardId = useActiveBoardId();
  // biome-ignore lint/correctness/useExhaustiveDependencies: another board closes it
  useEffect(() => {
    if (PHONE__IOS__) padTool.dismissTopShareController();
  }, [boardId]);

  return async () => {
    if (!isLoggedIn) {
      dispatch(actions.ui.setLoginModalVisible(true));
      return;
    }
    showToast(T('toast-exporting-pdf'));
    if (isExporting.current) return;
    isExporting.current = true;
    await sharePdf(activeBoard, whenWritten);
    isExporting.current = false;
  };
}
