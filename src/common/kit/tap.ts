import { useState } from 'react';
import type { ViewProps } from 'react-native';
import { oneAtATime } from '#core';

/** For so many milliseconds a tap may still be meant for what was there before. */
export const SETTLING = 400;
/** How far from each other two taps of one finger land at most. */
const SLOP = 24;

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

interface Tap {
  x: number;
  y: number;
  at: number;
  /** What the taps at this place are for. */
  target: object;
}

let lastTap: Tap | undefined;
let changedAt = Number.NEGATIVE_INFINITY;

/** Told by whoever covers or uncovers something that was drawn already, such as a page below. */
export function noteScreenChange(): void {
  changedAt = Date.now();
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

const isNear = (tap: Tap, x: number, y: number) => Math.hypot(x - tap.x, y - tap.y) < SLOP;

/** For the view around everything: who has touched something else meanwhile taps no second time. */
export const watchingTaps: ViewProps = {
  onStartShouldSetResponderCapture({ nativeEvent: { pageX, pageY } }) {
    if (lastTap && !isNear(lastTap, pageX, pageY)) lastTap = undefined;
    return false;
  },
};

/**
 * Whether a tap was meant for something that stood at its place a moment ago. Quick taps at one
 * place all belong to what the first of them has hit. Keys press without a place.
 */
function isStray(target: { shownAt: number }, { nativeEvent = {} }: TapEvent): boolean {
  const { pageX: x, pageY: y, detail } = nativeEvent;
  if (x === undefined || y === undefined || detail === 0) return false;
  const before = lastTap;
  const at = timeOf(nativeEvent);
  const isStray =
    before !== undefined &&
    before.target !== target &&
    isNear(before, x, y) &&
    at - Math.max(before.at, changedAt, target.shownAt) < SETTLING;
  lastTap = { x, y, at, target: isStray ? before.target : target };
  return isStray;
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
    if (!isStray(target, event)) target.start(() => onPress(event));
  };
}
