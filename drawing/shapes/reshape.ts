import * as pb from '#protocol';
import type { Content } from '../page/item';
import type { Point, Rect } from './geometry';

/** A change of place, size and angle, as a `DOMMatrix` has it. */
export type Matrix = Readonly<Record<'a' | 'b' | 'c' | 'd' | 'e' | 'f', number>>;

/** Moves, turns and enlarges, all of which keep the form of things. */
export interface Reshape {
  /** Turning and enlarging leave this point of the page where it is. */
  readonly about: Point;
  readonly by: Point;
  /** In degrees clockwise. */
  readonly turn: number;
  readonly scale: number;
}

export const STILL: Reshape = { about: [0, 0], by: [0, 0], turn: 0, scale: 1 };

export function matrixOf({ about: [x, y], by, turn, scale }: Reshape): Matrix {
  const radians = (turn * Math.PI) / 180;
  const [a, b] = [Math.cos(radians) * scale, Math.sin(radians) * scale];
  return { a, b, c: -b, d: a, e: x + by[0] - a * x + b * y, f: y + by[1] - b * x - a * y };
}

export const moved = ({ a, b, c, d, e, f }: Matrix, [x, y]: Point): Point => [
  a * x + c * y + e,
  b * x + d * y + f,
];

/** Without turning it. An empty one stands for none, and stays. */
export function reshapedRect(rect: Rect, reshape: Reshape): Rect {
  const { left, top, right, bottom } = rect;
  if (left === right && top === bottom) return rect;
  const matrix = matrixOf(reshape);
  const [first, last] = [moved(matrix, [left, top]), moved(matrix, [right, bottom])];
  return { left: first[0], top: first[1], right: last[0], bottom: last[1] };
}

export function reshaped(content: Content, reshape: Reshape): Content {
  const matrix = matrixOf(reshape);
  const { scale, turn } = reshape;
  if (!(content instanceof pb.Magnet)) {
    const changed = content.clone().setWidth(content.getWidth() * scale);
    // Without a pair for each point: there can be millions.
    const { a, b, c, d, e, f } = matrix;
    const points = changed.getPointsXYList();
    for (let at = 0; at < points.length; at += 2) {
      const [x, y] = [points[at] ?? 0, points[at + 1] ?? 0];
      points[at] = a * x + c * y + e;
      points[at + 1] = b * x + d * y + f;
    }
    return changed;
  }
  const [x, y] = moved(matrix, [content.getPositionX(), content.getPositionY()]);
  return content
    .clone()
    .setPositionX(x)
    .setPositionY(y)
    .setRotation((((content.getRotation() + turn) % 360) + 360) % 360)
    .setScale((content.getScale() || 1) * scale);
}
