/*
 * Checks the curves that are laid through the points of a drawn line. `spotsOf` thins out the
 * points and `bendThrough` reports one curve for each step between the spots left, which `bends`
 * collects. The tests then look at the shape: round lines stay round, corners stay sharp and
 * nothing strays far from the points.
 */
import { expect, test } from 'vitest';
import { bendThrough, spotsOf } from './bends';

/** The four points of each curve. */
function bends(...points: number[]) {
  const line: (readonly [x: number, y: number])[][] = [];
  // The callback gets the end of the curve before its start, so they are put back in order here.
  bendThrough(spotsOf(points, 1), (pullX, pullY, pushX, pushY, to, from) =>
    line.push([
      [from.x, from.y],
      [pullX, pullY],
      [pushX, pushY],
      [to.x, to.y],
    ]),
  );
  return line;
}

/** How far the middle of a curve is from the origin. */
function radiusOf(bend: readonly (readonly [x: number, y: number])[]) {
  // Halfway along a cubic curve its ends weigh 1/8 each and its two control points 3/8 each.
  const middle = (axis: 0 | 1) =>
    bend.reduce((sum, point, at) => sum + (point[axis] * (at % 3 === 0 ? 1 : 3)) / 8, 0);
  return Math.hypot(middle(0), middle(1));
}

test('what a swift hand draws round is round between the few points of it, up to its ends', () => {
  const points = Array.from({ length: 7 }, (_, index) => {
    const angle = (index * Math.PI) / 3.5;
    return [20 * Math.cos(angle), 20 * Math.sin(angle)];
  });
  for (const bend of bends(...points.flat())) {
    expect(radiusOf(bend)).toBeCloseTo(20, 1);
  }
});

test.each([
  ['a corner', [0, 0, 40, 0, 0, 10]],
  ['a way there and back', [0, 0, 40, 0, 0, 0]],
  ['points that are close together', [0, 0, 0.2, 0, 0.4, 0, 40, 0, 40.3, 0]],
  ['a tap that has moved a little', [0, 0, 0.2, 0]],
])('%s stays within its points, and ends at the last one', (_, points) => {
  const line = bends(...points);
  expect(line.at(-1)?.at(-1)).toEqual(points.slice(-2));
  for (const [x, y] of line.flat()) {
    expect(x).toBeGreaterThan(-5);
    expect(x).toBeLessThan(45);
    expect(Math.abs(y)).toBeLessThan(15);
  }
});

test.each([
  ['a tick', [0, 40, 30, 80, 90, 0]],
  ['a zigzag', [0, 0, 20, 60, 40, 0, 60, 60]],
  ['a box', [0, 0, 50, 0, 50, 50, 0, 50, 0, 0]],
])('%s that is quickly drawn keeps its corners, and its sides are straight', (_, points) => {
  for (const [from = [0, 0], pull = [0, 0], push = [0, 0], to = [0, 0]] of bends(...points)) {
    for (const [x, y] of [pull, push]) {
      // This cross product is zero when the control point lies on the straight line between the
      // ends.
      const besides = (x - from[0]) * (to[1] - from[1]) - (y - from[1]) * (to[0] - from[0]);
      expect(besides).toBeCloseTo(0);
    }
  }
});

test('a tap is a single spot', () => {
  expect(spotsOf([3, 4, 3, 4, 3, 4], 1)).toMatchObject([{ x: 3, y: 4 }]);
  expect(bends(3, 4)).toEqual([]);
});

test('where a line hardly turns, few points of it are enough', () => {
  // The points are 1 apart on a radius of 200, so fewer than a third of them may remain.
  const arc = Array.from({ length: 400 }, (_, at) => [
    200 * Math.cos(at / 200),
    200 * Math.sin(at / 200),
  ]);
  const spots = spotsOf(arc.flat(), 1);
  expect(spots.length).toBeLessThan(120);
  for (const bend of bends(...arc.flat())) expect(radiusOf(bend)).toBeCloseTo(200, 1);
});
