/** A place that the ink runs through, and half its width there. */
export interface Spot {
  readonly x: number;
  readonly y: number;
  readonly radius: number;
}

/** A part of the line: a Bézier curve, with the points that draw it towards them. */
export interface Bend {
  readonly from: Spot;
  readonly pull: Vector;
  readonly push: Vector;
  readonly to: Spot;
}

type Vector = readonly [x: number, y: number];

/** `Math.hypot` takes ten times as long. */
export const lengthOf = (x: number, y: number): number => Math.sqrt(x * x + y * y);

/**
 * The line that a hand has drawn through points given as x and y in turn. Points closer than `least`
 * to each other are left out, as they would only make it tremble; it ends just where the hand did.
 */
export function spotsOf(
  points: ArrayLike<number>,
  least: number,
  radiusAt: (index: number) => number = () => 0,
): Spot[] {
  const spots: Spot[] = [];
  const last = points.length / 2 - 1;
  for (let at = 0; at <= last; at += 1) {
    const [x, y] = [points[2 * at] ?? 0, points[2 * at + 1] ?? 0];
    const former = spots.at(-1);
    const way = former ? lengthOf(x - former.x, y - former.y) : least;
    if (way < least && at < last) continue;
    if (way < least && (spots.length > 1 || way === 0)) spots.pop();
    spots.push({ x, y, radius: radiusAt(at) });
  }
  return spots;
}

/** Curves that meet without a corner. Where the hand went round, they are parts of circles. */
export function bendsThrough(spots: readonly Spot[]): Bend[] {
  const ways = spots.slice(1).map((to, index) => wayBetween(spots[index] ?? to, to));
  return ways.map((way, index) => {
    const [from, to] = [spots[index], spots[index + 1]] as [Spot, Spot];
    const [before, after] = [ways[index - 1], ways[index + 1]];
    const start = before && headingBetween(before, way);
    const end = after && headingBetween(way, after);
    // At its ends the line goes on bending as it does beside them.
    const first = start ?? (end ? mirrored(end, way) : way);
    const last = end ?? (start ? mirrored(start, way) : way);
    const [pull, push] = [reachOf(first, way), reachOf(last, way)];
    return {
      from,
      pull: [from.x + first.x * pull, from.y + first.y * pull],
      push: [to.x - last.x * push, to.y - last.y * push],
      to,
    };
  });
}

/** A direction: both together have the length 1. */
interface Heading {
  readonly x: number;
  readonly y: number;
}

interface Way extends Heading {
  readonly length: number;
}

function wayBetween(from: Spot, to: Spot): Way {
  const [x, y] = [to.x - from.x, to.y - from.y];
  const length = lengthOf(x, y);
  return { x: x / length, y: y / length, length };
}

/** How the circle passes a spot that also goes through its two neighbours. */
function headingBetween(before: Way, after: Way): Heading {
  const x = before.x * after.length + after.x * before.length;
  const y = before.y * after.length + after.y * before.length;
  const length = lengthOf(x, y);
  return length > 0 ? { x: x / length, y: y / length } : after;
}

const cosBetween = (a: Heading, b: Heading) => a.x * b.x + a.y * b.y;

function mirrored(heading: Heading, at: Heading): Heading {
  const along = 2 * cosBetween(heading, at);
  return { x: along * at.x - heading.x, y: along * at.y - heading.y };
}

/** The cosine of the most by which a part of a circle turns from its chord: an eighth of a turn. */
const ROUNDEST = Math.SQRT1_2;

/**
 * How far a curve keeps to its heading before it turns to the next spot. What turns more sharply than
 * a circle is a corner that the hand has made.
 */
function reachOf(heading: Heading, way: Way): number {
  const cos = cosBetween(heading, way);
  const round = (2 / 3) * (way.length / (1 + Math.max(cos, ROUNDEST)));
  return round * Math.min(Math.max(cos / ROUNDEST, 0), 1);
}
