import type * as pb from '#protocol';
import { layOut } from '../text/text';

export interface Rect {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

export const NO_RECT: Rect = { left: 0, top: 0, right: 0, bottom: 0 };

export type Point = readonly [x: number, y: number];

/** Whether they differ by no more than what reckoning makes of a place. */
export const isNear = (a: Point, b: Point): boolean => Math.hypot(a[0] - b[0], a[1] - b[1]) < 0.01;

/** From the x and y of each in turn. */
export const pointsIn = (numbers: ArrayLike<number>): readonly Point[] =>
  Array.from({ length: numbers.length >>> 1 }, (_, index) => [
    numbers[2 * index] ?? 0,
    numbers[2 * index + 1] ?? 0,
  ]);

/** Width and height of an object before it is scaled. */
export function sizeOf(magnet: pb.Magnet): Point {
  const sized = magnet.getImage() ?? magnet.getPostIt() ?? magnet.getShape() ?? magnet.getSection();
  if (sized) return [sized.getWidth(), sized.getHeight()];
  const text = magnet.getText();
  if (!text) return [0, 0];
  const layout = layOut(text, text.getWidth());
  return [layout.width, text.getHeight() || layout.height];
}

export const scaleOf = (magnet: pb.Magnet): number => magnet.getScale() || 1;

/** Takes a point given from the object's centre to its place on the page. */
export function place(magnet: pb.Magnet, [x, y]: Point): Point {
  const angle = (magnet.getRotation() * Math.PI) / 180;
  const scale = scaleOf(magnet);
  const [cos, sin] = [Math.cos(angle) * scale, Math.sin(angle) * scale];
  return [magnet.getPositionX() + x * cos - y * sin, magnet.getPositionY() + x * sin + y * cos];
}

/** Takes a place on the page to the point that lies there as seen from the object's centre. */
export function seenFrom(magnet: pb.Magnet, [x, y]: Point): Point {
  const angle = (magnet.getRotation() * Math.PI) / 180;
  const scale = scaleOf(magnet);
  const [right, down] = [x - magnet.getPositionX(), y - magnet.getPositionY()];
  const [cos, sin] = [Math.cos(angle) / scale, Math.sin(angle) / scale];
  return [right * cos + down * sin, down * cos - right * sin];
}

/** The corners of an object's frame, in turn. */
export function cornersOf(magnet: pb.Magnet): readonly Point[] {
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
