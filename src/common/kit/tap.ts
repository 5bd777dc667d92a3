import { useState } from 'react';
import type { View, ViewProps } from 'react-native';
import { oneAtATime } from '#core';

/** For so many milliseconds a tap may still be meant for what was there before. */
export const SETTLING = 400;
/** How far from each other two taps of one finger land at most. */
export const SLOP = 24;

interface TapEvent {
  nativeEvent?: {
    pageX?: number;
    pageY?: number;
    detail?: number;
    /** By the clock of the system, which browsers spell otherwise. */
    timestamp?: number;
    timeStamp?: number;
  };
}

interface Touch {
  x: number;
  y: number;
  at: number;
}

/** A finger has no size, other than what it could have hit. */
interface Place {
  x: number;
  y: number;
  width?: number;
  height?: number;
}

interface Tap extends Place {
  at: number;
  /** What the taps at this place are for. */
  target: unknown;
}

let lastTap: Tap | undefined;
let changedAt = Number.NEGATIVE_INFINITY;
/** The last one that has pressed nothing yet. */
let lastTouch: Touch | undefined;

const listeners = new Set<() => void>();

function setLastTap(tap: Tap | undefined): void {
  lastTap = tap;
  for (const listener of listeners) listener();
}

/** For what lies over places that are no buttons. Each tap and each change of the screen is a new one. */
export const tappedPlace = {
  get: (): Place | undefined => lastTap,
  subscribe(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
  /** It was tapped once more. */
  renew(): void {
    if (lastTap) setLastTap({ ...lastTap, at: Date.now() });
  },
};

/** Told by whoever covers or uncovers something that was drawn already, such as a page below. */
export function noteScreenChange(): void {
  changedAt = Date.now();
  if (lastTap) setLastTap({ ...lastTap });
}

/**
 * For what is about to close by itself, and not by a tap: one that comes a moment too late was meant for it.
 */
export function closeUnasked(view: View | Required<Place> | null, close: () => void): void {
  const closeAt = (x: number, y: number, width: number, height: number) => {
    const inner = (size: number) => Math.max(0, size - 2 * SLOP);
    const place = { x: x + SLOP, y: y + SLOP, width: inner(width), height: inner(height) };
    setLastTap({ ...place, at: Date.now(), target: view });
    close();
  };
  if (!view) close();
  else if ('measureInWindow' in view) view.measureInWindow(closeAt);
  else closeAt(view.x, view.y, view.width, view.height);
}

/** Longer than any script is busy. */
const MOST_BUSY = 5000;
let clockOffset = Number.POSITIVE_INFINITY;

/** When a tap was made: while something large is being drawn, it is told of late. */
function timeOf({ timestamp, timeStamp = timestamp }: NonNullable<TapEvent['nativeEvent']>) {
  const now = Date.now();
  if (timeStamp === undefined) return now;
  const delay = now - timeStamp - clockOffset;
  if (!(delay >= 0 && delay < MOST_BUSY)) clockOffset = now - timeStamp;
  return timeStamp + clockOffset;
}

function isNear({ x: left, y: top, width = 0, height = 0 }: Place, x: number, y: number): boolean {
  const [right, bottom] = [left + width, top + height];
  return Math.hypot(Math.max(left - x, 0, x - right), Math.max(top - y, 0, y - bottom)) < SLOP;
}

/** For the view around everything: who has touched something else meanwhile taps no second time. */
export const watchingTaps: ViewProps = {
  onStartShouldSetResponderCapture({ nativeEvent }) {
    const { pageX: x, pageY: y } = nativeEvent;
    lastTouch = { x, y, at: timeOf(nativeEvent) };
    if (lastTap && !isNear(lastTap, x, y)) setLastTap(undefined);
    return false;
  },
};

/**
 * Whether a tap was meant for something that stood at its place a moment ago. Quick taps at one
 * place all belong to what the first of them has hit.
 */
function isStray(target: unknown, shownAt: number, { x, y, at }: Touch): boolean {
  const before = lastTap;
  const isStray =
    before !== undefined &&
    before.target !== target &&
    isNear(before, x, y) &&
    at - Math.max(before.at, changedAt, shownAt) < SETTLING;
  lastTouch = undefined;
  setLastTap({ x, y, at, target: isStray ? before.target : target });
  return isStray;
}

/** Keys press without a place. */
function touchOf({ nativeEvent = {} }: TapEvent): Touch | undefined {
  const { pageX: x, pageY: y, detail } = nativeEvent;
  if (x === undefined || y === undefined || detail === 0) return undefined;
  return { x, y, at: timeOf(nativeEvent) };
}

/**
 * The same for a tap on the canvas that has opened something: the next one there still means that, and not
 * what lies at its place by then.
 */
export function noteCanvasTap(): void {
  if (lastTouch) setLastTap({ ...lastTouch, target: 'canvas' });
  lastTouch = undefined;
}

interface ListEvent {
  readonly key: string;
  readonly itemId?: string;
  readonly sectionId?: string;
  readonly touchFrame?: { x: number; y: number; width: number; height: number };
}

/**
 * The same for native lists. They tell what was tapped but not where, which the finger has told
 * before. What they tell of dragging has no frame.
 */
export function isStrayInList({ touchFrame, key, itemId, sectionId }: ListEvent): boolean {
  if (!touchFrame || !lastTouch) return false;
  const { x, y } = lastTouch;
  const [right, down] = [x - touchFrame.x, y - touchFrame.y];
  const isTouched =
    right >= 0 && right <= touchFrame.width && down >= 0 && down <= touchFrame.height;
  const target = [key, sectionId, itemId].join();
  return isTouched && isStray(target, Number.NEGATIVE_INFINITY, lastTouch);
}

/**
 * What all presses pass. A second tap does nothing when something else has come to its place, nor
 * does one while the work of the first goes on: `onPress` gives back the promise of such work.
 */
export function useTap<Event extends TapEvent>(
  onPress: ((event: Event) => unknown) | null | undefined,
): ((event: Event) => void) | undefined {
  const [target] = useState(() => ({ shownAt: Date.now(), start: oneAtATime() }));
  if (!onPress) return undefined;
  return (event) => {
    const touch = touchOf(event);
    if (!touch || !isStray(target, target.shownAt, touch)) target.start(() => onPress(event));
  };
}
