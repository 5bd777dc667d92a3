/*
 * Holds the screen together while nobody is signed in: useAccountSignIn obtains access tokens, and
 * ScreenSignIn signs in with them and reports its stage. At the start a sign-in link in the
 * initial data is taken first, and screenSignIn.start() follows. Links that come later go to a
 * device sign-in if they name a board, otherwise to handleAuthLink. The stage decides what is
 * drawn: an empty view, the forms, or a spinner over forms that are hidden but still mounted.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, StyleSheet, type TextInput, View } from 'react-native';
import { useStore } from 'react-redux';
import { useSteadyTries } from '#common/network/steady-tries';
import { type AppStore, actions } from '#core';
import {
  type InitialDataRef,
  parseAccessibleLink,
  useAuthIpadUser,
  useGetDeviceTokenAndId,
  useIncomingLinks,
  useUpdateAppVersionState,
} from '../../accessors';
import { JoinCodeInput } from '../../boards/join/join-code-input';
import { useJoinState } from '../../boards/join/use-join-state';
import {
  KeyboardAvoidingView,
  LoadingSpinner,
  space,
  useAppThemeDesign,
  useOnChange,
  useOneAtATime,
  useOnlyNewest,
} from '../../kit';
import { AccountContent } from '../form';
import { PadLoginFooter } from '../form/footer';
import { LoginTitle } from '../form/title';
import { LoginContentTypes } from '../methods/types';
import { useAccountSignIn } from '../methods/use-account-sign-in';
import { LoginBackground } from './background';
import { LoginHeader } from './header';
import { ScreenSignIn, ScreenStages } from './screen-sign-in';

const useAppStore = useStore.withTypes<AppStore>();

/** Milliseconds in which the service mostly answers whether it knows the user. */
const FIRST_MOMENT = 500;

/** Shown for as long as nobody is signed in. */
export function LoginScreen({ initialDataRef }: { initialDataRef: InitialDataRef }) {
  const { themeStyles } = useAppThemeDesign();
  const { dispatch } = useAppStore();
  const checkVersion = useUpdateAppVersionState();
  const authIpadUser = useAuthIpadUser();
  const getDevice = useGetDeviceTokenAndId();
  const [stage, setStage] = useState<ScreenStages>(ScreenStages.STARTING);
  const [isNew, setIsNew] = useState(true);
  // A sign-in that is through within these 500 ms shows no spinner, because a busy screen stays
  // empty while isNew holds. A slower one brings up the page with its spinner.
  useEffect(() => {
    const timer = setTimeout(() => setIsNew(false), FIRST_MOMENT);
    return () => clearTimeout(timer);
  }, []);
  const { joinState, setJoinState, noteQuestion } = useJoinState('none');
  const content = useRef<View>(null);
  /** For the address or the join code, whichever is there. */
  const input = useRef<TextInput>(null);

  // The state keeps one ScreenSignIn for as long as the screen is mounted. It works with the
  // initial data and the callbacks of the first render.
  const [screenSignIn] = useState(
    () =>
      new ScreenSignIn(dispatch, {
        initialData: initialDataRef.current,
        authIpadUser,
        onStage: setStage,
        onJoinFailed: setJoinState,
      }),
  );
  const accountSignIn = useAccountSignIn({
    // What was drawn here without an account becomes the account's own.
    getDevice: () => getDevice().catch(() => ({})),
    // On the page that waits for a mail, startOver empties the awaited codes and goes back to the
    // start, where the user finds the form again if the token is refused. The callback may use
    // accountSignIn, as it runs only after the hook has returned.
    onToken: (token) => {
      if (accountSignIn.contentType === LoginContentTypes.EMAIL_CHECK) accountSignIn.startOver();
      screenSignIn.signInWithAccessToken(token);
    },
    onFailure: (error) => screenSignIn.failSignIn(error),
  });
  const { contentType, setContentType, handleAuthLink } = accountSignIn;
  // Another code begins anew, and whoever goes back doesn't want to join any more.
  useOnChange(contentType, () => setJoinState('none'));

  /** The link in a mail also leads back when the system has closed the application meanwhile. */
  const takeReturnLink = useEffectEvent(async () => {
    const { url } = initialDataRef.current;
    // A link to a board stays in the initial data, which ScreenSignIn was given too.
    if (!url || parseAccessibleLink(url)) return;
    // Cleared before the wait, so that a second run of the effect can't take the same link again.
    initialDataRef.current.url = null;
    await handleAuthLink(url);
  });
  // start() waits for the link, so that a token in it goes first. With no link, or with one that
  // is turned away, start() follows all the same.
  useEffect(() => {
    checkVersion();
    takeReturnLink().then(() => screenSignIn.start());
  }, [checkVersion, screenSignIn]);

  useIncomingLinks((link) => {
    const boardId = parseAccessibleLink(link);
    if (boardId) screenSignIn.signInWithDevice({ autoLogin: false, boardId });
    else handleAuthLink(link);
  });

  const { isInUse } = accountSignIn;
  // Each try gets its own check from noteTry, tied to isInUse, so that a late answer needn't
  // disturb a user who has turned to a form meanwhile.
  const noteTry = useOnlyNewest(isInUse);
  const [startTry] = useOneAtATime();
  useSteadyTries(stage === ScreenStages.UNANSWERED && !isInUse, () =>
    startTry(() => screenSignIn.tryAgain(noteTry())),
  );

  const joinWithCode = (boardCode: string) => {
    Keyboard.dismiss();
    screenSignIn.signInWithDevice({ autoLogin: false, boardCode, isWanted: noteQuestion() });
    dispatch(actions.ui.setHomeVisible(true));
  };

  const whole = [styles.screen, themeStyles.basic];
  // The empty view is returned only after all hooks have been called, as React needs them in the
  // same order at every render.
  const isBusy = stage === ScreenStages.SIGNING_IN;
  // Drawing the rest would hold up those who are signed in by what is stored.
  if (stage === ScreenStages.STARTING || (isBusy && isNew)) return <View style={whole} />;

  // Only the join code has a branch of its own; AccountContent gets the start page, the wait for a
  // mail and the pending SSO.
  const isJoining = contentType === LoginContentTypes.JOIN_WITH_CODE;
  return (
    <View style={whole}>
      <LoginBackground />
      <KeyboardAvoidingView
        keyboardAvoidRef={content}
        keyboardInputRef={input}
        style={[styles.screen, styles.middle]}
      >
        <LoginHeader contentType={contentType} setContentType={setContentType} isBusy={isBusy} />
        <View
          ref={content}
          aria-live="polite"
          style={[styles.content, isJoining && styles.joinContent, isBusy && styles.hidden]}
        >
          {isJoining ? (
            <>
              <LoginTitle type="join-with-code-24" style={styles.joinTitle} />
              <JoinCodeInput
                onJoin={joinWithCode}
                joinState={joinState}
                setJoinState={setJoinState}
                inputRef={input}
              />
            </>
          ) : (
            <AccountContent signIn={accountSignIn} inputRef={input} />
          )}
        </View>
        <PadLoginFooter style={styles.footer} />
      </KeyboardAvoidingView>
      {isBusy && (
        <View style={[StyleSheet.absoluteFill, styles.middle]}>
          <LoadingSpinner />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  middle: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: space.m },
  /** Keeps what was entered until the sign-in is through or has failed. */
  hidden: { display: 'none' },
  content: { width: 360, maxWidth: '100%', height: 480, paddingTop: space.xl + space.xs },
  joinContent: { width: 388 },
  joinTitle: { alignSelf: 'center', marginBottom: space.xl },
  footer: { position: 'absolute', bottom: space.l, left: space.l, right: space.l },
});
