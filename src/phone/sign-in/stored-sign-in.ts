import { useEffect, useState } from 'react';
import { useSteadyTries } from '#common/network/steady-tries';
import { isUnanswered } from '#common/network/unanswered';
import { useStartLogin, useTryLogin } from '../accessors';
import { StorageManager } from '../data/storage-manager';
import { router } from '../router';
import { getReturnedToken, signInPage } from './return-links';

const isPageUntouched = () =>
  router.isOpen('OtherLoginPage') && !router.isOpen('EmailLoginPage') && !signInPage.isInUse;

/**
 * Signs in whom an earlier run has left, and tells for how long it tries. Without an answer the sign-in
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

  useSteadyTries(state === 'unanswered', async () => {
    const token = await StorageManager.getToken();
    if (!token || signInPage.isInUse) end();
    else if (isPageUntouched()) tryLogin(token, isPageUntouched).then(end, goOn);
  });
  return state === 'trying';
}
