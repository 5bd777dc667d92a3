import { useEffect } from 'react';
import { startSession } from '#common/session/start-session';
import { AsyncStates, makePerformer, useShallowEqualSelector } from '#core';
import { hideModals } from '../kit';

const useStartSession = makePerformer(startSession);

export function useSessionWatcher(): void {
  const isSignedIn = useShallowEqualSelector(({ auth }) => auth.asyncState === AsyncStates.DONE);
  const startSession = useStartSession();
  useEffect(() => {
    if (!isSignedIn) return;
    const endSession = startSession();
    return () => {
      endSession();
      // What this user was asked is not for the next one to read or answer.
      hideModals();
    };
  }, [isSignedIn, startSession]);
}
