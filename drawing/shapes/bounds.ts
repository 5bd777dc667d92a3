import { type Content, type Item, isStroke } from '../page/item';
import { connectorLines } from './connectors';
import { cornersOf, NO_RECT, type Rect, scaleOf } from './geometry';

/** Asked for again and again, while what stands on a page never changes. */
const known = new WeakMap<Content, Rect>();

/** The smallest rectangle around an item with all its ink. */
export function boundsOf({ content }: Item): Rect {
  const bounds = known.get(content) ?? measure(content);
  known.set(content, bounds);
  return bounds;
}

/** The smallest rectangle around all of them; an empty one where nothing is to be seen. */
export function boundsOfAll(items: Iterable<Item>): Rect {
  const corners: number[] = [];
  for (const item of items) {
    const { left, top, right, bottom } = boundsOf(item);
    if (right > left || bottom > top) corners.push(left, top, right, bottom);
  }
  return rectAround(corners);
}

function measure(content: Content): Rect {
  if (isStroke(content)) return rectAround(content.getPointsXYList(), content.getWidth());
  const connector = content.getConnector();
  const scale = scaleOf(content);
  if (connector) {
    return rectAround(connectorLines(content, connector).flat(2), connector.getWidth() * scale);
  }
  const lineWidth = content.getShape()?.getStrokeWidth() ?? 0;
  return rectAround(cornersOf(content).flat(), lineWidth * scale);
}

/** Around a line of some width, given as x and y of each of its points in turn. */
export function rectAround(line: readonly number[], width = 0): Rect {
  if (line.length < 2) return NO_RECT;
  let left = Infinity;
  let top = Infinity;
  let right = -Infinity;
  let bottom = -Infinity;
  for (let at = 0; at + 1 < line.length; at += 2) {
    const x = line[at] ?? 0;
    const y = line[at + 1] ?? 0;
    if (x < left) left = x;
    if (x > right) right = x;
    if (y < top) top = y;
    if (y > bottom) bottom = y;
  }
  const reach = width / 2;
  return { left: left - reach, top: top - reach, right: right + reach, bottom: bottom + reach };
}
