import { ApiError, getApi, NetStatuses, retry } from '#core';

const MOST_PINGS = 3;
const PAUSE = 1000;

interface ServiceCheck {
  /** Whether a failed ping never reached the service. */
  readonly isUnreached: (error: unknown) => boolean;
  /** Whether anybody still waits for the outcome. */
  readonly isWanted: () => boolean;
  /** Called when the service itself has answered. */
  readonly onAnswer?: () => void;
}

/** Whatever the service answers, it can be reached. */
export function checkService(check: ServiceCheck): Promise<NetStatuses> {
  const { isUnreached, isWanted, onAnswer } = check;
  let pings = 0;
  return retry<NetStatuses>(async (tryAgain) => {
    try {
      pings += 1;
      await getApi().ping();
      onAnswer?.();
      return NetStatuses.Valid;
    } catch (error) {
      if (error instanceof ApiError) onAnswer?.();
      if (!isUnreached(error)) return NetStatuses.Valid;
      return pings < MOST_PINGS && isWanted() ? tryAgain(PAUSE) : NetStatuses.Invalid;
    }
  });
}
