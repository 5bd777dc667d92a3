/*
 * Decides whether a circle, such as a pointer with some tolerance, touches an item. `hits` first
 * rules out what is far away by its bounds, then measures the distance to the ink of strokes and
 * connectors. Other objects are also hit anywhere inside their outline. Half the line's width is
 * added to the radius, since distances are taken from the middle of a line.
 */
import * as pb from '#protocol';
import { boundsOf } from './bounds';
import { connectorLines } from './connectors';
import { type Point, place, scaleOf, sizeOf } from './geometry';
import { type Item, isStroke } from './item';
import { outlineOf } from './outlines';

/** Whether a circle touches an item; objects are filled for this, even if they are only outlines. */
export function hits(item: Item, point: Point, radius: number): boolean {
  const { content } = item;
  const { left, top, right, bottom } = boundsOf(item);
  const [x, y] = point;
  const isNear =
    x >= left - radius && x <= right + radius && y >= top - radius && y <= bottom + radius;
  if (!isNear || left === right) return false;
  if (isStroke(content)) {
    return distanceTo(content.getPointsXYList(), point) <= radius + content.getWidth() / 2;
  }
  const connector = content.getConnector();
  if (connector) {
    const reach = radius + (connector.getWidth() * scaleOf(content)) / 2;
    return connectorLines(content, connector).some(
      (line) => distanceTo(line.flat(), point) <= reach,
    );
  }
  const shape = content.getShape();
  const outline = outlineOf(shape?.getKind() ?? pb.Shape.Kind.RECTANGLE, sizeOf(content));
  const corners = outline.map((corner) => place(content, corner));
  const reach = radius + ((shape?.getStrokeWidth() ?? 0) * scaleOf(content)) / 2;
  // The first corner is repeated to close the outline, or its last side would not be measured.
  return (
    isInside(point, corners) ||
    distanceTo([...corners, ...corners.slice(0, 1)].flat(), point) <= reach
  );
}

/** Whether a point lies within a closed line. */
export function isInside([x, y]: Point, corners: readonly Point[]): boolean {
  let inside = false;
  let [lastX, lastY] = corners.at(-1) ?? [0, 0];
  for (const [cornerX, cornerY] of corners) {
    const crosses = cornerY > y !== lastY > y;
    // The ends lie on different sides of `y` here, so the divisor is not zero.
    if (crosses && x < cornerX + ((lastX - cornerX) * (y - cornerY)) / (lastY - cornerY)) {
      inside = !inside;
    }
    [lastX, lastY] = [cornerX, cornerY];
  }
  return inside;
}

/** From a point to a line, given as x and y of each of its points in turn. */
function distanceTo(line: readonly number[], [x, y]: Point): number {
  // A line without points is infinitely far away and so is not hit; a single point is measured by
  // itself.
  let fromX = line[0] ?? Infinity;
  let fromY = line[1] ?? Infinity;
  let nearest = (x - fromX) ** 2 + (y - fromY) ** 2;
  for (let at = 2; at + 1 < line.length; at += 2) {
    const toX = line[at] ?? 0;
    const toY = line[at + 1] ?? 0;
    const alongX = toX - fromX;
    const alongY = toY - fromY;
    const length = alongX * alongX + alongY * alongY;
    // For (14, 3) and a line from (0, 0) to (10, 0) this is 1.4, limited to 1, which gives a
    // distance of 5 from the end.
    const part = length === 0 ? 0 : ((x - fromX) * alongX + (y - fromY) * alongY) / length;
    const reached = Math.min(Math.max(part, 0), 1);
    const squared = (x - fromX - reached * alongX) ** 2 + (y - fromY - reached * alongY) ** 2;
    if (squared < nearest) nearest = squared;
    fromX = toX;
    fromY = toY;
  }
  return Math.sqrt(nearest);
}
