import { Rect } from '../geometry/rect';

export interface PageInfo {
  boardId: string;
  pageId: string;
  order: number;
  name: string;
  thumbnailUrlV2: string;
  previewUrlV2: string;
  landingUrl: string;
  version?: string;
  /** The page, the view that it opens with, and what is drawn on it. */
  rect: Rect;
  landingRect: Rect;
  contentRect: Rect;
}

/** Stands for a page that is not in the list. */
export const mockPage: Readonly<PageInfo> = Object.freeze<PageInfo>({
  boardId: '',
  pageId: '',
  order: 0,
  thumbnailUrlV2: '',
  previewUrlV2: '',
  landingUrl: '',
  rect: Rect.createEmpty(),
  landingRect: Rect.createEmpty(),
  contentRect: Rect.createEmpty(),
  name: '',
  version: '',
});

/** Whether both lists have the same pages in the same order, however these look. */
export const hasSamePages = (one: PageInfo[], other: PageInfo[]): boolean =>
  one === other ||
  (one.length === other.length &&
    one.every(({ pageId }, place) => pageId === other[place]?.pageId));
