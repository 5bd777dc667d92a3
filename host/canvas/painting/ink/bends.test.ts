/*
 * Checks curves by where they run instead of by exact control points, with points closer than 1
 * left out before the curves are made.
 */
import { expect, test } from 'vitest';
import { type Bend, bendsThrough, spotsOf } from './bends';

const bends = (...points: number[]) => bendsThrough(spotsOf(points, 1));

/**
 * Half way along, a cubic Bézier curve weighs its four points 1, 3, 3 and 1, in eighths.
 */
const middleOf = ({ from, pull, push, to }: Bend) => [
  (from.x + 3 * pull[0] + 3 * push[0] + to.x) / 8,
  (from.y + 3 * pull[1] + 3 * push[1] + to.y) / 8,
];

test('what a swift hand draws round is round between the few points of it, up to its ends', () => {
  const points = Array.from({ length: 7 }, (_, index) => {
    // Seven steps of 2π / 7, about 51 degrees, so the ring stays open. A circle leaves each chord
    // by about 26 degrees, less than the 45 at which reachOf begins to shorten a curve.
    const angle = (index * Math.PI) / 3.5;
    return [20 * Math.cos(angle), 20 * Math.sin(angle)];
  });
  for (const bend of bends(...points.flat())) {
    const [x = 0, y = 0] = middleOf(bend);
    expect(Math.hypot(x, y)).toBeCloseTo(20, 1);
  }
});

test.each([
  ['a corner', [0, 0, 40, 0, 0, 10]],
  ['a way there and back', [0, 0, 40, 0, 0, 0]],
  ['points that are close together', [0, 0, 0.2, 0, 0.4, 0, 40, 0, 40.3, 0]],
  ['a tap that has moved a little', [0, 0, 0.2, 0]],
])('%s stays within its points, and ends at the last one', (_, points) => {
  const line = bends(...points);
  // In the third case 40.3 is only 0.3 beyond 40, so spotsOf drops the spot at 40 in favour of the
  // last point.
  expect(line.at(-1)?.to).toMatchObject({ x: points.at(-2), y: points.at(-1) });
  for (const { pull, push } of line) {
    for (const [x, y] of [pull, push]) {
      expect(x).toBeGreaterThan(-5);
      expect(x).toBeLessThan(45);
      expect(Math.abs(y)).toBeLessThan(15);
    }
  }
});

test('a tap is a single spot', () => {
  expect(spotsOf([3, 4, 3, 4, 3, 4], 1)).toMatchObject([{ x: 3, y: 4 }]);
  expect(bendsThrough(spotsOf([3, 4], 1))).toEqual([]);
});
