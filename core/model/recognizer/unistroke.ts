import { Point } from '../geometry/point';

const POINT_COUNT = 64;
export const SQUARE_SIZE = 250;
/** A side this much shorter than the other is a straight line with rounding errors. */
const FLATNESS = 1e-9;

/** A stroke made comparable: evenly spaced points, turned, scaled and centred alike. */
export interface Unistroke {
  Name: string;
  Points: readonly Point[];
  /** The coordinates in turn as a vector of length 1, for Protractor. */
  Vector: readonly number[];
}

const distance = (a: Point, b: Point): number => Math.hypot(b.x - a.x, b.y - a.y);

const pathLength = (points: readonly Point[]): number =>
  points.reduce((sum, point, i) => sum + distance(points[i - 1] ?? point, point), 0);

/** The mean distance between the points at the same positions. */
export const pathDistance = (a: readonly Point[], b: readonly Point[]): number =>
  a.reduce((sum, point, i) => sum + distance(point, b[i] ?? point), 0) / a.length;

/** As many points, spaced equally along the path. */
export function resample(points: readonly Point[], count: number): Point[] {
  const [first, last] = [points.at(0), points.at(-1)];
  if (!first || !last) return [];
  const spacing = pathLength(points) / (count - 1);
  const result = [first];
  let previous = first;
  let covered = 0;
  for (const point of points) {
    let step = distance(previous, point);
    while (step > 0 && covered + step >= spacing) {
      const part = (spacing - covered) / step;
      previous = new Point(
        previous.x + part * (point.x - previous.x),
        previous.y + part * (point.y - previous.y),
      );
      result.push(previous);
      covered = 0;
      step = distance(previous, point);
    }
    covered += step;
    previous = point;
  }
  // Rounding can leave the end of the path just out of reach.
  if (result.length === count - 1) result.push(last);
  return result;
}

function centroid(points: readonly Point[]): Point {
  const sum = new Point(0, 0);
  for (const { x, y } of points) sum.offset(x, y);
  return new Point(sum.x / points.length, sum.y / points.length);
}

export function rotateBy(points: readonly Point[], radians: number): Point[] {
  const { x: cx, y: cy } = centroid(points);
  const [cos, sin] = [Math.cos(radians), Math.sin(radians)];
  return points.map(
    ({ x, y }) =>
      new Point((x - cx) * cos - (y - cy) * sin + cx, (x - cx) * sin + (y - cy) * cos + cy),
  );
}

/** The angle under which the first point sees the centroid. */
function indicativeAngle(points: readonly Point[]): number {
  const { x, y } = centroid(points);
  const first = points[0] ?? new Point(x, y);
  return Math.atan2(y - first.y, x - first.x);
}

/** Fills the square, each side on its own; a straight line cannot, and is no number after. */
function scaleToSquare(points: readonly Point[]): Point[] {
  const xs = points.map(({ x }) => x);
  const ys = points.map(({ y }) => y);
  const width = Math.max(...xs) - Math.min(...xs);
  const height = Math.max(...ys) - Math.min(...ys);
  const flat = Math.min(width, height) <= FLATNESS * Math.max(width, height);
  const size = flat ? Number.NaN : SQUARE_SIZE;
  return points.map(({ x, y }) => new Point((x * size) / width, (y * size) / height));
}

function moveToOrigin(points: readonly Point[]): Point[] {
  const { x: cx, y: cy } = centroid(points);
  return points.map(({ x, y }) => new Point(x - cx, y - cy));
}

function vectorize(points: readonly Point[]): number[] {
  const coordinates = points.flatMap(({ x, y }) => [x, y]);
  const length = Math.hypot(...coordinates);
  return coordinates.map((value) => value / length);
}

export function createUnistroke(name: string, points: readonly Point[]): Unistroke {
  const even = resample(points, POINT_COUNT);
  const upright = rotateBy(even, -indicativeAngle(even));
  const Points = moveToOrigin(scaleToSquare(upright));
  return { Name: name, Points, Vector: vectorize(Points) };
}
