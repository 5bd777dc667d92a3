import { ToolbarPensStyles } from '#core';
import { BRUSH_HEIGHT, ERASER_HEIGHT, ITEM_SIZE } from '../constants';

/** The places of the brushes below each other: the eraser's, and equal ones for all others. */
export interface RailSlots {
  readonly head: number;
  readonly step: number;
  /** Of all brushes, with the eraser. */
  readonly count: number;
}

/** What the bars above and below, and the other tools, need of the height of the window. */
const OTHERS = 420;

/** Upright brushes move together in low windows, where the toolbar would cover the way home. */
export function railSlots(
  style: ToolbarPensStyles,
  count: number,
  windowHeight: number,
): RailSlots {
  if (style !== ToolbarPensStyles.MINIMALIST) {
    return { head: ERASER_HEIGHT, step: BRUSH_HEIGHT, count };
  }
  const room = Math.floor((windowHeight - OTHERS) / count);
  const step = Math.min(Math.max(room, BRUSH_HEIGHT), ITEM_SIZE);
  return { head: step, step, count };
}

export const heightOf = ({ head, step }: RailSlots, index: number): number =>
  index === 0 ? head : step;

export const topOf = ({ head, step }: RailSlots, index: number): number =>
  index === 0 ? 0 : head + step * (index - 1);

export const middleOf = (slots: RailSlots, index: number): number =>
  topOf(slots, index) + heightOf(slots, index) / 2;

export const railHeight = (slots: RailSlots): number => topOf(slots, slots.count);

/** The place of a drawing brush at this height. The one after the last is where brushes go away. */
export function slotAt({ head, step, count }: RailSlots, y: number): number {
  const place = Math.floor((y - head) / step) + 1;
  return Math.min(Math.max(place, 1), count);
}

/** Where a brush stands while another is held over a place: those between make room. */
export function slotWhile(index: number, from: number, to: number): number {
  if (index === from) return to;
  if (from < index && index <= to) return index - 1;
  return to <= index && index < from ? index + 1 : index;
}

export function moved<Item>(items: readonly Item[], from: number, to: number): Item[] {
  const others = items.toSpliced(from, 1);
  return others.toSpliced(to, 0, ...items.slice(from, from + 1));
}
