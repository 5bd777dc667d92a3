/*
 * Follows one LiveCanvas through several draws, with a mocked context and fake timers. Squares are
 * given in pixels of the view and turned into page units, and the part handed to the draw callback
 * is turned back, so the numbers can be compared with the steps of 512.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LiveCanvas } from './live-canvas';
import type { View } from './view';

const view: View = { scale: 2, left: 300, top: 100, width: 2732, height: 2048 };

beforeEach(() => {
  vi.useFakeTimers();
  // LiveCanvas takes its element from the context, so the mock must give back the very canvas it
  // was called on. That needs a function with its own `this`, not an arrow.
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockImplementation(function (
    this: HTMLCanvasElement,
  ) {
    return { canvas: this, resetTransform() {}, clearRect() {} } as never;
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** Draws a square of this side in pixels of the view, and gives back where the canvas lies there. */
function drawAt(canvas: LiveCanvas, [x, y]: readonly [number, number], side: number) {
  const left = (x + view.left) / view.scale;
  const top = (y + view.top) / view.scale;
  const area = { left, top, right: left + side / view.scale, bottom: top + side / view.scale };
  const parts: View[] = [];
  canvas.draw(view, area, (_, part) => parts.push(part));
  return parts.map((part) => [part.left - view.left, part.top - view.top, part.width, part.height]);
}

test('the canvas follows what is drawn and grows with it, up to the whole view', () => {
  const canvas = new LiveCanvas();
  expect(drawAt(canvas, [600, 700], 100)).toEqual([[512, 512, 512, 512]]);
  expect(drawAt(canvas, [20, 20], 100)).toEqual([[0, 0, 512, 512]]);
  // From 500 to 600 the square crosses 512, so the width doubles from the start at 0.
  expect(drawAt(canvas, [500, 100], 100)).toEqual([[0, 0, 1024, 512]]);
  // The width of 1024 is kept though 512 would do, and may reach past the view's edge at 2732. The
  // height doubles, as 1100 lies beyond 512 + 512.
  expect(drawAt(canvas, [2700, 1000], 100)).toEqual([[2560, 512, 1024, 1024]]);
  expect(drawAt(canvas, [-500, -500], 9000)).toEqual([[0, 0, 2732, 2048]]);
});

test('without a stroke in sight it is hidden, and soon holds no memory', () => {
  const canvas = new LiveCanvas();
  drawAt(canvas, [600, 700], 100);
  expect(drawAt(canvas, [5000, 700], 100)).toEqual([]);
  // Hiding leaves the size as it is; it goes to 0 after the rest of 10 seconds.
  expect([canvas.element.hidden, canvas.element.width]).toEqual([true, 512]);
  vi.advanceTimersByTime(60_000);
  expect(canvas.element.width).toBe(0);
  // Closing also forgot the frame, so the same square makes the canvas take its place and size
  // again.
  expect(drawAt(canvas, [600, 700], 100)).toEqual([[512, 512, 512, 512]]);
  vi.advanceTimersByTime(60_000);
  expect([canvas.element.hidden, canvas.element.width]).toEqual([false, 512]);
});
