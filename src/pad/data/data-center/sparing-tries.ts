import { useEffect, useEffectEvent } from 'react';
import { anotherTry, delay, isDriveSource, useActiveSource } from '#core';
import { useIsOutdated } from './outdated-lists';

/**
 * Tries again for as long as something is missing, and not before it had so much time to come. What the device
 * has stands in for it, so that nobody waits: after a few tries it rests until the service shows itself. What
 * leaves the user with nothing takes `useSteadyTries`.
 */
export function useSparingTries(isMissing: boolean, ask: () => unknown, grace = 0): void {
  const askAgain = useEffectEvent(ask);
  useEffect(() => {
    if (!isMissing) return;
    let hasEnded = false;
    const keepAsking = async () => {
      for (let failures = 1; !hasEnded; failures += 1) {
        await anotherTry(failures);
        await delay(grace);
        if (!hasEnded) askAgain();
      }
    };
    void keepAsking();
    return () => {
      hasEnded = true;
    };
  }, [isMissing, grace]);
}

/** Asks a drive again for a list that the device has answered in its place. */
export function useUntilDriveLists(name: string, ask: () => unknown): void {
  const isMissing = useIsOutdated(name);
  useSparingTries(isDriveSource(useActiveSource()) && isMissing, ask);
}
