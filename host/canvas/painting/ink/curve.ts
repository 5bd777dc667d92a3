import { getStroke } from 'perfect-freehand';

/**
 * A smooth line along points given as x and y in turn. The points only draw it towards them: it runs
 * through the middles between them, so that it has no corners. Points closer than `least` to each
 * other are left out, as they would only make it tremble.
 */
export function curve(points: ArrayLike<number>, least: number): Path2D {
  const path = new Path2D();
  const last = points.length - 2;
  let [x, y] = [points[0] ?? 0, points[1] ?? 0];
  path.moveTo(x, y);
  let isBegun = false;
  for (let index = 2; index < last; index += 2) {
    const [nextX = 0, nextY = 0] = [points[index], points[index + 1]];
    if (Math.abs(nextX - x) < least && Math.abs(nextY - y) < least) continue;
    const middle = [(x + nextX) / 2, (y + nextY) / 2] as const;
    if (isBegun) path.quadraticCurveTo(x, y, ...middle);
    else path.lineTo(...middle);
    isBegun = true;
    [x, y] = [nextX, nextY];
  }
  const [endX = x, endY = y] = [points[last], points[last + 1]];
  if (isBegun) path.quadraticCurveTo(x, y, endX, endY);
  // A line without any length would not be drawn, but a dot is meant.
  else path.lineTo(endX === x && endY === y ? endX + 0.01 : endX, endY);
  return path;
}

/** The outline of a line that is as wide as the pen was pressed. */
export function pressedCurve(
  points: ArrayLike<number>,
  pressures: ArrayLike<number>,
  width: number,
): Path2D {
  const outline = getStroke(
    Array.from(pressures, (pressure, index) => [
      points[2 * index] ?? 0,
      points[2 * index + 1] ?? 0,
      pressure,
    ]),
    // With this thinning, a line at full pressure is twice as wide as the size.
    { size: width / 2, thinning: 1, streamline: 0.3, simulatePressure: false, easing: Math.sqrt },
  );
  const path = new Path2D();
  for (const [index, [x, y]] of outline.entries()) {
    const [nextX, nextY] = outline[(index + 1) % outline.length] ?? [x, y];
    const middle = [(x + nextX) / 2, (y + nextY) / 2] as const;
    if (index === 0) path.moveTo(...middle);
    else path.quadraticCurveTo(x, y, ...middle);
  }
  path.closePath();
  return path;
}
