// The live messages count nanoseconds since the epoch, except where a field says otherwise.

export const pbTimestampToMilliseconds = (nanoseconds: number): number =>
  Math.floor(nanoseconds / 1_000_000);

export const pbTimestampToDate = (nanoseconds: number): Date =>
  new Date(pbTimestampToMilliseconds(nanoseconds));
