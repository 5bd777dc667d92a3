import * as pb from '#protocol';

/** Objects and strokes share the stacks of their layers. */
export type Item = pb.Magnet | pb.DrawPath.Stroke;

/** What is to be seen on a page, from the lowest to the highest. */
export type Drawing = readonly Item[];

export interface Rect {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

export const NO_RECT: Rect = { left: 0, top: 0, right: 0, bottom: 0 };

export type Point = readonly [x: number, y: number];

/** Width and height of an object before it is scaled. */
export function sizeOf(magnet: pb.Magnet): Point {
  const sized =
    magnet.getImage() ??
    magnet.getPostIt() ??
    magnet.getShape() ??
    magnet.getSection() ??
    magnet.getText();
  return sized ? [sized.getWidth(), sized.getHeight()] : [0, 0];
}

/** Takes a point given from the object's centre to its place on the page. */
export function place(magnet: pb.Magnet, [x, y]: Point): Point {
  const angle = (magnet.getRotation() * Math.PI) / 180;
  const scale = magnet.getScale() || 1;
  const [cos, sin] = [Math.cos(angle) * scale, Math.sin(angle) * scale];
  return [magnet.getPositionX() + x * cos - y * sin, magnet.getPositionY() + x * sin + y * cos];
}

function cornersOf(magnet: pb.Magnet): readonly Point[] {
  const connector = magnet.getConnector();
  if (connector) return connectorEnds(magnet, connector);
  const [width, height] = sizeOf(magnet);
  const [x, y] = [width / 2, height / 2];
  const corners: readonly Point[] = [
    [-x, -y],
    [x, -y],
    [x, y],
    [-x, y],
  ];
  return corners.map((corner) => place(magnet, corner));
}

export const connectorEnds = (magnet: pb.Magnet, connector: pb.Connector): readonly Point[] =>
  [connector.getStart(), connector.getEnd()].map((end) =>
    place(magnet, [end?.getOffset()?.getX() ?? 0, end?.getOffset()?.getY() ?? 0]),
  );

export function pointsOf(stroke: pb.DrawPath.Stroke): readonly Point[] {
  const numbers = stroke.getPointsXYList();
  return Array.from({ length: Math.floor(numbers.length / 2) }, (_, index) => [
    numbers[2 * index] ?? 0,
    numbers[2 * index + 1] ?? 0,
  ]);
}

/** The smallest rectangle around everything on the page. */
export function boundsOf(drawing: Drawing): Rect {
  const points = drawing.flatMap((item) =>
    item instanceof pb.Magnet ? cornersOf(item) : pointsOf(item),
  );
  if (points.length === 0) return NO_RECT;
  const bounds = { left: Infinity, top: Infinity, right: -Infinity, bottom: -Infinity };
  for (const [x, y] of points) {
    bounds.left = Math.min(bounds.left, x);
    bounds.top = Math.min(bounds.top, y);
    bounds.right = Math.max(bounds.right, x);
    bounds.bottom = Math.max(bounds.bottom, y);
  }
  return bounds;
}
