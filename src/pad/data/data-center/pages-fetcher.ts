/*
 * Translates pages between a source's list and the device's records, and stores them board by
 * board, as the offline module takes them. For a drive this serves reading alone: its lists are
 * never written back.
 */
import { groupBy, isDriveSource, type PageInfo } from '#core';
import { offlineModule, type PageRecord } from '#native/offline';
import { dataToPage } from '../database/records';
import type { Fetcher } from './fetcher';

const boardOf = ({ boardId }: PageRecord) => boardId;

export const PagesFetcher: Fetcher<PageInfo, PageRecord> = {
  name: 'PagesFetcher',
  isNeverEmpty: true,
  // A list read before a deletion could otherwise be written after it, and `toData` would bring
  // the page back as not deleted.
  isOfDevice: ({ source }) => isDriveSource(source),

  // The order comes from the page itself, so the place in the list is ignored.
  toData: (page) => ({
    pageId: page.pageId,
    boardId: page.boardId,
    order: page.order,
    name: page.name ?? '',
    thumbnailUrlV2: page.thumbnailUrlV2 ?? '',
    previewUrlV2: page.previewUrlV2 ?? '',
    landingUrl: page.landingUrl,
    rect: page.rect,
    landingRect: page.landingRect,
    contentRect: page.contentRect,
    commitIndex: 0,
    isPageDeleted: false,
  }),
  idOf: ({ pageId }) => pageId,

  toResponse: (pages) => pages.toSorted((a, b) => (a.order ?? 0) - (b.order ?? 0)).map(dataToPage),

  // Two pages of board `a` and one of `b` make two inserts. Pages without a board identifier are
  // skipped.
  save: async (listed, gone) =>
    Promise.all([
      ...[...groupBy(listed.filter(boardOf), boardOf)].map(([boardId, pages]) =>
        offlineModule.insertPages(boardId, pages),
      ),
      ...[...groupBy(gone.filter(boardOf), boardOf)].map(([boardId, pages]) =>
        offlineModule.deletePages(
          boardId,
          pages.map(({ pageId }) => pageId),
          false,
        ),
      ),
    ]),
};
