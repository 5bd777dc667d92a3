import type * as pb from '#protocol';
import { type Item, isMagnet, magnetKey } from '../page/item';
import type { PageState } from '../page/page-state';
import type { ContentChange } from '../page/steps-for';
import { endsOf, lineBetween } from './connectors';
import { isNear, type Point, place, seenFrom, sizeOf } from './geometry';

/*
 * The ends of a line may stick to objects. Whoever changes an object changes its lines in the same
 * step, so that all canvases and all stored pages have them where they were seen.
 */

interface Changed {
  readonly from: pb.Magnet;
  readonly to: pb.Magnet;
}

const FREE = '0';

/** The object that holds a line's start, and that of its end. */
export const holdersOf = (line: pb.Connector | undefined): readonly [string, string] => [
  line?.getStart()?.getMagnetId() ?? FREE,
  line?.getEnd()?.getMagnetId() ?? FREE,
];

/** Adds what the changes of some objects mean for the lines among these items. */
export function withLines(
  edits: readonly ContentChange[],
  items: Iterable<Item>,
): readonly ContentChange[] {
  const changed = new Map<string, Changed>();
  for (const { from, to } of edits) {
    if (from && to && isMagnet(from) && isMagnet(to)) changed.set(to.getMagnetId(), { from, to });
  }
  if (changed.size === 0) return edits;
  const others: Changed[] = [];
  for (const { key, content } of items) {
    const line = isMagnet(content) ? content.getConnector() : undefined;
    const isPulled = line && !changed.has(key) && holdersOf(line).some((id) => changed.has(id));
    if (isPulled && isMagnet(content)) others.push({ from: content, to: content });
  }
  const own = edits.map((edit) => {
    const object = changed.get(edit.to && isMagnet(edit.to) ? edit.to.getMagnetId() : '');
    return object?.to.hasConnector() ? drawnAlong(object, changed) : edit;
  });
  return [...own, ...others.map((line) => drawnAlong(line, changed))];
}

function drawnAlong({ from, to }: Changed, changed: ReadonlyMap<string, Changed>): Changed {
  const [before, line] = [from.getConnector(), to.getConnector()?.clone()];
  if (!before || !line) return { from, to };
  const [former, present] = [endsOf(from, before), endsOf(to, line)];
  const [formerHolders, holders] = [holdersOf(before), holdersOf(line)];
  const isPulled = holders.some((id) => changed.has(id));
  const pulled = (end: 0 | 1): Point => {
    const holder = changed.get(holders[end]);
    if (holder) return carried(holder, former[end]);
    return isPulled && holders[end] !== FREE ? former[end] : present[end];
  };
  const places = [pulled(0), pulled(1)] as const;
  // A line that is taken away from an object lets go of it. Where only one end was moved, it was put there.
  const isTakenAway = !isPulled && !isNear(former[0], present[0]) && !isNear(former[1], present[1]);
  const letsGo = (end: 0 | 1) => isTakenAway && holders[end] === formerHolders[end];
  if (letsGo(0)) line.setStart(line.getStart()?.clone().setMagnetId(FREE));
  if (letsGo(1)) line.setEnd(line.getEnd()?.clone().setMagnetId(FREE));
  const settled = to.clone().setConnector(line);
  const isInPlace = isNear(places[0], present[0]) && isNear(places[1], present[1]);
  return { from, to: isInPlace ? settled : lineBetween(settled, ...places) };
}

/**
 * Whoever puts an end of a line onto an object sees it where somebody else may just be moving it. It then
 * belongs to the same place on the object as that stands on the page, and moves on with it from there.
 */
export function withEndsSettled(
  edit: ContentChange,
  seen: PageState,
  settled: PageState,
): ContentChange {
  const { from, to } = edit;
  const line = to && isMagnet(to) && to.getConnector();
  if (!line) return edit;
  const formerHolders = holdersOf(from && isMagnet(from) ? from.getConnector() : undefined);
  const ends = endsOf(to, line);
  const [start, end] = holdersOf(line).map((holder, at) => {
    const point = ends[at === 0 ? 0 : 1];
    const [shown, present] = [seen, settled].map((page) => page.get(magnetKey(holder))?.content);
    const isPassing = shown !== present && holder !== formerHolders[at];
    if (!isPassing || !shown || !present || !isMagnet(shown) || !isMagnet(present)) return point;
    return carried({ from: shown, to: present }, point);
  });
  const isInPlace = !start || !end || (isNear(start, ends[0]) && isNear(end, ends[1]));
  return isInPlace ? edit : { from, to: lineBetween(to, start, end) };
}

/** Where a place on an object has come to with it. */
function carried({ from, to }: Changed, point: Point): Point {
  const [x, y] = seenFrom(from, point);
  const [former, size] = [sizeOf(from), sizeOf(to)];
  return place(to, [(x * size[0]) / (former[0] || 1), (y * size[1]) / (former[1] || 1)]);
}
