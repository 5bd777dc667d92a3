import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Linking } from 'react-native';
import { parseAccessibleLink } from '#common/links/parse-accessible-link';
import { type AppStore, AsyncStates, Log, withoutQuery } from '#core';
import { plimModule } from '#native/plim';
import { useUpdateVersionStateWithAppVersion } from '../accessors';
import { useCheckOldAppInstalled } from '../alerts/version-alerts';
import { T } from '../i18n';
import { showToast } from '../kit';
import { router } from '../router';
import { useStoredSignIn } from '../sign-in/stored-sign-in';

const SPLASH = 500;

/** Shows nothing itself: it keeps the pages in line with whether somebody is signed in. */
export function PhoneStartup({ store }: { store: AppStore }) {
  const boardId = useLaunchBoard();
  /** It was for whoever signed in first. */
  const isFollowed = useRef(false);
  const authState = useAuthStateOf(store);
  const isSigningIn = useStoredSignIn();

  const checkOldApp = useCheckOldAppInstalled();
  const checkVersion = useUpdateVersionStateWithAppVersion();

  const route = useEffectEvent(() => {
    // Whatever is open belongs to the former state, alerts included.
    router.reset('modal');
    const wanted = isFollowed.current ? undefined : boardId;
    if (authState === AsyncStates.DONE) {
      isFollowed.current = Boolean(boardId);
      router.replace('HomePage', { boardId: wanted });
    } else {
      if (wanted) showToast(T('LoginPage', { id: 'FindBoard' }));
      router.replace('OtherLoginPage', { showBack: false });
      setTimeout(() => plimModule.hideSplashAnimation(true), SPLASH);
    }
    checkOldApp();
    if (PHONE__IOS__) checkVersion();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them leads to another page
  useEffect(() => {
    if (isSigningIn) return;
    // Signing out changes the state first, and forgets the open pages right after.
    const timer = setTimeout(() => route());
    return () => clearTimeout(timer);
  }, [authState, boardId, isSigningIn]);

  return null;
}

/** The board of the link that started the application; empty when it led to none. */
function useLaunchBoard(): string | undefined {
  const [boardId, setBoardId] = useState<string>();
  useEffect(() => {
    Linking.getInitialURL()
      .then((link) => {
        Log.info('Get initial URL:', link && withoutQuery(link));
        if (link) setBoardId(parseAccessibleLink(link));
      })
      .catch((error) => Log.error('The launch link could not be read:', error));
  }, []);
  return boardId;
}

function useAuthStateOf(store: AppStore): AsyncStates {
  const [authState, setAuthState] = useState<AsyncStates>(AsyncStates.IDLE);
  useEffect(() => {
    const copy = () => setAuthState(store.getState().auth.asyncState);
    copy();
    return store.subscribe(copy);
  }, [store]);
  return authState;
}
