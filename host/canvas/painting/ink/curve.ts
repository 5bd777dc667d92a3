import { bendThrough, spotsOf } from './bends';

/** A smooth line through points given as x and y in turn. */
export function curve(points: ArrayLike<number>, least: number): Path2D {
  const path = new Path2D();
  const spots = spotsOf(points, least);
  const { x, y } = spots[0] ?? { x: 0, y: 0 };
  path.moveTo(x, y);
  // A line without any length would not be drawn, but a dot is meant.
  if (spots.length === 1) path.lineTo(x + 0.01, y);
  bendThrough(spots, (pullX, pullY, pushX, pushY, to) =>
    path.bezierCurveTo(pullX, pullY, pushX, pushY, to.x, to.y),
  );
  return path;
}
