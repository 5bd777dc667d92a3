import type { Mark } from '../shapes/marks';
import { addCurve } from './curve';
import { addPressedCurve } from './pressed-curve';

/**
 * Adds what a hand has drawn, as it is seen with so many pixels for each unit: an outline to be filled
 * where the pen told its pressure, or else a line to be drawn as wide as the stroke is.
 */
export function addStroke(
  path: CanvasPath,
  mark: Extract<Mark, { kind: 'stroke' }>,
  scale: number,
): void {
  const least = Math.max(1.5 / scale, mark.width / 5);
  if (mark.pressures.length > 0) addPressedCurve(path, mark.points, mark, least, scale);
  else addCurve(path, mark.points, least);
}
