import type { Point, Rect } from '#drawing';

export function around(areas: Iterable<Rect>): Rect {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const area of areas) {
    left = Math.min(left, area.left);
    top = Math.min(top, area.top);
    right = Math.max(right, area.right);
    bottom = Math.max(bottom, area.bottom);
  }
  return left < right ? { left, top, right, bottom } : { left: 0, top: 0, right: 0, bottom: 0 };
}

/** What two areas share; it is empty, without a width or a height, if they lie apart. */
export function common(a: Rect, b: Rect): Rect {
  const left = Math.max(a.left, b.left);
  const top = Math.max(a.top, b.top);
  return {
    left,
    top,
    right: Math.max(left, Math.min(a.right, b.right)),
    bottom: Math.max(top, Math.min(a.bottom, b.bottom)),
  };
}

export const isSame = (a: Rect, b: Rect): boolean =>
  a.left === b.left && a.top === b.top && a.right === b.right && a.bottom === b.bottom;

export const isWithin = (area: Rect, other: Rect): boolean =>
  !meet(area, area) ||
  (area.left >= other.left &&
    area.top >= other.top &&
    area.right <= other.right &&
    area.bottom <= other.bottom);

export const grown = ({ left, top, right, bottom }: Rect, margin: number): Rect => ({
  left: left - margin,
  top: top - margin,
  right: right + margin,
  bottom: bottom + margin,
});

export const meet = (a: Rect, b: Rect): boolean =>
  a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;

export const shifted = ({ left, top, right, bottom }: Rect, [x, y]: Point): Rect => ({
  left: left + x,
  top: top + y,
  right: right + x,
  bottom: bottom + y,
});

/** So many areas are first looked at as one. */
const GROUP = 64;

/** Tells of each rectangle whether one of these areas meets it, soon also where there are very many of them. */
export function meetingAny(areas: readonly Rect[]): (other: Rect) => boolean {
  const groups = Array.from({ length: Math.ceil(areas.length / GROUP) }, (_, index) => {
    const members = areas.slice(index * GROUP, (index + 1) * GROUP);
    return { members, whole: around(members) };
  });
  return (other) =>
    groups.some(
      ({ members, whole }) => meet(whole, other) && members.some((area) => meet(area, other)),
    );
}
