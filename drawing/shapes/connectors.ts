import * as pb from '#protocol';
import { isNear, type Point, place, scaleOf } from './geometry';

/** Where a connector begins and ends on the page. */
export const endsOf = (magnet: pb.Magnet, connector: pb.Connector): readonly [Point, Point] => [
  endPoint(magnet, connector.getStart()),
  endPoint(magnet, connector.getEnd()),
];

/** The same line between other places. */
export function lineBetween(magnet: pb.Magnet, from: Point, to: Point): pb.Magnet {
  const [x, y] = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2];
  const scale = scaleOf(magnet);
  const connector = (magnet.getConnector() ?? new pb.Connector()).clone();
  connector
    .setStart(endAt(connector.getStart(), (from[0] - x) / scale, (from[1] - y) / scale))
    .setEnd(endAt(connector.getEnd(), (to[0] - x) / scale, (to[1] - y) / scale));
  return magnet.clone().setPositionX(x).setPositionY(y).setRotation(0).setConnector(connector);
}

/**
 * Of a line that was drawn from one place to another, only those ends come along that differ: others may
 * have drawn the other end elsewhere, which moves the middle, too. Takes the line with all else changed.
 */
export function withEndsAlike(
  line: pb.Magnet,
  present: pb.Magnet,
  from: pb.Magnet,
  to: pb.Magnet,
): pb.Magnet {
  const [now, before, after] = [present, from, to].map((each) => {
    const connector = each.getConnector();
    return connector && endsOf(each, connector);
  });
  if (!now || !before || !after) return line;
  if (isNear(now[0], before[0]) && isNear(now[1], before[1])) return line;
  const end = (at: 0 | 1) => (isNear(before[at], after[at]) ? now[at] : after[at]);
  return lineBetween(line, end(0), end(1));
}

const endAt = (end: pb.Connector.End | undefined, x: number, y: number) =>
  (end?.clone() ?? new pb.Connector.End()).setOffset(new pb.Point().setX(x).setY(y));

/** The line of a connector, and those of its heads. */
export function connectorLines(
  magnet: pb.Magnet,
  connector: pb.Connector,
): readonly (readonly Point[])[] {
  const [start, end] = [connector.getStart(), connector.getEnd()];
  const [from, to] = endsOf(magnet, connector);
  const length = (12 + 2 * connector.getWidth()) * scaleOf(magnet);
  return [
    [from, to],
    ...(start?.getHasArrow() ? [head(to, from, length)] : []),
    ...(end?.getHasArrow() ? [head(from, to, length)] : []),
  ];
}

const endPoint = (magnet: pb.Magnet, end: pb.Connector.End | undefined) =>
  place(magnet, [end?.getOffset()?.getX() ?? 0, end?.getOffset()?.getY() ?? 0]);

function head(from: Point, to: Point, length: number): readonly Point[] {
  const angle = Math.atan2(to[1] - from[1], to[0] - from[0]);
  const side = (turn: number): Point => [
    to[0] - length * Math.cos(angle + turn),
    to[1] - length * Math.sin(angle + turn),
  ];
  return [side(0.5), to, side(-0.5)];
}
