import { useEffect } from 'react';
import { startSession } from '#common/session/start-session';
import { AsyncStates, isPlimSource, makePerformer, useShallowEqualSelector } from '#core';
import { returnHere } from '../accessors';
import { hideModals } from '../kit';

const useStartSession = makePerformer((store) =>
  startSession(store, () => {
    // The stored sign-in is mostly renewed at once, and begins with what the service keeps.
    if (isPlimSource(store.getState().channel.activeBoard.source)) returnHere(store);
  }),
);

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
