/*
 * Checks in which colour a laser is painted: the two neutral ones follow the ground, others stay.
 * The third case also has small letters and an opacity, which must not matter.
 */
import { expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { Lasers } from './laser-traces';

test.each([
  ['#222222', '#FFFFFF', '#222222'],
  ['#F1F1F1', '#FFFFFF', '#222222'],
  ['#f1f1f1ff', '#FFF9B1', '#222222'],
  ['#222222', '#1B1B1F', '#F1F1F1'],
  ['#FC4747', '#1B1B1F', '#FC4747'],
  ['#8FAFFF', '#FFFFFF', '#8FAFFF'],
])('light of the colour %s on a page of %s is %s', (color, ground, seen) => {
  let draw = (_now: number) => {};
  // Keeps the frame instead of running it, so that the test paints exactly once by hand.
  vi.stubGlobal('requestAnimationFrame', (frame: typeof draw) => {
    draw = frame;
    return 1;
  });
  // The glow arrives under a key of its own.
  const shown = new Map<string, string>();
  const live = (key: string, stroke?: pb.DrawPath.Stroke) =>
    shown.set(key, stroke?.getColor() ?? '');
  const lasers = new Lasers({ ground, live } as ConstructorParameters<typeof Lasers>[0]);
  lasers.shine('light', new pb.DrawPath.Stroke().setColor(color).setPointsXYList([0, 0, 9, 9]));
  draw(performance.now());
  expect(shown.get('light')).toBe(seen);
  vi.unstubAllGlobals();
});
