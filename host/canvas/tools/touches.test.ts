/*
 * Sends made-up pointer events to a bare `EventTarget` and reads the outcome from the calls that a
 * fake tool writes into `seen` and from the camera of a real viewport. `Touches` installs the
 * navigation on the same element, so one event goes first to the tools and then to the page.
 */
import { expect, test, vi } from 'vitest';
import { Viewport } from '../viewport/viewport';
import { Touches } from './touches';

/** An element on which a tool takes every touch, or none. */
function open({ takes = true } = {}) {
  const element = Object.assign(new EventTarget(), {
    getBoundingClientRect: () => ({ left: 0, top: 0 }),
    setPointerCapture() {},
  });
  const viewport = new Viewport(() => {});
  const seen: string[] = [];
  const tool = {
    begin: () => takes,
    move: () => seen.push('move'),
    end: () => seen.push('end'),
    cancel: () => seen.push('cancel'),
    tap: () => seen.push('tap'),
  };
  const moved = vi.fn();
  new Touches(element as unknown as HTMLElement, viewport, {
    choose: () => tool,
    working() {},
    touched() {},
    moved,
  });
  const point =
    (name: string) =>
    (pointerId: number, clientX: number, pointerType = 'touch') =>
      element.dispatchEvent(
        Object.assign(new Event(`pointer${name}`), {
          ...{ pointerId, pointerType, clientX, clientY: 0, button: 0 },
        }),
      );
  return { viewport, seen, moved, down: point('down'), move: point('move'), up: point('up') };
}

test('the first of two fingers has drawn nothing, unless it has been at work for a while', () => {
  vi.useFakeTimers();
  const { viewport, seen, down, move, up } = open();
  down(1, 100);
  move(1, 120);
  // Finger 1 has been down for 0 ms of fake time, not more than 400, so the second may join it and
  // the tool is cancelled.
  down(2, 300);
  move(2, 400);
  expect(seen).toEqual(['move', 'cancel']);
  expect(viewport.camera.x).not.toBe(0);
  up(1, 120);
  up(2, 400);

  const before = viewport.camera;
  down(3, 100);
  move(3, 200);
  // After 1000 ms and a way of 100 points the tool counts as at work: `mayPinch` refuses finger 4,
  // and the camera stays.
  vi.advanceTimersByTime(1000);
  down(4, 300);
  move(4, 400);
  up(3, 200);
  expect(seen.slice(2)).toEqual(['move', 'end']);
  expect(viewport.camera).toEqual(before);
  vi.useRealTimers();
});

test('the user looks around by a drag where nothing stands, not by a tap of a restless finger', () => {
  const { moved, down, move, up } = open({ takes: false });
  down(1, 100);
  // 3 points are within the slack of 8, so the page pans but `moved` is held back.
  move(1, 103);
  up(1, 103);
  expect(moved).not.toHaveBeenCalled();
  down(2, 100);
  move(2, 160);
  expect(moved).toHaveBeenCalled();
});

test('a pen takes the place of the hand that was laid down before', () => {
  const { seen, down, move, up } = open();
  down(1, 500);
  down(9, 100, 'pen');
  // The hand belongs to pointer 9 now, so what pointer 1 still sends reaches no tool.
  move(1, 510);
  move(9, 120, 'pen');
  up(1, 510);
  up(9, 120, 'pen');
  expect(seen).toEqual(['cancel', 'move', 'end']);
});

test('what no tool takes moves the page, or is a tap if it goes nowhere', () => {
  const { viewport, seen, down, move, up } = open({ takes: false });
  down(1, 100);
  move(1, 103);
  up(1, 103);
  expect(seen).toEqual(['tap']);
  down(1, 100);
  move(1, 150);
  up(1, 150);
  expect(seen).toEqual(['tap']);
  // The restless tap has panned the page too: 3 points, then 50 by the drag.
  expect(viewport.camera.x).toBe(-53);
});
