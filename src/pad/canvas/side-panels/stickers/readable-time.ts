/*
 * Turns a span in milliseconds into a short text in the user's language. `stickerAge` has
 * `ReadableTime` pick the unit and the count, then chooses the words for them.
 */
import { T } from '../../../i18n';

export const timeUnit = {
  MilliSecond: 0,
  Second: 1,
  Minute: 2,
  Hour: 3,
  Day: 4,
  Week: 5,
  Month: 6,
  Year: 7,
} as const;
export type TimeUnit = (typeof timeUnit)[keyof typeof timeUnit];

type Scale = readonly [length: number, unit: TimeUnit];

/** From the shortest unit to the longest, each with its length in milliseconds. */
export const StickerTimeScales: readonly Scale[] = [
  [1000, timeUnit.Second],
  [60_000, timeUnit.Minute],
  [3_600_000, timeUnit.Hour],
  [86_400_000, timeUnit.Day],
];

/** A time in whole units, the longest that it fills. */
export class ReadableTime {
  readonly count: number;
  readonly unit: TimeUnit;

  constructor(count: number, unit: TimeUnit) {
    this.count = count;
    this.unit = unit;
  }

  static fromScalesAndDateDiff(scales: readonly Scale[], diff: number): ReadableTime {
    // The search runs from the end, so the scales must rise in length. 90,000 ms reaches the
    // minute but not the hour, and gives floor(1.5) = 1 minute. A span shorter than all of them,
    // or a negative one, falls back to the first scale: 500 ms is 0 seconds.
    const scale = scales.findLast(([length]) => diff >= length) ?? scales[0];
    if (!scale) return new ReadableTime(0, timeUnit.MilliSecond);
    const [length, unit] = scale;
    return new ReadableTime(Math.floor(diff / length), unit);
  }

  get plural(): boolean {
    return this.count > 1;
  }
}

/** How long ago a sticker was put there. */
export function stickerAge(diff: number): string {
  const { count, unit, plural } = ReadableTime.fromScalesAndDateDiff(StickerTimeScales, diff);
  switch (unit) {
    case timeUnit.Minute:
      return `${count} ${T(plural ? 'annotation-time-minutes' : 'annotation-time-minute')}`;
    case timeUnit.Hour:
      return `${count} ${T(plural ? 'annotation-time-hours' : 'annotation-time-hour')}`;
    case timeUnit.Day:
      return `${count} ${T(plural ? 'annotation-time-days' : 'annotation-time-day')}`;
    // Seconds end up here, so 59,999 ms is still "just now" and 60,000 ms is 1 minute.
    default:
      return T('annotation-time-just-now');
  }
}
