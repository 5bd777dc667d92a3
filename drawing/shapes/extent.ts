import { FARTHEST } from '../limits';
import { type Content, isStroke } from '../page/item';
import { connectorLines } from './connectors';
import { cornersOf, type Point, type Rect, rectAround, scaleOf } from './geometry';

/** Where something is with all its ink. */
export interface Extent {
  readonly bounds: Rect;
  /** It reaches further than a page does: a crossed frame stands for it, by which it can be deleted. */
  readonly isOutsized: boolean;
}

/** Asked for again and again, while what stands on a page never changes. */
const known = new WeakMap<Content, Extent>();

export function extentOf(content: Content): Extent {
  const extent = known.get(content) ?? measure(content);
  known.set(content, extent);
  return extent;
}

function measure(content: Content): Extent {
  const bounds = boundsOfInk(content);
  const isWithin = Object.values(bounds).every((edge) => Math.abs(edge) <= FARTHEST);
  return isWithin
    ? { bounds, isOutsized: false }
    : { bounds: frameAt(placeOf(content)), isOutsized: true };
}

function boundsOfInk(content: Content): Rect {
  if (isStroke(content)) return rectAround(content.getPointsXYList(), content.getWidth());
  const connector = content.getConnector();
  const scale = scaleOf(content);
  if (connector) {
    return rectAround(connectorLines(content, connector).flat(2), connector.getWidth() * scale);
  }
  const lineWidth = content.getShape()?.getStrokeWidth() ?? 0;
  return rectAround(cornersOf(content).flat(), lineWidth * scale);
}

const SIDE = 120;

function placeOf(content: Content): Point {
  const [x = 0, y = 0] = isStroke(content)
    ? content.getPointsXYList()
    : [content.getPositionX(), content.getPositionY()];
  return [x, y];
}

/** In the middle of the page where the place is none of it: there it is found. */
function frameAt(place: Point): Rect {
  const isOnPage = place.every((at) => Math.abs(at) < FARTHEST - SIDE);
  const [x, y] = isOnPage ? place : [0, 0];
  return { left: x - SIDE / 2, top: y - SIDE / 2, right: x + SIDE / 2, bottom: y + SIDE / 2 };
}
