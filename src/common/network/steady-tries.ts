import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';
import { networkEvents } from '#native/device/network-state';

/** Milliseconds between tries. */
const PAUSE = 10_000;

/**
 * Tries again what the service has not answered, for as long as it is missing: every now and then, and
 * as soon as the network or the user is back. Nobody waits for it while the device is in the pocket.
 *
 * It is for what leaves the user with nothing to look at. Everything else waits by `anotherTry`, which soon
 * rests until others have noticed that the service is back: before the sign-in there are no others.
 */
export function useSteadyTries(isMissing: boolean, tryAgain: () => void): void {
  const onTry = useEffectEvent(tryAgain);
  useEffect(() => {
    if (!isMissing) return;
    const tryInSight = () => {
      if (AppState.currentState !== 'background') onTry();
    };
    const timer = setInterval(tryInSight, PAUSE);
    const subscriptions = [
      AppState.addEventListener('change', tryInSight),
      networkEvents.addListener('networkStateChanged', ({ connected }) => {
        if (connected) tryInSight();
      }),
    ];
    return () => {
      clearInterval(timer);
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [isMissing]);
}
