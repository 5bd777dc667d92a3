import type { LayoutRectangle } from 'react-native';

export type DropdownPosition =
  | 'top'
  | 'top-left'
  | 'top-right'
  | 'bottom'
  | 'bottom-left'
  | 'bottom-right'
  | 'left'
  | 'left-top'
  | 'left-bottom'
  | 'right'
  | 'right-top'
  | 'right-bottom';

export interface Offset {
  readonly x: number;
  readonly y: number;
}

type Size = Pick<LayoutRectangle, 'width' | 'height'>;

/** Where the trigger lies on one axis, and how long the panel is on it. */
interface Axis {
  readonly start: number;
  readonly length: number;
  readonly panel: number;
  readonly offset: number;
}

type Candidate = (axis: Axis) => number;

const startsAligned: Candidate = ({ start, offset }) => start + offset;
const endsAligned: Candidate = ({ start, length, panel, offset }) =>
  start + length - panel - offset;
const centred: Candidate = ({ start, length, panel, offset }) =>
  start - (panel - length) / 2 + offset;
const before: Candidate = ({ start, panel, offset }) => start - panel - offset;
const after: Candidate = ({ start, length, offset }) => start + length + offset;

const middleFirst = [centred, endsAligned, startsAligned];
const extendingBack = [endsAligned, startsAligned];
const extendingOn = [startsAligned, endsAligned];

/** What is tried on each axis, in this order. */
const candidates: Record<DropdownPosition, { x: Candidate[]; y: Candidate[] }> = {
  top: { x: middleFirst, y: [before, after] },
  'top-left': { x: extendingBack, y: [before, after] },
  'top-right': { x: extendingOn, y: [before, after] },
  bottom: { x: middleFirst, y: [after, before] },
  'bottom-left': { x: extendingBack, y: [after, before] },
  'bottom-right': { x: extendingOn, y: [after, before] },
  right: { x: [after, before], y: middleFirst },
  'right-top': { x: [after, before], y: extendingBack },
  'right-bottom': { x: [after, before], y: extendingOn },
  left: { x: [before, after], y: middleFirst },
  'left-top': { x: [before, after], y: extendingBack },
  'left-bottom': { x: [before, after], y: extendingOn },
};

/** The first start that reaches least beyond the window, moved inside where it still does. */
function bestStart(tries: readonly Candidate[], axis: Axis, extent: number): number {
  const overflow = (start: number) =>
    Math.max(-start, 0) + Math.max(start + axis.panel - extent, 0);
  const [first = 0, ...others] = tries.map((candidate) => candidate(axis));
  const best = others.reduce((a, b) => (overflow(b) < overflow(a) ? b : a), first);
  return Math.max(0, Math.min(best, extent - axis.panel));
}

/** Where a panel of this size goes, in coordinates of the window. */
export function placePanel(
  position: DropdownPosition,
  offset: Offset,
  trigger: LayoutRectangle,
  panel: Size,
  window: Size,
): { x: number; y: number } {
  const { x, y } = candidates[position];
  const across = { start: trigger.x, length: trigger.width, panel: panel.width, offset: offset.x };
  const down = { start: trigger.y, length: trigger.height, panel: panel.height, offset: offset.y };
  return { x: bestStart(x, across, window.width), y: bestStart(y, down, window.height) };
}

const clamp = (value: number, end: number) => Math.max(0, Math.min(value, end));

/** The place on the panel's edge that is nearest to the middle of the trigger. */
export const arrowPoint = (trigger: LayoutRectangle, panel: LayoutRectangle) => ({
  left: clamp(trigger.x + trigger.width / 2 - panel.x, panel.width),
  top: clamp(trigger.y + trigger.height / 2 - panel.y, panel.height),
});
