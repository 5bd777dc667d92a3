import { Point } from '../geometry/point';
import { createUnistroke, resample, SQUARE_SIZE, type Unistroke } from './unistroke';

const path = (...pairs: [number, number][]): Point[] => pairs.map(([x, y]) => new Point(x, y));

/** A loop that starts and ends a little inside its top, as a hand draws it. */
function circle(): Point[] {
  const start = path([127, 141], [124, 140], [120, 139], [118, 139], [116, 139], [111, 140]);
  const [centerX, centerY, radiusX, radiusY] = [132, 176.5, 50, 47.5];
  const rest = 44 - start.length - 1;
  const [from, to] = [-0.65 * Math.PI, -2.47 * Math.PI];
  const around = Array.from({ length: rest }, (_, i) => {
    const angle = from + ((to - from) * i) / (rest - 1);
    return new Point(
      Math.round(centerX + radiusX * Math.cos(angle)),
      Math.round(centerY + radiusY * Math.sin(angle)),
    );
  });
  return [...start, ...around, new Point(126, 139)];
}

/** A long shaft, then the head: to one barb, back over the tip, to the other. */
function arrow(): Point[] {
  const shaft = resample(path([68, 222], [182, 158]), 32);
  const head = path(
    [184.44, 157.45714285714286],
    [188, 155],
    [175, 155.5],
    [188, 155],
    [182.5, 165],
  );
  return [
    ...shaft.map(({ x, y }) => new Point(Math.round(x), Math.round(y))),
    ...resample(head, 35),
  ];
}

/** Every order of the items, in lexicographic order of their positions. */
function permutations<Item>(items: readonly Item[]): Item[][] {
  if (items.length === 0) return [[]];
  return items.flatMap((item, i) =>
    permutations(items.filter((_, j) => j !== i)).map((others) => [item, ...others]),
  );
}

/** The corners' shape, with its sides drawn in every order and each in either direction. */
function polygon(corners: readonly Point[], pointsPerSide: number): Point[][] {
  const sides = corners.map((corner, i) => {
    const next = corners[(i + 1) % corners.length] ?? corner;
    return resample([corner, next], pointsPerSide);
  });
  const directions = Array.from({ length: 2 ** sides.length }, (_, mask) =>
    sides.map((side, i) => (mask & (1 << i) ? side : [...side].reverse())),
  );
  return directions.flatMap((directed) => permutations(directed).map((order) => order.flat()));
}

export function createTemplates(): Unistroke[] {
  const s = SQUARE_SIZE;
  const loop = circle();
  const triangles = polygon(path([0, s], [s / 2, 0], [s, s]), 21);
  const rectangles = polygon(path([0, 0], [0, s], [s, s], [s, 0]), 16);
  return [
    createUnistroke('circle', loop),
    createUnistroke('circle-r', [...loop].reverse()),
    createUnistroke('arrow', arrow()),
    ...triangles.map((points) => createUnistroke('triangle', points)),
    ...rectangles.map((points) => createUnistroke('rectangle', points)),
  ];
}
