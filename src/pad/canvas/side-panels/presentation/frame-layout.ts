import type { ItemsLayout } from '#native/views/collection';
import { space } from '../../../kit';
import { HEADER_BAR } from '../header/header-bar';
import { STRIP } from './frame-template';

const NARROWEST_COLUMN = 240;
const TITLE = 40;

export const ROW = { width: __SIDE_WIDTH__ - 2 * space.m, height: 56 };
/** Of a frame that a presentation passes over. */
export const SKIPPED_ROW = { ...ROW, height: 40 };

/** The list is as wide as the window, of which a side panel shows the middle. */
export function layoutOfFrames(isFull: boolean, windowWidth: number): ItemsLayout {
  const columns = isFull ? Math.max(1, Math.floor(windowWidth / NARROWEST_COLUMN)) : 1;
  const room = isFull ? windowWidth : __SIDE_WIDTH__;
  const width = (room - space.m * (columns - 1) - 2 * space.m) / columns;
  const side = (windowWidth - width * columns - space.m * (columns - 1)) / 2;
  const top = isFull ? HEADER_BAR : 2 * HEADER_BAR;
  return {
    contentInset: { top, left: 0, right: 0, bottom: 0 },
    // Rows have two heights.
    estimatedItemSize: isFull ? undefined : ROW,
    itemSize: isFull ? { width, height: (width * 9) / 16 + STRIP } : ROW,
    headerSize: { height: isFull ? 0 : TITLE },
    minimumInteritemSpacing: 0,
    minimumLineSpacing: space.m,
    sectionInset: { left: side, right: side, top: space.m, bottom: space.m },
    indicatorInset: { left: side - space.m, right: side - space.m, top, bottom: 0 },
  };
}
