import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LiveCanvases } from './live-canvases';
import type { View } from './view';

const view: View = { scale: 2, left: 300, top: 100, width: 2732, height: 2048 };

beforeEach(() => {
  vi.useFakeTimers();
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

/** A square on the page, by its place in pixels from the page's origin. */
const square = (x: number, y: number, side: number) => ({
  left: x / view.scale,
  top: y / view.scale,
  right: (x + side) / view.scale,
  bottom: (y + side) / view.scale,
});

test('there are canvases only where something is drawn in sight, and none when that is over', () => {
  const layer = document.createElement('div');
  const canvases = new LiveCanvases(layer);
  const drawnIn = (...areas: ReturnType<typeof square>[]) => {
    const parts: string[] = [];
    canvases.draw(view, areas, (_, { left, top }) => parts.push(`${left} ${top}`));
    return parts;
  };
  const shown = () =>
    [...layer.querySelectorAll('canvas')]
      .filter(({ hidden }) => !hidden)
      .map(({ style }) => style.transform);

  expect(drawnIn(square(600, 700, 100), square(650, 750, 10))).toEqual(['512 512']);
  expect(shown()).toEqual(['translate(212px, 412px)']);
  expect(drawnIn(square(1000, 700, 100), square(9000, 0, 10))).toEqual(['512 512', '1024 512']);
  expect(drawnIn(square(0, 0, 310))).toEqual(['0 0']);
  expect(shown()).toEqual(['translate(-300px, -100px)']);

  expect(drawnIn(square(9000, 0, 10))).toEqual([]);
  expect([shown(), layer.childElementCount]).toEqual([[], 2]);
  vi.advanceTimersByTime(9000);
  drawnIn(square(600, 700, 100));
  vi.advanceTimersByTime(60_000);
  expect(layer.childElementCount).toBe(2);
  drawnIn();
  vi.advanceTimersByTime(60_000);
  expect(layer.childElementCount).toBe(0);
});
