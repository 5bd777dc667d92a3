import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Linking } from 'react-native';
import { parseAccessibleLink } from '#common/links/parse-accessible-link';
import { useIncomingLinks } from '#common/links/use-incoming-links';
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
  /** The board of the newest link, for whoever signs in first. */
  const wanted = useRef<string>(undefined);
  const [launchBoard, setLaunchBoard] = useState<string>();
  useEffect(() => {
    getLaunchBoard().then((boardId) => {
      // A link that has come since is newer.
      wanted.current ??= boardId;
      setLaunchBoard(boardId);
    });
  }, []);
  const authState = useAuthStateOf(store);
  const isSigningIn = useStoredSignIn();
  useIncomingLinks((link) => {
    const boardId = parseAccessibleLink(link);
    // The home follows links by itself.
    if (!boardId || authState === AsyncStates.DONE) return;
    wanted.current = boardId;
    if (!isSigningIn) askToSignIn();
  });

  const checkOldApp = useCheckOldAppInstalled();
  const checkVersion = useUpdateVersionStateWithAppVersion();

  const route = useEffectEvent(() => {
    // Whatever is open belongs to the former state, alerts included.
    router.reset('modal');
    if (authState === AsyncStates.DONE) {
      router.replace('HomePage', { boardId: wanted.current });
      wanted.current = undefined;
    } else {
      if (wanted.current) askToSignIn();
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
  }, [authState, launchBoard, isSigningIn]);

  return null;
}

const askToSignIn = () => showToast(T('LoginPage', { id: 'FindBoard' }));

/** The board of the link that started the application; empty when it led to none. */
async function getLaunchBoard(): Promise<string | undefined> {
  try {
    const link = await Linking.getInitialURL();
    Log.info('Get initial URL:', link && withoutQuery(link));
    return link ? parseAccessibleLink(link) : undefined;
  } catch (error) {
    Log.error('The launch link could not be read:', error);
    return undefined;
  }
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
