import { pathDistance, rotateBy, type Unistroke } from './unistroke';

const ANGLE_RANGE = Math.PI / 4;
const ANGLE_PRECISION = Math.PI / 90;
const PHI = 0.5 * (Math.sqrt(5) - 1);

/** Protractor: the angle between the two vectors, at the rotation that makes it smallest. */
export function cosineDistance({ Vector: a }: Unistroke, { Vector: b }: Unistroke): number {
  let dot = 0;
  let cross = 0;
  for (let i = 0; i < b.length; i += 2) {
    const [ax = 0, ay = 0, bx = 0, by = 0] = [a[i], a[i + 1], b[i], b[i + 1]];
    dot += ax * bx + ay * by;
    cross += ax * by - ay * bx;
  }
  const angle = Math.atan(cross / dot);
  const cosine = dot * Math.cos(angle) + cross * Math.sin(angle);
  // Rounding lifts the cosine of equal strokes above 1, where there is no angle.
  return Math.acos(Math.min(1, Math.max(-1, cosine)));
}

/** The path distance at the best rotation, by golden-section search. */
export function distanceAtBestAngle(candidate: Unistroke, template: Unistroke): number {
  const distanceAt = (angle: number) =>
    pathDistance(rotateBy(candidate.Points, angle), template.Points);
  let [from, to] = [-ANGLE_RANGE, ANGLE_RANGE];
  let lower = PHI * from + (1 - PHI) * to;
  let upper = (1 - PHI) * from + PHI * to;
  let [atLower, atUpper] = [distanceAt(lower), distanceAt(upper)];
  while (Math.abs(to - from) > ANGLE_PRECISION) {
    if (atLower < atUpper) {
      to = upper;
      [upper, atUpper] = [lower, atLower];
      lower = PHI * from + (1 - PHI) * to;
      atLower = distanceAt(lower);
    } else {
      from = lower;
      [lower, atLower] = [upper, atUpper];
      upper = (1 - PHI) * from + PHI * to;
      atUpper = distanceAt(upper);
    }
  }
  return Math.min(atLower, atUpper);
}
