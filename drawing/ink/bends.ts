/** A place that the ink runs through, and half its width there. */
export interface Spot {
  readonly x: number;
  readonly y: number;
  readonly radius: number;
}

/** Takes a Bézier curve from the last spot to the next, with the two points that draw it to them. */
type TakeBend = (
  ...bend: [pullX: number, pullY: number, pushX: number, pushY: number, to: Spot, from: Spot]
) => void;

/** `Math.hypot` takes ten times as long. */
export const lengthOf = (x: number, y: number): number => Math.sqrt(x * x + y * y);

/** So much further apart points may be where the line hardly turns. */
const LONGEST = 3;
/** The cosine of such a turn. */
const STRAIGHT = 0.995;

/**
 * The line that a hand has drawn through points given as x and y in turn. Points closer than `least`
 * to each other are left out, as they would only make it tremble, and others that it would pass
 * anyway. It ends just where the hand did.
 */
export function spotsOf(
  points: ArrayLike<number>,
  least: number,
  radiusAt: (index: number) => number = () => 0,
): Spot[] {
  const spots: Spot[] = [];
  const last = points.length / 2 - 1;
  let [formerX, formerY] = [Number.NaN, Number.NaN];
  for (let at = 0; at <= last; at += 1) {
    const x = points[2 * at] ?? 0;
    const y = points[2 * at + 1] ?? 0;
    const way = lengthOf(x - formerX, y - formerY);
    if (at < last && way < LONGEST * least) {
      if (way < least) continue;
      const aheadX = (points[2 * at + 2] ?? 0) - x;
      const aheadY = (points[2 * at + 3] ?? 0) - y;
      const along = (x - formerX) * aheadX + (y - formerY) * aheadY;
      if (along >= STRAIGHT * way * lengthOf(aheadX, aheadY)) continue;
    }
    if (way < least && (spots.length > 1 || way === 0)) spots.pop();
    spots.push({ x, y, radius: radiusAt(at) });
    formerX = x;
    formerY = y;
  }
  return spots;
}

/** The cosine of the sharpest turn in a bend: even a very swift hand leaves five points of a circle. */
const SHARPEST = 0.25;

/**
 * Curves that meet without a corner, unless the hand has made one. Where it went round, they are parts
 * of circles.
 */
export function bendThrough(spots: readonly Spot[], take: TakeBend): void {
  let start: Heading | undefined;
  let way = wayBetween(spots[0], spots[1]);
  for (let at = 1; way; at += 1) {
    const [from, to] = [spots[at - 1], spots[at]] as [Spot, Spot];
    const after = wayBetween(to, spots[at + 1]);
    const end = after && cosBetween(way, after) > SHARPEST ? headingBetween(way, after) : undefined;
    // At its ends and corners the line goes on bending as it does beside them.
    const first = start ?? (end ? mirrored(end, way) : way);
    const last = end ?? (start ? mirrored(start, way) : way);
    const [pull, push] = [reachOf(first, way), reachOf(last, way)];
    take(
      from.x + first.x * pull,
      from.y + first.y * pull,
      to.x - last.x * push,
      to.y - last.y * push,
      to,
      from,
    );
    start = end;
    way = after;
  }
}

/** A direction: both together have the length 1. */
interface Heading {
  readonly x: number;
  readonly y: number;
}

interface Way extends Heading {
  readonly length: number;
}

function wayBetween(from: Spot | undefined, to: Spot | undefined): Way | undefined {
  if (!from || !to) return undefined;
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
