/*
 * Measures work by counting Bézier curves instead of time, which would vary from run to run. Stubs
 * stand in for the canvases and paths, and one LongInk is kept through all frames, as its paper
 * carries the ink from one to the next.
 */
import { expect, test, vi } from 'vitest';
import { marksOf } from '#drawing';
import * as pb from '#protocol';
import { LongInk } from './long-ink';

test('a stroke takes no longer to paint, however long it is already', () => {
  let curves = 0;
  const count = () => {
    curves += 1;
  };
  const canvas = () =>
    new Proxy(
      { canvas: {}, bezierCurveTo: count },
      { get: (from, name) => Reflect.get(from, name) ?? (() => {}) },
    );
  // Strokes may go straight to a context or through a path, so both count into the same number.
  vi.stubGlobal(
    'Path2D',
    class {
      moveTo() {}
      lineTo() {}
      bezierCurveTo = count;
    },
  );
  vi.stubGlobal(
    'OffscreenCanvas',
    class {
      getContext = canvas;
    },
  );
  const ink = new LongInk();
  const context = canvas() as unknown as CanvasRenderingContext2D;
  const points: number[] = [];
  const view = { scale: 1, left: 0, top: 0, width: 100, height: 100 };
  const paintedWith = (length: number) => {
    for (let at = 0; at < length; at += 1) points.push(points.length * 2, at % 7);
    // The points are copied because the array goes on growing, while each frame gets a new stroke.
    const content = new pb.DrawPath.Stroke().setColor('#222222').setPointsXYList([...points]);
    curves = 0;
    ink.draw(context, marksOf({ key: '', heard: 0, content }), view);
    return curves;
  };
  // The first call has to paint the whole stroke and gives the measure for the later ones.
  const whole = paintedWith(3000);
  for (let frame = 0; frame < 100; frame += 1) expect(paintedWith(10)).toBeLessThan(whole / 2);
  vi.unstubAllGlobals();
});
