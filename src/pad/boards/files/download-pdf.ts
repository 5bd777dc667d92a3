import type { RefObject } from 'react';
import {
  type DownloadedPdf,
  downloadBoardPdf,
  type PdfDownload,
} from '#common/files/download-board-pdf';
import { useActiveBoard } from '../../accessors';

interface PdfListeners {
  readonly onDownloaded: RefObject<(pdf: DownloadedPdf) => void>;
  readonly onError: RefObject<(error: unknown) => void>;
}

/** For the open board. The listeners are looked up when there is something to tell. */
export function useDownloadPDFHandler({
  onDownloaded,
  onError,
  ...file
}: PdfDownload & PdfListeners) {
  const { activeBoard } = useActiveBoard();
  const startDownload = () => {
    downloadBoardPdf(activeBoard, file).then(
      (pdf) => onDownloaded.current(pdf),
      (error: unknown) => onError.current(error),
    );
  };
  return { startDownload };
}
