import * as pb from '#protocol';
import { type Item, isStroke } from '../page/item';
import { connectorLines } from './connectors';
import { extentOf } from './extent';
import { type Point, place, scaleOf, sizeOf } from './geometry';
import { outlineOf } from './outlines';

/** Whether a circle touches an item; objects are filled for this, even if they are only outlines. */
export function hits({ content }: Item, point: Point, radius: number): boolean {
  const { bounds, isOutsized } = extentOf(content);
  const { left, top, right, bottom } = bounds;
  const [x, y] = point;
  const isNear =
    x >= left - radius && x <= right + radius && y >= top - radius && y <= bottom + radius;
  if (!isNear || left === right || isOutsized) return isNear && isOutsized;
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
  const edge = edgeOf(content);
  const lineWidth = (content.getShape()?.getStrokeWidth() ?? 0) * scaleOf(content);
  return isInside(point, edge) || distanceTo(edge.flat(), point) <= radius + lineWidth / 2;
}

/** The closed line around an object. */
export function edgeOf(magnet: pb.Magnet): readonly Point[] {
  const kind = magnet.getShape()?.getKind() ?? pb.Shape.Kind.RECTANGLE;
  const corners = outlineOf(kind, sizeOf(magnet)).map((corner) => place(magnet, corner));
  return [...corners, ...corners.slice(0, 1)];
}

/** Whether a point lies within a closed line. */
export function isInside([x, y]: Point, corners: readonly Point[]): boolean {
  let inside = false;
  let [lastX, lastY] = corners.at(-1) ?? [0, 0];
  for (const [cornerX, cornerY] of corners) {
    const crosses = cornerY > y !== lastY > y;
    if (crosses && x < cornerX + ((lastX - cornerX) * (y - cornerY)) / (lastY - cornerY)) {
      inside = !inside;
    }
    [lastX, lastY] = [cornerX, cornerY];
  }
  return inside;
}

/** From a point to a line, given as x and y of each of its points in turn. */
function distanceTo(line: readonly number[], [x, y]: Point): number {
  const [nearX, nearY] = nearestOn(line, [x, y]);
  return Math.hypot(x - nearX, y - nearY);
}

/** The place on such a line that is nearest to a point. */
export function nearestOn(line: readonly number[], [x, y]: Point): Point {
  let fromX = line[0] ?? Infinity;
  let fromY = line[1] ?? Infinity;
  let nearX = fromX;
  let nearY = fromY;
  let nearest = (x - fromX) ** 2 + (y - fromY) ** 2;
  for (let at = 2; at + 1 < line.length; at += 2) {
    const toX = line[at] ?? 0;
    const toY = line[at + 1] ?? 0;
    const alongX = toX - fromX;
    const alongY = toY - fromY;
    const length = alongX * alongX + alongY * alongY;
    const part = length === 0 ? 0 : ((x - fromX) * alongX + (y - fromY) * alongY) / length;
    const reached = Math.min(Math.max(part, 0), 1);
    const passX = fromX + reached * alongX;
    const passY = fromY + reached * alongY;
    const squared = (x - passX) ** 2 + (y - passY) ** 2;
    if (squared < nearest) {
      nearest = squared;
      nearX = passX;
      nearY = passY;
    }
    fromX = toX;
    fromY = toY;
  }
  return [nearX, nearY];
}
