type Interval = readonly [start: number, end: number];

const startsWithin = ([start]: Interval, [from, to]: Interval) => start >= from && start < to;

/** Says whether one of them starts within the other; one that ends where the other starts doesn't. */
export const intervalOverlaps = (a: Interval, b: Interval): boolean =>
  startsWithin(a, b) || startsWithin(b, a);
