/**
 * Turns the span between two moments into a whole count of a single unit, the first in the given
 * list that fits.
 */
export const timeUnits = {
  SECOND: 'second',
  MINUTE: 'minute',
  HOUR: 'hour',
  DAY: 'day',
  MONTH: 'month',
  YEAR: 'year',
} as const;
export type TimeUnit = (typeof timeUnits)[keyof typeof timeUnits];

const second = 1000;
const minute = 60 * second;
const hour = 60 * minute;
const day = 24 * hour;
const month = 30 * day;
/**
 * A year is 360 days here, so that twelve months never show up as months.
 */
const year = 12 * month;

const lengths: Readonly<Record<TimeUnit, number>> = { year, month, day, hour, minute, second };

const longestFirst: readonly TimeUnit[] = ['year', 'month', 'day', 'hour', 'minute', 'second'];

/** How long ago a date is, in the first of the units that fits at least once. */
export function passTimeFormatter(
  date: Date | number,
  now: Date | number = new Date(),
  units = longestFirst,
): { time: number; unit: TimeUnit } {
  const passed = Number(now) - Number(date);
  // Shorter spans and future dates fall back to seconds, even if `units` lacks them.
  const unit = units.find((candidate) => passed >= lengths[candidate]) ?? timeUnits.SECOND;
  return { time: Math.floor(passed / lengths[unit]), unit };
}
