/** Messages count nanoseconds since the epoch. */
export const pbTimestampToMilliseconds = (nanoseconds: number): number =>
  Math.floor(nanoseconds / 1_000_000);

export const pbTimestampToDate = (nanoseconds: number): Date =>
  new Date(pbTimestampToMilliseconds(nanoseconds));
