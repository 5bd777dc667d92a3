/*
 * Draws growing strokes step by step, as the page does in its frames, and compares the result with
 * a drawing made in one go. Each round sets a longer stroke, has LiveCanvases pick the parts to
 * draw for the changed areas, and keeps the latest picture of each part. A part that is wrongly
 * left out therefore keeps old pixels and fails the comparison at the end.
 */
import { createCanvas, Path2D, type SKRSContext2D } from '@napi-rs/canvas';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { LiveCanvases } from './live-canvases';
import { LiveStrokes } from './live-strokes';
import type { View } from './view';

beforeEach(() => {
  // Contexts of this library take paths of its own class, so code that makes a Path2D must get
  // that one.
  vi.stubGlobal('Path2D', Path2D);
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockImplementation(function (
    this: HTMLCanvasElement,
  ) {
    // Nothing is painted on these: the test draws on canvases of its own.
    return { canvas: this, resetTransform() {}, clearRect() {} } as never;
  });
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const view: View = { scale: 2, left: 0, top: 0, width: 1600, height: 1200 };

/** A hand that goes on and on, now fast, now slowly, with corners. */
function scrawl(count: number, speed: number, seed: number): number[] {
  let [x, y, heading, state] = [100, 300, 0, seed];
  const dice = () => {
    // A seeded generator makes each run draw the same lines. The seed must not be 0, which would
    // stay 0 for ever.
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
  return Array.from({ length: count }, () => {
    heading += dice() < 0.1 ? 2.5 : dice() - 0.5;
    const way = speed * dice();
    // The view is 1600 / 2 = 800 wide and 600 high in page units, so the line stays 20 inside its
    // edges.
    x = Math.min(Math.max(x + way * Math.cos(heading), 20), 780);
    y = Math.min(Math.max(y + way * Math.sin(heading), 20), 580);
    return [x, y];
  }).flat();
}

test.each([
  ['a thin, fast one', 2, 60, false],
  ['a slow one', 3, 2, false],
  ['a broad one', 40, 12, false],
  ['one of a pen that tells its pressure', 12, 20, true],
])('a stroke looks as if all of it were drawn in each frame: %s', (_, width, speed, isPressed) => {
  for (let seed = 1; seed <= 3; seed += 1) {
    const live = new LiveStrokes();
    const canvases = new LiveCanvases(document.createElement('div'));
    const shown = new Map<string, SKRSContext2D>();
    const drawOn = (part: View) => {
      const context = createCanvas(part.width, part.height).getContext('2d');
      live.draw(context as unknown as CanvasRenderingContext2D, view, part, undefined);
      return context;
    };
    const parts = new Map<string, View>();
    const points = scrawl(120, speed, seed);
    // Counts run 1, 4, 7 up to 118, so each frame adds three points.
    for (let count = 1; count <= 120; count += 3) {
      const stroke = new pb.DrawPath.Stroke()
        .setColor('#FFC60A66')
        .setWidth(width)
        .setPointsXYList(points.slice(0, 2 * count))
        .setPressuresList(isPressed ? points.slice(0, count).map((at) => (at % 10) / 10) : []);
      live.set('stroke', stroke, '#FFFFFF');
      canvases.draw(view, live.areas, live.takeChanged(), (_context, part) => {
        const name = `${part.left} ${part.top}`;
        parts.set(name, part);
        shown.set(name, drawOn(part));
      });
    }
    for (const [name, part] of parts) {
      const [grown, whole] = [shown.get(name), drawOn(part)].map((each) => each?.canvas.data());
      const others = whole?.filter((value, at) => value !== grown?.[at]);
      // The edge of a line may be a shade lighter when the rest of it bends elsewhere.
      expect(others?.length, `seed ${seed}, ${name}`).toBeLessThan(100);
    }
  }
});
