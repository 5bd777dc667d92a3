import { bendThrough, lengthOf, type Spot, spotsOf } from './bends';

/** In pixels: nobody sees that a curve consists of straight pieces which are no further away from it. */
const TOLERANCE = 0.1;
/** As a part of the width: who only touches the page leaves a trace, too. */
const FINEST = 0.15;

interface Pen {
  readonly width: number;
  /** 0 to 1 for each point. */
  readonly pressures: ArrayLike<number>;
}

/** Adds the outline of a line that is as wide as the pen was pressed, for so many pixels to each unit. */
export function addPressedCurve(
  path: CanvasPath,
  points: ArrayLike<number>,
  { width, pressures }: Pen,
  least: number,
  scale: number,
): void {
  const radiusAt = (index: number) =>
    (width / 2) * Math.max(Math.sqrt(pressures[index] ?? 0), FINEST);
  const spots = evened(spotsOf(points, least, radiusAt));
  const [first] = spots;
  if (first && spots.length === 1) path.arc(first.x, first.y, first.radius, 0, 2 * Math.PI);
  const tolerance = TOLERANCE / scale;
  for (const stretch of stretchesOf(straightened(spots, tolerance), tolerance)) {
    addStretch(path, stretch);
  }
}

/** Pens tell the pressure in leaps. */
const evened = (spots: readonly Spot[]): Spot[] =>
  spots.map(({ x, y, radius }, index) => {
    const [before, after] = [spots[index - 1]?.radius, spots[index + 1]?.radius];
    return { x, y, radius: ((before ?? radius) + 2 * radius + (after ?? radius)) / 4 };
  });

/** The ends of the straight pieces that make the curves between the spots. */
function straightened(spots: readonly Spot[], tolerance: number): Spot[] {
  const line = spots.slice(0, 1);
  bendThrough(spots, (pullX, pullY, pushX, pushY, to, from) => {
    const bow = Math.max(
      lengthOf(from.x - 2 * pullX + pushX, from.y - 2 * pullY + pushY),
      lengthOf(pullX - 2 * pushX + to.x, pullY - 2 * pushY + to.y),
    );
    const count = Math.ceil(Math.sqrt((0.75 * bow) / tolerance));
    for (let index = 1; index < count; index += 1) {
      const part = index / count;
      const rest = 1 - part;
      const [a, b, c, d] = [rest ** 3, 3 * rest ** 2 * part, 3 * rest * part ** 2, part ** 3];
      line.push({
        x: a * from.x + b * pullX + c * pushX + d * to.x,
        y: a * from.y + b * pullY + c * pushY + d * to.y,
        radius: from.radius * rest + to.radius * part,
      });
    }
    line.push(to);
  });
  return line;
}

/** A spot of a line with the direction in which that passes it: both together have the length 1. */
interface Passed extends Spot {
  readonly dx: number;
  readonly dy: number;
}

/** Each by its name: spreading the spot takes several times as long. */
const passed = ({ x, y, radius }: Spot, dx: number, dy: number): Passed => ({
  x,
  y,
  radius,
  dx,
  dy,
});

/**
 * Parts of a line that bend less than their width allows. Where it turns more sharply, the next one
 * begins: each has round ends, which cover the corner.
 */
function stretchesOf(line: readonly Spot[], tolerance: number): Passed[][] {
  const stretches: Passed[][] = [];
  let stretch: Passed[] = [];
  let last: Passed | undefined;
  for (let index = 1; index < line.length; index += 1) {
    const [from, to] = [line[index - 1], line[index]] as [Spot, Spot];
    const way = lengthOf(to.x - from.x, to.y - from.y);
    if (way === 0) continue;
    const [dx, dy] = [(to.x - from.x) / way, (to.y - from.y) / way];
    const turn = last ? lengthOf(dx - last.dx, dy - last.dy) : Number.POSITIVE_INFINITY;
    // The pieces of a curve never turn so far that the ink would be seen to be thinner there.
    const isCorner = turn * turn * from.radius > 8 * tolerance;
    if (isCorner || turn * from.radius > way / 2) {
      stretch = [passed(from, dx, dy)];
      stretches.push(stretch);
    }
    last = passed(to, dx, dy);
    stretch.push(last);
  }
  return stretches;
}

/** Along one side, round the end, back along the other one, and round the start. */
function addStretch(path: CanvasPath, stretch: readonly Passed[]) {
  const [start, end] = [stretch[0], stretch.at(-1)];
  if (!start || !end) return;
  path.moveTo(start.x - start.dy * start.radius, start.y + start.dx * start.radius);
  for (const { x, y, dx, dy, radius } of stretch) path.lineTo(x - dy * radius, y + dx * radius);
  addEnd(path, end, 1);
  for (let index = stretch.length - 1; index >= 0; index -= 1) {
    const { x, y, dx, dy, radius } = stretch[index] as Passed;
    path.lineTo(x + dy * radius, y - dx * radius);
  }
  addEnd(path, start, -1);
  path.closePath();
}

function addEnd(path: CanvasPath, { x, y, dx, dy, radius }: Passed, side: 1 | -1) {
  const from = Math.atan2(side * dx, -side * dy);
  path.arc(x, y, radius, from, from - Math.PI, true);
}
