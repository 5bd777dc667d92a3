/*
 * Drives LiveCanvases on a detached layer and looks at two things: which parts the draw callback
 * gets, and where the canvases stand. Parts are named by pixels from the page's origin, in steps
 * of 256, while the transforms are relative to the view, which begins at 300, 100. Fake timers let
 * the rest of 10 seconds pass at once.
 */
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
    // The areas also count as changed, so canvases that already show their part are drawn again
    // too.
    canvases.draw(view, areas, areas, (_, { left, top }) => parts.push(`${left} ${top}`));
    return parts;
  };
  const shown = () =>
    [...layer.querySelectorAll('canvas')]
      .filter(({ hidden }) => !hidden)
      .map(({ style }) => style.transform);

  expect(drawnIn(square(600, 600, 100), square(650, 650, 10))).toEqual(['512 512']);
  // 512 - 300 and 512 - 100.
  expect(shown()).toEqual(['translate(212px, 412px)']);
  // The first square runs from 1000 to 1100 across the border at 1024 and needs two canvases; the
  // second is out of sight.
  expect(drawnIn(square(1000, 600, 100), square(9000, 0, 10))).toEqual(['768 512', '1024 512']);
  // Of this square only 300 to 310 across and 100 to 250 down are in sight, which leaves a single
  // part.
  expect(drawnIn(square(60, 0, 250))).toEqual(['256 0']);
  expect(shown()).toEqual(['translate(-44px, -100px)']);

  expect(drawnIn(square(9000, 0, 10))).toEqual([]);
  expect([shown(), layer.childElementCount]).toEqual([[], 2]);
  // Less than the rest of 10 seconds, so drawing again cancels the release. Both canvases then
  // stay, though one is hidden, as long as something is shown.
  vi.advanceTimersByTime(9000);
  drawnIn(square(600, 600, 100));
  vi.advanceTimersByTime(60_000);
  expect(layer.childElementCount).toBe(2);
  drawnIn();
  vi.advanceTimersByTime(60_000);
  expect(layer.childElementCount).toBe(0);
});

test('what has not changed is not drawn again, and moves with the page', () => {
  const layer = document.createElement('div');
  const canvases = new LiveCanvases(layer);
  const areas = [square(600, 600, 20), square(900, 600, 20)];
  const drawnWith = (changed: typeof areas, left = view.left) => {
    const parts: number[] = [];
    canvases.draw({ ...view, left }, areas, changed, (_, part) => parts.push(part.left));
    return parts;
  };
  expect(drawnWith(areas)).toEqual([512, 768]);
  // Grown by 24 pixels, the change spans 876 to 944 and does not reach the part that ends at 768.
  expect(drawnWith([square(900, 600, 20)])).toEqual([768]);
  // Parts are known by scale and place on the page, so moving the view by 10 pixels changes just
  // the transform: 512 - 310 = 202.
  expect(drawnWith([], 310)).toEqual([]);
  expect(layer.querySelector('canvas')?.style.transform).toBe('translate(202px, 412px)');
});
