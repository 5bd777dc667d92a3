import type { Point } from '#drawing';

/**
 * The place of one point of a line without the trembling of the hand, or of a mouse that only knows
 * whole pixels: the middle of what lies around it on the line. Both ends of the line stay in place,
 * and the closer to them, the less of it counts.
 */
export function steadied(line: readonly Point[], index: number, reach: number): Point {
  const point = line[index] ?? [0, 0];
  const radius = Math.min(roomOn(line, index, -1, reach), roomOn(line, index, 1, reach));
  let [x, y, weight] = [point[0], point[1], 1];
  for (const step of [-1, 1]) {
    for (let at = index + step; ; at += step) {
      const neighbour = line[at];
      const share = neighbour ? 1 - distance(point, neighbour) / radius : 0;
      // Where the line comes by again, it is another part of it.
      if (!neighbour || !(share > 0)) break;
      x += neighbour[0] * share;
      y += neighbour[1] * share;
      weight += share;
    }
  }
  return [x / weight, y / weight];
}

/** How far the line goes on from a point to one of its ends, if that is closer than `reach`. */
function roomOn(line: readonly Point[], index: number, step: number, reach: number): number {
  const point = line[index] ?? [0, 0];
  let room = 0;
  for (let at = index + step; room < reach; at += step) {
    const neighbour = line[at];
    if (!neighbour) return room;
    room = Math.max(room, distance(point, neighbour));
  }
  return reach;
}

export const distance = (a: Point, b: Point) => Math.hypot(a[0] - b[0], a[1] - b[1]);
