import { expect, test } from 'vitest';
import { addPressedCurve } from './pressed-curve';

test.each([
  ['a tick', [0, 40, 30, 80, 90, 0]],
  ['a narrow one', [0, 0, 60, 0, 0, 5]],
  ['a right angle', [0, 0, 60, 0, 60, 60]],
])('pressed ink is as wide as ever in the corner of %s', (_, points) => {
  const ends: (readonly number[])[] = [];
  const path = {
    moveTo() {},
    lineTo() {},
    closePath() {},
    arc: (...[x, y, radius]: readonly number[]) => void ends.push([x ?? 0, y ?? 0, radius ?? 0]),
  };
  const pen = { width: 10, pressures: [1, 1, 1] };
  addPressedCurve(path as unknown as CanvasPath, points, pen, 1, 1);
  // Full pressure gives 10 / 2 * 1 = 5, and evening out equal neighbours keeps it.
  expect(ends).toContainEqual([...points.slice(2, 4), 5]);
});
