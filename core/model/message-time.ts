// The live messages count nanoseconds since the epoch, except where a field says otherwise.

/** As text or bigint they keep every digit; a number of this size is exact to about 256 only. */
type Nanoseconds = number | string | bigint;

export const pbTimestampToMilliseconds = (nanoseconds: Nanoseconds): number =>
  typeof nanoseconds === 'number'
    ? Math.floor(nanoseconds / 1_000_000)
    : Number(BigInt(nanoseconds) / 1_000_000n);

export const pbTimestampToDate = (nanoseconds: Nanoseconds): Date =>
  new Date(pbTimestampToMilliseconds(nanoseconds));
