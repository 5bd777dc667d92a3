/*
 * Moves files to the service and brings pictures back as raw bytes. A PDF may go up in steps:
 * `getUploadFileUrl` yields an address and a `tempId`, `uploadFileWithUrl` puts the bytes there,
 * and `uploadPdf` then names them by that `tempId` in place of a blob. Requests to the service
 * itself go through the shared `api`, while addresses that it hands out are fetched with
 * `plainFetch`.
 */
import type { UploadFile } from '../request/body';
import { finish } from '../request/finish';
import { plainFetch } from '../request/plain-fetch';
import type { RequestFrame } from '../request/request-frame';
import type { Fields } from '../request/url';
import type { RequestedBoardType } from './boards/board-changes';
import type { BoardRef, PageRef, TeamRef } from './refs';

/** `l` times the value `v`. */
interface Run {
  l: number;
  v: number;
}

interface PdfMetaData {
  pages: number;
  widths: Run[];
  heights: Run[];
}

/** The pages of a PDF with their sizes. */
export interface PdfMeta {
  pages: number;
  widths: number[];
  heights: number[];
}

/**
 * Runs of 3 times 595 and once 842 become [595, 595, 595, 842]. A run whose `l` is 0 adds nothing,
 * and a negative or fractional `l` throws a RangeError, as no array can have such a length.
 */
const expandRuns = (runs: Run[]) => runs.flatMap(({ l, v }) => Array<number>(l).fill(v));

export const fileOperations = (api: RequestFrame) => ({
  /** An address to put one file at; later requests name the file by `tempId`. */
  getUploadFileUrl: async () => {
    const { temp_id: tempId, url } = await api.json<{ temp_id: string; url: string }>({
      path: '/files/temp-file',
    });
    return { tempId, url };
  },

  uploadFileWithUrl: async ({ url, blob }: { url: string; blob: Blob }): Promise<void> => {
    finish(await plainFetch(url, { method: 'PUT', body: blob }));
  },

  uploadPdf: async ({ blob, tempId }: { blob?: UploadFile; tempId?: string }) => {
    const { file_id: fileId, pdf_meta: meta } = await api.json<{
      file_id: string;
      pdf_meta: PdfMetaData;
    }>({ method: 'POST', path: '/files/pdf', body: { file: blob, temp_id: tempId } });
    // `pages` is taken over as sent; the lengths of the two lists come from their runs alone.
    const pdfMeta: PdfMeta = {
      ...meta,
      widths: expandRuns(meta.widths),
      heights: expandRuns(meta.heights),
    };
    return { fileId, pdfMeta };
  },

  uploadFile: async ({ boardId, blob, hints }: BoardRef & { blob: UploadFile; hints?: Fields }) => {
    // `board_id` is written after the hints, so a hint of the same name cannot replace it.
    const answer = await api.json<{ file_id: string }>({
      method: 'POST',
      path: '/files/file',
      query: { ...hints, board_id: boardId },
      body: { file: blob },
      needs: [blob],
    });
    return { fileId: answer.file_id };
  },

  uploadLassoImage: async ({
    boardId,
    pageId,
    teamId,
    imageData,
    boardType,
  }: PageRef &
    Partial<TeamRef> & { imageData: UploadFile | string; boardType?: RequestedBoardType }) => {
    const answer = await api.json<{ image_id: string }>({
      method: 'POST',
      path: '/pages/lasso',
      body: {
        board_id: boardId,
        page_id: pageId,
        team_id: teamId,
        image_data: imageData,
        board_type: boardType,
      },
      needs: [boardId, pageId],
    });
    return { imageId: answer.image_id };
  },

  getPdfRenderedPage: async ({
    file_id,
    page,
    dpi = 'd',
  }: {
    file_id: string;
    page: number;
    dpi?: string;
  }) => {
    // `_fetch` gives the reply itself, which is needed because the page is read as bytes and not
    // as JSON.
    const reply = await api._fetch({
      path: '/files/pdf',
      query: { file_id, page, dpi },
      needs: [file_id, page],
    });
    return reply.arrayBuffer();
  },

  /** Fetches a picture of the web through the service. */
  reverseImage: async ({ target }: { target: string }) => {
    const { url } = await api.json<{ url: string }>({
      path: '/files/reverse',
      query: { target },
      needs: [target],
    });
    // The first answer only names an address. A refusal there has to reject, or the bytes of an
    // error page would pass as a picture.
    const reply = await plainFetch(url);
    return reply.arrayBuffer();
  },
});
