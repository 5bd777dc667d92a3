import {
  type AppState,
  actions,
  Constants,
  getApi,
  isOfflineBoard,
  type LFile,
  Log,
  mayTurnPage,
  type OpenedNetFile,
  type Performing,
  providerMapToSp,
  RudderStackReporter,
} from '#core';
import { FileBlob } from '#native/device/file-blob';
import { fileModule } from '#native/file';
import { uploadPdfFile } from '../../../boards/files/upload-pdf-file';
import { T } from '../../../i18n';
import { showToast } from '../../../kit';

/** Where the pages of a PDF go: before the page that was open when its import began. */
export interface PdfPlace {
  readonly boardId: string;
  readonly pageId: string;
  readonly pageCount: number;
  readonly asked: AppState;
}

export function getPdfPlace({ getState }: Performing): PdfPlace {
  const asked = getState();
  const { quill, channel } = asked;
  return {
    boardId: channel.activeBoard.boardId,
    pageId: quill.activePageId,
    pageCount: quill.pages.length,
    asked,
  };
}

type Notice = Parameters<typeof T<'white-board'>>[1]['id'];
const tell = (id: Notice) => showToast(T('white-board', { id }));

async function uploadPdf({ blob, contentType, ...file }: LFile | OpenedNetFile) {
  const { fileId, pdfMeta } = await uploadPdfFile(blob);
  RudderStackReporter.importReporter.openFile({
    provider: providerMapToSp('provider' in file ? file.provider : 'local'),
    via: 'DIRECT',
    fileId,
    fileType: contentType,
    fileSize: blob.size,
    pageCount: pdfMeta.pages,
    coverWidth: pdfMeta.widths[0],
    coverHeight: pdfMeta.heights[0],
  });
  return { fileId, pageCount: pdfMeta.pages };
}

/** The user may have gone on to another page or board by the time that the pages arrive. */
async function addPages(store: Performing, place: PdfPlace, fileId: string): Promise<void> {
  const { boardId, pageId, asked } = place;
  tell('prepare-pdf-page');
  const { pages } = await getApi().addPdf({ fileId, boardId, pageId });
  const [first] = pages;
  const { getState, dispatch } = store;
  if (!first || getState().channel.activeBoard.boardId !== boardId) return;
  dispatch(actions.quill.addPages(pages, pageId));
  if (mayTurnPage(asked, getState())) dispatch(actions.quill.setActivePageId(first.pageId));
}

interface PdfImport {
  file: LFile | OpenedNetFile;
  place: PdfPlace;
  /** What the user is told when the file doesn't reach the service. */
  failure: 'upload-files-failed' | 'download-files-failed';
}

/** Has the service make pages of a PDF. */
async function importPdf(store: Performing, { file, place, failure }: PdfImport): Promise<void> {
  if (isOfflineBoard(place.boardId)) {
    tell('upload-files-failed');
    return;
  }
  let step: PdfImport['failure'] = failure;
  try {
    const { fileId, pageCount } = await uploadPdf(file);
    if (pageCount + place.pageCount > Constants.MAX_PAGES_PER_BOARD) {
      tell('pdf-page-exceed');
      return;
    }
    step = 'upload-files-failed';
    await addPages(store, place, fileId);
  } catch (error) {
    tell(step);
    Log.errorNR('A PDF could not be imported:', error);
  }
}

export const importDrivePdf = (store: Performing, file: OpenedNetFile, place: PdfPlace) =>
  importPdf(store, { file, place, failure: 'download-files-failed' });

/** The device made a copy of the file when it was picked, which nobody else deletes. */
export async function importDevicePdf(store: Performing, file: LFile): Promise<void> {
  tell('upload-files');
  await importPdf(store, { file, place: getPdfPlace(store), failure: 'upload-files-failed' });
  if (file.blob instanceof FileBlob) fileModule.deleteUsedFileAt(file.blob.path);
}
