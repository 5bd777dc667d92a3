import type { Point, Rect } from '#drawing';
import { isSame } from '../../painting/rects';

/** In points, between the selection and its menu, and from there to whatever lies above the canvas. */
const GAP = 12;
/** In points: nothing that could cover the menu is smaller. */
const STEP = 16;
const MARGIN = STEP + GAP / 2;

/**
 * Where the menu stands: above the selection if there is room, else below it, else upon it. It keeps
 * clear of what the application shows above the canvas, such as its toolbar.
 */
export function freePlace(
  [width, height]: Point,
  around: Rect,
  within: Rect,
  isCovered: (x: number, y: number) => boolean,
): Point {
  const first = within.left + GAP;
  const last = Math.max(within.right - GAP - width, first);
  const wanted = Math.min(Math.max((around.left + around.right - width) / 2, first), last);
  const highest = within.top + GAP;
  const lowest = within.bottom - GAP - height;

  /** The place of this height that is nearest to the middle of the selection. */
  const onHeight = (top: number): Point[] => {
    if (top < highest || top > lowest) return [];
    const rows = [top - GAP / 2, top + height / 2, top + height + GAP / 2];
    const covered: number[] = [];
    for (let x = first - GAP; x <= last + width + GAP; x += STEP) {
      if (rows.some((y) => isCovered(x, y))) covered.push(x);
    }
    const isFree = (left: number) =>
      left >= first &&
      left <= last &&
      !covered.some((x) => x > left - MARGIN && x < left + width + MARGIN);
    const edges = covered.flatMap((x) => [x - MARGIN - width, x + MARGIN]);
    const [nearest] = [wanted, ...edges]
      .filter(isFree)
      .sort((a, b) => Math.abs(a - wanted) - Math.abs(b - wanted));
    return nearest === undefined ? [] : [[nearest, top]];
  };

  const [beside] = [around.top - GAP - height, around.bottom + GAP]
    .flatMap(onHeight)
    .sort(([a], [b]) => Math.abs(a - wanted) - Math.abs(b - wanted));
  if (beside) return beside;
  for (let top = highest; top <= lowest; top += STEP) {
    const [place] = onHeight(top);
    if (place) return place;
  }
  return [wanted, highest];
}

/** For which selection, in which part of the view, the menu stands at a point. */
export interface Placed {
  readonly around: Rect;
  readonly within: Rect;
  readonly at: Point;
}

/**
 * The menu stays where it is for as long as its selection does, whatever comes into it or above the canvas: it may
 * be pressed again at once. It moves only as far as it takes to be in sight.
 */
export function placeFor(
  size: Point,
  { around, within }: Omit<Placed, 'at'>,
  isCovered: (x: number, y: number) => boolean,
  last?: Placed,
): Placed {
  if (!last || !isSame(last.around, around) || !isSame(last.within, within)) {
    return { around, within, at: freePlace(size, around, within, isCovered) };
  }
  const [x, y] = last.at;
  const [mostLeft, mostTop] = [within.right - GAP - size[0], within.bottom - GAP - size[1]];
  const at = [
    Math.max(within.left + GAP, Math.min(x, mostLeft)),
    Math.max(within.top + GAP, Math.min(y, mostTop)),
  ] as const;
  return { around, within, at };
}
