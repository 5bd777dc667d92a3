/*
 * Checks the steadying of lines with a reach of 8: steps of whole pixels are smoothed, while both
 * ends and the corners keep their place.
 */
import { expect, test } from 'vitest';
import type { Point } from '#drawing';
import { steadied } from './steady';

const steady = (line: readonly Point[]) => line.map((_, index) => steadied(line, index, 8));

test('a slow mouse draws a straight line, from where it began to where it ended', () => {
  const stairs = Array.from({ length: 60 }, (_, x): Point => [x, Math.round(x / 3)]);
  const line = steady(stairs);
  expect([line[0], line.at(-1)]).toEqual([stairs[0], stairs.at(-1)]);
  // Near the ends fewer neighbours count, so eight points on either side are left out.
  const errors = line.slice(8, -8).map(([x, y]) => Math.abs(y - x / 3));
  expect(Math.max(...errors)).toBeLessThan(0.15);
});

test('a swift hand keeps its corners', () => {
  const corner: readonly Point[] = [
    [0, 0],
    [40, 0],
    [40, 40],
  ];
  // The neighbours are 40 away, beyond the reach, so each point stays alone.
  expect(steady(corner)).toEqual(corner);
});

test('a slow hand that turns back draws two lines, which only meet at the corner', () => {
  const there = Array.from({ length: 30 }, (_, x): Point => [x, 0]);
  const back = Array.from({ length: 30 }, (_, x): Point => [29 - x, x / 5]);
  const line = steady([...there, ...back]);
  // At x = 20 the way back passes only 1.8 beside the line, but far more than 8 along it, so it
  // must not count.
  expect(Math.max(...line.slice(0, 25).map(([, y]) => y))).toBeLessThan(0.05);
});
