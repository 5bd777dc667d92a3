import { type BoardInfo, delay, duringSignIn, getApi, Log } from '#core';
import type { FileBlob } from '#native/device/file-blob';
import { fileSystem } from '#native/device/file-system';
import { transfer } from '#native/device/file-transfer';

export interface DownloadedPdf {
  readonly filePath: string;
  readonly blob: FileBlob;
}

export interface PdfDownload {
  /** Milliseconds for which the service may take to draw the board. */
  readonly timeout: number;
  readonly fileName: string;
}

/** `retry` tells that the service has not drawn the board yet. */
export interface PdfFailure {
  readonly retry: boolean;
}

const PAUSE_AFTER_MISSING = 5000;
const PAUSE_BEFORE_RETRY = 1000;

/**
 * Downloads the board as a PDF into a folder of its own. Fails with a `PdfFailure`, or an error. It ends
 * with the sign-in: nobody else is to be offered the board.
 */
export async function downloadBoardPdf(
  { boardId, boardType }: Pick<BoardInfo, 'boardId' | 'boardType'>,
  { timeout, fileName }: PdfDownload,
): Promise<DownloadedPdf> {
  Log.info('Start download PDF file');
  const { url } = await getApi().newBoardViewUrl({ boardId, format: 'pdf', boardType });
  if (!url) throw new Error('The service gave no address for the PDF file.');
  // Whoever has the whole address can see the board.
  const { host } = new URL(url);
  Log.info('Download PDF from url:', host);

  const { documentsDirectory } = fileSystem.getConstants();
  const folder = `${documentsDirectory}/${boardId}`;
  await fileSystem.makeDirectory(folder);
  const filePath = `${folder}/${asFileName(fileName)}`;
  const start = Date.now();
  for (;;) {
    const blob = await duringSignIn(() => attempt(url, host, filePath));
    if (blob) return { filePath, blob };
    await duringSignIn(() => delay(PAUSE_AFTER_MISSING));
    if (Date.now() - start >= timeout) throw { retry: true } satisfies PdfFailure;
    Log.debug('Retry download PDF file');
    await duringSignIn(() => delay(PAUSE_BEFORE_RETRY));
  }
}

/** Boards are named freely, and the name of one must not lead into another folder. */
const asFileName = (name: string) => name.replace(/[/\\]/g, '-');

/** Nothing is there as long as the service is drawing. */
async function attempt(url: string, host: string, path: string): Promise<FileBlob | undefined> {
  const request = { method: 'GET', url, headers: { Accept: 'application/pdf' }, path };
  const reply = await transfer(request, {
    onDownload: (received, total) =>
      Log.debug(`On download file progress, received: ${received}, total: ${total}`),
  });
  const { status } = reply.info();
  if (status === 200) {
    Log.info(`Download succeeded from ${host} to ${path}.`);
    return reply.blob();
  }
  const failure = `Download failed for ${host}: ${status}.`;
  if (status !== 404) {
    Log.errorNR(`${failure} Will stop.`);
    throw { retry: false } satisfies PdfFailure;
  }
  Log.errorNR(`${failure} Will try again later.`);
  return undefined;
}
