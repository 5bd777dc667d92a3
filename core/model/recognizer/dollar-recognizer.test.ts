/*
 * Draws sample strokes and checks the name and score the recognizer gives them, once with
 * Protractor and once with the search for the best angle. Each run shares one recognizer among its
 * tests, so a gesture added by one test remains a template for those after it.
 */
import { describe, expect, it } from 'vitest';
import { Point } from '../geometry/point';
import { DollarRecognizer } from './dollar-recognizer';

const stroke = (...pairs: [number, number][]) => pairs.map(([x, y]) => new Point(x, y));

/** A loop as a hand draws it, neither round nor closed. */
const loop = (direction: 1 | -1) =>
  Array.from({ length: 30 }, (_, i) => {
    // Starts at the top and stops a thirtieth of a turn short, 12 degrees, while the vertical
    // radius grows from 80 to about 89.7.
    const angle = -Math.PI / 2 + direction * (i / 30) * 2 * Math.PI;
    return new Point(400 + 90 * Math.cos(angle), 300 + (80 + i / 3) * Math.sin(angle));
  });

describe.each([true, false])('with Protractor %s', (useProtractor) => {
  const recognizer = new DollarRecognizer();

  it.each<[string, Point[], number]>([
    ['triangle', stroke([0, 250], [125, 0], [250, 250], [0, 250]), 0.95],
    ['rectangle', stroke([40, 30], [41, 230], [240, 232], [238, 30], [41, 29]), 0.9],
    ['arrow', stroke([10, 90], [92, 41], [80, 40], [92, 41], [86, 52]), 0.6],
    ['circle', loop(-1), 0.75],
    ['circle-r', loop(1), 0.75],
  ])('knows a %s', (name, points, score) => {
    const drawn = points.length;
    const result = recognizer.Recognize(points, useProtractor);
    expect(result.Name).toBe(name);
    expect(result.Score).toBeGreaterThan(score);
    // Recognizing must not add or remove points in the caller's array.
    expect(points).toHaveLength(drawn);
  });

  it('takes a gesture drawn again exactly as a perfect match', () => {
    const zigzag = stroke([0, 0], [70, 31], [13, 57], [90, 101], [20, 140]);
    expect(recognizer.AddGesture('zigzag', zigzag)).toBe(1);
    const { Name, Score } = recognizer.Recognize(zigzag, useProtractor);
    expect(Name).toBe('zigzag');
    expect(Score).toBeCloseTo(1, 1);
  });

  it.each<[string, Point[]]>([
    ['nothing', []],
    ['a dot', stroke([5, 5], [5, 5])],
    ['a line to the right', stroke([0, 7], [31, 7], [90, 7])],
    ['a line to the left', stroke([90, 7], [31, 7], [0, 7])],
    ['a line down', stroke([7, 0], [7, 31], [7, 90])],
    ['a slanted line', stroke([0, 0], [30, 10], [90, 30])],
  ])('matches %s with no shape', (_, points) => {
    // This result needs every distance to fail the comparison with infinity, as NaN does too.
    // `Time` varies and is left out.
    expect(recognizer.Recognize(points, useProtractor)).toMatchObject({
      Name: 'No match.',
      Score: 0,
    });
  });
});

it('counts the templates of a name', () => {
  // One built-in template has this name. Only names are counted, so the loop's direction is of no
  // account.
  expect(new DollarRecognizer().AddGesture('circle', loop(1))).toBe(2);
});
