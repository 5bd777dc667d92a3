import { hits } from '#drawing';
import * as pb from '#protocol';
import { holdsText } from '../text/object-text';
import type { Desk } from '../tools/desk';
import type { Tool, Touch } from '../tools/tool';
import { isWithin } from './frame';
import { handleAt, isFramed } from './handles';
import { itemAt } from './pick';
import { Move } from './reshaping/move';

/** Takes hold of the selection, if that is what was touched. */
export function grabSelection(desk: Desk, touch: Touch): Tool | undefined {
  const { frame, items } = desk.selection;
  if (!frame || touch.withShift) return undefined;
  const handle = handleAt(desk, touch);
  if (handle) return handle.take();
  const isHeld =
    items.some((item) => hits(item, touch.point, touch.reach)) ||
    (isFramed(items) && isWithin(frame, touch.point, 0));
  return isHeld ? new Move(desk, () => tapOn(desk, touch)) : undefined;
}

/** Whoever taps on what is selected already wants to write there, or means something else below. */
function tapOn({ page, selection, texts }: Desk, touch: Touch): void {
  const item = itemAt(page, touch);
  const isAlone = selection.keys.length === 1 && selection.keys[0] === item?.key;
  if (!item) selection.clear();
  else if (!isAlone) selection.choose([item.key]);
  else if (item.content instanceof pb.Magnet && holdsText(item.content)) texts.open(item.content);
}
