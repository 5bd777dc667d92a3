import { useEffect } from 'react';
import { startSession } from '#common/session/start-session';
import {
  AsyncStates,
  guestSocketHandler,
  makePerformer,
  SocketStages,
  useShallowEqualSelector,
} from '#core';
import { useIsOnline, useRecoverHandler } from '../accessors';

/** Milliseconds between looks at a live session that has given up. */
const PAUSE = 10_000;

const useStartSession = makePerformer(startSession);

export function useSessionWatcher(): void {
  const isSignedIn = useShallowEqualSelector(({ auth }) => auth.asyncState === AsyncStates.DONE);
  const startSession = useStartSession();
  useEffect(() => (isSignedIn ? startSession() : undefined), [isSignedIn, startSession]);
  useRevival(isSignedIn);
}

/** The service may be away for a while and come back, without any change of the device's network. */
function useRevival(isSignedIn: boolean) {
  const isPossible = useIsOnline() && isSignedIn;
  const recover = useRecoverHandler();
  useEffect(() => {
    if (!isPossible) return;
    const timer = setInterval(() => {
      if (guestSocketHandler.stage === SocketStages.Stopped) recover();
    }, PAUSE);
    return () => clearInterval(timer);
  }, [isPossible, recover]);
}
