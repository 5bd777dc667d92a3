import { LONGEST_WAY, MOST_POINTS } from '../limits';

/** With fewer points there is not much to paint, wherever they lie. */
const FEW = 500;

/** How many of a stroke's points a page shows, given as x and y in turn. */
export function shownPoints(points: readonly number[]): number {
  const count = Math.min(points.length >>> 1, MOST_POINTS);
  let way = 0;
  for (let at = 2; count > FEW && at < 2 * count; at += 2) {
    way += Math.abs((points[at] ?? 0) - (points[at - 2] ?? 0));
    way += Math.abs((points[at + 1] ?? 0) - (points[at - 1] ?? 0));
    if (way > LONGEST_WAY) return Math.max(at >>> 1, FEW);
  }
  return count;
}
