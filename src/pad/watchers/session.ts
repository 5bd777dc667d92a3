import { useEffect } from 'react';
import { startSession } from '#common/session/start-session';
import { AsyncStates, makePerformer, useShallowEqualSelector } from '#core';

const useStartSession = makePerformer(startSession);

export function useSessionWatcher(): void {
  const isSignedIn = useShallowEqualSelector(({ auth }) => auth.asyncState === AsyncStates.DONE);
  const startSession = useStartSession();
  useEffect(() => (isSignedIn ? startSession() : undefined), [isSignedIn, startSession]);
}
