import { useEffect, useEffectEvent, useState } from 'react';
import { useSteadyTries } from '#common/network/steady-tries';
import { AsyncStates, isUnanswered } from '#core';
import { useAuth, useStartLogin, useTryLogin } from '../accessors';
import { StorageManager } from '../data/storage-manager';
import { router } from '../router';
import { getReturnedToken, signInPage } from './return-links';

const isPageUntouched = () =>
  router.isOpen('OtherLoginPage') && !router.isOpen('EmailLoginPage') && !signInPage.isInUse;

/** A session that ends sooner was refused at once, and so would be the next. */
const SHORTEST_SESSION = 60_000;
/** Milliseconds until the sign-in page shows. */
const PAUSE = 500;

/** Sessions end while the phone lies unused. Who has signed out has left no token. */
function useEndedSession(signInAgain: () => void): void {
  const isSignedIn = useAuth().authState === AsyncStates.DONE;
  const onEnd = useEffectEvent(signInAgain);
  useEffect(() => {
    if (!isSignedIn) return;
    const begunAt = Date.now();
    return () => {
      if (Date.now() - begunAt > SHORTEST_SESSION) onEnd();
    };
  }, [isSignedIn]);
}

/**
 * Signs in whom an earlier run or session has left, and tells for how long it tries. Without an answer the sign-in
 * page shows; the tries go on behind it until the user begins anything there.
 */
export function useStoredSignIn(): boolean {
  const [state, setState] = useState<'trying' | 'unanswered' | 'over'>('trying');
  const startLogin = useStartLogin();
  const tryLogin = useTryLogin();
  const goOn = (error: unknown) => setState(isUnanswered(error) ? 'unanswered' : 'over');
  const end = () => setState('over');

  // biome-ignore lint/correctness/useExhaustiveDependencies: it begins once
  useEffect(() => {
    const begin = async () => {
      StorageManager.resumeDiskCache();
      const token = (await getReturnedToken()) || (await StorageManager.getToken());
      if (token) await startLogin(token);
    };
    begin().then(end, goOn);
  }, []);

  const tryStored = async () => {
    const token = await StorageManager.getToken();
    if (!token || signInPage.isInUse) end();
    else if (isPageUntouched()) tryLogin(token, isPageUntouched).then(end, goOn);
  };
  useSteadyTries(state === 'unanswered', tryStored);
  useEndedSession(() => {
    signInPage.isInUse = false;
    setState('unanswered');
    setTimeout(tryStored, PAUSE);
  });
  return state === 'trying';
}
