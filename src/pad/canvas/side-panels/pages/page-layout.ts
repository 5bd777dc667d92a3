import type { ItemsLayout } from '#native/views/collection';
import { space } from '../../../kit';
import { HEADER_BAR } from '../header/header-bar';
import { BAR } from './page-template';

/** Around and between pages while there are marks beside them that add others. */
const [EDGE_WITH_MARKS, GAP_WITH_MARKS] = [64, 48];
const WIDE = 1024;

export interface PanelState {
  readonly isFull: boolean;
  readonly isAdding: boolean;
  readonly windowWidth: number;
}

export function columnsOf({ isFull, windowWidth }: PanelState): number {
  if (!isFull) return 1;
  return windowWidth >= WIDE ? 5 : 4;
}

/** The list is as wide as the window, of which a side panel shows the middle. */
export function layoutOfPages(state: PanelState): ItemsLayout {
  const { isFull, isAdding, windowWidth } = state;
  const columns = columnsOf(state);
  const room = isFull ? windowWidth : __SIDE_WIDTH__;
  const edge = isAdding ? EDGE_WITH_MARKS : space.m;
  const gap = isAdding ? GAP_WITH_MARKS : space.m;
  const width = (room - gap * (columns - 1) - 2 * edge) / columns;
  // The marks make pages narrower, but not lower: nothing else moves.
  const height = (((room - space.m * (columns + 1)) / columns) * 9) / 16 + BAR;
  const side = (windowWidth - room) / 2 + edge;
  const top = isFull ? HEADER_BAR : 2 * HEADER_BAR;
  return {
    contentInset: { top, left: 0, right: 0, bottom: 0 },
    itemSize: { width, height },
    minimumInteritemSpacing: gap,
    minimumLineSpacing: space.m,
    sectionInset: { left: side, right: side, top: space.m, bottom: space.m },
    indicatorInset: { left: side - edge, right: side - edge, top, bottom: 0 },
  };
}
