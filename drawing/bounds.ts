import * as pb from '#protocol';
import { connectorLines } from './connectors';
import { cornersOf, type Point, pointsIn, type Rect, rectAround, scaleOf } from './geometry';
import type { Item } from './item';

/** The smallest rectangle around an item with all its ink. */
export function boundsOf({ content }: Item): Rect {
  if (!(content instanceof pb.Magnet)) {
    return rectAround(pointsIn(content.getPointsXYList()), content.getWidth() / 2);
  }
  const connector = content.getConnector();
  if (connector) {
    const lines = connectorLines(content, connector);
    return rectAround(lines.flat(), (connector.getWidth() * scaleOf(content)) / 2);
  }
  const line = (content.getShape()?.getStrokeWidth() ?? 0) * scaleOf(content);
  return rectAround(cornersOf(content), line / 2);
}

/** The smallest rectangle around all of them; an empty one where nothing is to be seen. */
export function boundsOfAll(items: Iterable<Item>): Rect {
  const corners: Point[] = [];
  for (const item of items) {
    const { left, top, right, bottom } = boundsOf(item);
    if (right > left || bottom > top) corners.push([left, top], [right, bottom]);
  }
  return rectAround(corners);
}
