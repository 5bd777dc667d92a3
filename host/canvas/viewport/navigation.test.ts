/*
 * Tests `navigate` without any tools: events go to a bare `EventTarget`, and the camera of a real
 * viewport shows what came of them. The rules leave out `mayPinch`, so a second finger may join at
 * any time, and a spy on `onPinch` tells when two fingers have taken hold.
 */
import { expect, test, vi } from 'vitest';
import { FARTHEST } from '#drawing';
import { navigate } from './navigation';
import { Viewport } from './viewport';

/** An element with a view, on which only mouse and trackpad pan alone. */
function open() {
  const onPinch = vi.fn();
  const element = Object.assign(new EventTarget(), {
    getBoundingClientRect: () => ({ left: 0, top: 0 }),
    setPointerCapture() {},
  });
  const viewport = new Viewport(() => {});
  navigate(element as unknown as HTMLElement, viewport, {
    pans: ({ pointerType }) => pointerType === 'mouse',
    onPinch,
  });
  const send = (name: string, values: object) =>
    element.dispatchEvent(Object.assign(new Event(name, { cancelable: true }), values));
  const point =
    (name: string) =>
    (pointerId: number, clientX: number, pointerType = 'touch') =>
      send(`pointer${name}`, { pointerId, pointerType, clientX, clientY: 0 });
  return {
    viewport,
    onPinch,
    down: point('down'),
    move: point('move'),
    up: point('up'),
    turnWheel: (values: object) =>
      send('wheel', { clientX: 0, clientY: 0, deltaX: 0, deltaMode: 0, ...values }),
  };
}

test('one finger draws, the second takes hold of the page, and the last one keeps it', () => {
  const { viewport, onPinch, down, move, up } = open();
  down(1, 100);
  move(1, 150);
  // A lone finger that does not pan is only remembered with its latest place, here 150.
  expect(viewport.camera.x).toBe(0);
  down(2, 250);
  expect(onPinch).toHaveBeenCalledOnce();
  move(2, 350);
  // The centre of the fingers went from 200 to 250. The first spread beyond the slack becomes the
  // measure, so the zoom is still 1.
  expect(viewport.camera.x).toBe(-50);
  up(1, 150);
  // When finger 1 left, the page was gripped anew at 350, so these 10 points add to the -50
  // without a leap.
  move(2, 360);
  expect(viewport.camera).toEqual({ x: -60, y: 0, zoom: 1 });
});

test('the page can be taken hold of wherever somebody sends the camera', () => {
  const { viewport, turnWheel } = open();
  viewport.resize(1000, 800);
  const far = { left: 1e300, top: -1e300, right: 2e300, bottom: 1e300 };
  const nowhere = { x: Number.NaN, y: Number.POSITIVE_INFINITY, zoom: 1 };
  for (const send of [
    () => viewport.show(far),
    () => viewport.centre([1e300, -1e300], 1),
    () => viewport.jump(nowhere),
  ]) {
    send();
    expect(Object.values(viewport.seen).every((edge) => Math.abs(edge) <= FARTHEST)).toBe(true);
    const { x, zoom } = viewport.camera;
    turnWheel({ deltaX: -100, deltaY: 0 });
    // At a size like 1e300 a step of 100 would be lost in rounding and the page would stand still,
    // hence the bound on what is seen.
    expect(viewport.camera.x).toBeCloseTo(x - 100 / zoom);
  }
});

test('the ball of a writing hand does not move the page', () => {
  const { viewport, onPinch, down, move, up } = open();
  down(1, 500);
  down(9, 100, 'pen');
  down(2, 520);
  move(2, 700);
  expect(onPinch).not.toHaveBeenCalled();
  expect(viewport.camera.x).toBe(0);
  up(9, 100, 'pen');
  // Fingers 1 and 2 were never lifted, but the pen emptied the list and kept 2 out, so 3 counts as
  // the first finger and 4 as the second.
  down(3, 0);
  down(4, 100);
  expect(onPinch).toHaveBeenCalledOnce();
});

test('the wheel pans, and zooms with the key by which browsers tell a pinch', () => {
  const { viewport, turnWheel } = open();
  turnWheel({ deltaY: 120 });
  expect(viewport.camera).toEqual({ x: 0, y: 120, zoom: 1 });
  turnWheel({ deltaY: -5, ctrlKey: true });
  expect(viewport.camera.zoom).toBeCloseTo(1.05, 2);
  turnWheel({ deltaY: -500, ctrlKey: true });
  // The step is cut to 20, a factor of about 1.22, which makes some 1.28 in all; uncut, it would
  // run into the greatest zoom.
  expect(viewport.camera.zoom).toBeLessThan(1.4);
});
