import type { Point } from '#drawing';

/**
 * The place of one point of a line without the trembling of the hand, or of a mouse that only knows
 * whole pixels: the middle of what lies around it on the line. Both ends of the line stay in place,
 * and the closer to them, the less of it counts.
 */
export function steadied(line: readonly Point[], index: number, reach: number): Point {
  const point = line[index] ?? [0, 0];
  const radius = Math.min(wayTo(line, index, -1, reach), wayTo(line, index, 1, reach));
  let [x, y, weight] = [point[0], point[1], 1];
  for (const step of [-1, 1]) {
    let way = 0;
    for (let at = index + step; ; at += step) {
      const neighbour = line[at];
      // Along the line, or corners would draw in what lies on their other side.
      way += neighbour ? distance(line[at - step] ?? point, neighbour) : 0;
      const share = neighbour ? 1 - way / radius : 0;
      if (!neighbour || !(share > 0)) break;
      x += neighbour[0] * share;
      y += neighbour[1] * share;
      weight += share;
    }
  }
  return [x / weight, y / weight];
}

/** How far the line goes on from a point to one of its ends, if that is closer than `reach`. */
function wayTo(line: readonly Point[], index: number, step: number, reach: number): number {
  let way = 0;
  for (let at = index + step; way < reach; at += step) {
    const [former, next] = [line[at - step], line[at]];
    if (!former || !next) return way;
    way += distance(former, next);
  }
  return reach;
}

export const distance = (a: Point, b: Point) => Math.hypot(a[0] - b[0], a[1] - b[1]);
