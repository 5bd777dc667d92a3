import { bendThrough, spotsOf } from './bends';

/** Adds a smooth line through points given as x and y in turn. */
export function addCurve(path: CanvasPath, points: ArrayLike<number>, least: number): void {
  const spots = spotsOf(points, least);
  const { x, y } = spots[0] ?? { x: 0, y: 0 };
  path.moveTo(x, y);
  // A line without any length would not be drawn, but a dot is meant.
  if (spots.length === 1) path.lineTo(x + 0.01, y);
  bendThrough(spots, (pullX, pullY, pushX, pushY, to) =>
    path.bezierCurveTo(pullX, pullY, pushX, pushY, to.x, to.y),
  );
}
