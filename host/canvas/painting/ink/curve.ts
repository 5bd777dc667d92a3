import { bendsThrough, spotsOf } from './bends';

/** A smooth line through points given as x and y in turn. */
export function curve(points: ArrayLike<number>, least: number): Path2D {
  const path = new Path2D();
  const spots = spotsOf(points, least);
  const { x, y } = spots[0] ?? { x: 0, y: 0 };
  path.moveTo(x, y);
  // A line without any length would not be drawn, but a dot is meant.
  if (spots.length === 1) path.lineTo(x + 0.01, y);
  for (const { pull, push, to } of bendsThrough(spots)) {
    path.bezierCurveTo(pull[0], pull[1], push[0], push[1], to.x, to.y);
  }
  return path;
}
