/*
 * Turns a page record of the service into the page of the model. The three rectangles differ only
 * in the prefix of their field names, so one helper reads them all. A missing name becomes an
 * empty text, while a missing version stays undefined.
 */
import type { PageInfo } from '../../model/boards/page-info';
import { Rect } from '../../model/geometry/rect';

/**
 * An empty prefix gives `left`, the prefix `landing_` gives `landing_left`. Each edge may be
 * absent.
 */
type EdgeData<Prefix extends string> = Partial<
  Record<`${Prefix}${'left' | 'top' | 'right' | 'bottom'}`, number>
>;

/** A page as the service writes it, its three rectangles edge by edge. */
export interface PageData extends EdgeData<''>, EdgeData<'landing_'>, EdgeData<'content_'> {
  board_id: string;
  page_id: string;
  order: number;
  thumbnail_url_v2: string;
  preview_url_v2: string;
  landing_url: string;
  feature_version?: string;
  name?: string;
}

/**
 * An absent edge counts as 0, so a page without landing edges gets a `Rect` of four zeros and not
 * undefined.
 */
function rectOf(page: PageData, prefix: '' | 'landing_' | 'content_'): Rect {
  return new Rect(
    page[`${prefix}left`] ?? 0,
    page[`${prefix}top`] ?? 0,
    page[`${prefix}right`] ?? 0,
    page[`${prefix}bottom`] ?? 0,
  );
}

export const mapPage = (page: PageData): PageInfo => ({
  boardId: page.board_id,
  pageId: page.page_id,
  order: page.order,
  thumbnailUrlV2: page.thumbnail_url_v2,
  previewUrlV2: page.preview_url_v2,
  landingUrl: page.landing_url,
  version: page.feature_version,
  rect: rectOf(page, ''),
  landingRect: rectOf(page, 'landing_'),
  contentRect: rectOf(page, 'content_'),
  name: page.name ?? '',
});
