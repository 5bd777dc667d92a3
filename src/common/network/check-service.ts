import { getApi, NetStatuses, retry } from '#core';

const MOST_PINGS = 3;
const PAUSE = 1000;

interface ServiceCheck {
  /** Whether a failed ping never reached the service. */
  readonly isUnreached: (error: unknown) => boolean;
  /** Whether anybody still waits for the outcome. */
  readonly isWanted: () => boolean;
}

/** Whatever the service answers, it can be reached. */
export function checkService({ isUnreached, isWanted }: ServiceCheck): Promise<NetStatuses> {
  let pings = 0;
  return retry<NetStatuses>(async (tryAgain) => {
    try {
      pings += 1;
      await getApi().ping();
      return NetStatuses.Valid;
    } catch (error) {
      if (!isUnreached(error)) return NetStatuses.Valid;
      return pings < MOST_PINGS && isWanted() ? tryAgain(PAUSE) : NetStatuses.Invalid;
    }
  });
}
